/** For tests: chance that can be repeated. */
export function dice(seed: number) {
  const roll = () => {
    seed = (seed * 48271) % 2147483647
    return seed / 2147483647
  }
  // That of a small seed is always next to 0.
  roll()
  return { roll, pick: <One>(all: One[]) => all[Math.floor(roll() * all.length)]! }
}
export type Dice = ReturnType<typeof dice>
