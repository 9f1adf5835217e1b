import { session } from '../session'

const elementId = 'waterMark'

export function removeWaterMark(): void {
  document.getElementById(elementId)?.remove()
}

const two = (value: number) => String(value).padStart(2, '0')

/** The user's name, the end of the login name and the day (which has no leading zero). */
export function waterMarkText(displayName: string, userName: string, today: Date): string {
  const day = `${today.getFullYear()}-${two(today.getMonth() + 1)}-${today.getDate()}`
  return `${displayName}${userName.slice(-3)}-${day}`
}

/** Lays the user's name over the whole page; touches pass through. */
export function waterMark(): void {
  removeWaterMark()
  const width = document.documentElement.clientWidth
  const canvas = document.createElement('canvas')
  canvas.width = width
  canvas.height = 150
  const pen = canvas.getContext('2d')
  if (!pen) return
  pen.rotate((-20 * Math.PI) / 180)
  pen.font = '13px Vedana'
  pen.fillStyle = 'rgba(162, 163, 169, 0.5)'
  pen.textAlign = 'left'
  pen.fillText(waterMarkText(session.get('displayName'), session.get('userName'), new Date()), width / 5, 150)

  const overlay = document.createElement('div')
  overlay.id = elementId
  Object.assign(overlay.style, {
    pointerEvents: 'none',
    position: 'absolute',
    top: '3px',
    left: '0',
    zIndex: '1000',
    width: `${width}px`,
    height: `${document.body.scrollHeight}px`,
    background: `url(${canvas.toDataURL('image/png')}) left top repeat`,
  })
  document.body.append(overlay)
}
