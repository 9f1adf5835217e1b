import { catalog } from './catalog'
import { World } from './world'

const worlds = new Map<string, World>()

export function worldOf(name: string): World {
  const world = worlds.get(name) ?? new World(name, catalog)
  worlds.set(name, world)
  return world
}

export const forgetWorld = (name: string) => worlds.delete(name)
