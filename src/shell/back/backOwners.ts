import { pageFunction } from '../bridge'

export interface BackOwner {
  handler: () => void
  release?: () => void
}

/** Who answers the phone's back button: screens, and for a while what lies over them; the one in charge last. */
const owners: BackOwner[] = []

function hand(): void {
  const owner = owners[owners.length - 1]
  if (owner) owner.release = pageFunction('getBackAction', () => owner.handler(), 'stay')
}

export function giveBack(owner: BackOwner): void {
  const place = owners.indexOf(owner)
  if (place < 0) return
  owners.splice(place, 1)
  owner.release?.()
  hand()
}

export function claim(owner: BackOwner): void {
  giveBack(owner)
  owners.push(owner)
  hand()
}
