/** For tests: random numbers that are the same each time for the same seed. */
export function dice(seed: number) {
  const roll = () => {
    seed = (seed * 48271) % 2147483647
    return seed / 2147483647
  }
  // The first number of a small seed is always close to 0, so it is skipped.
  roll()
  return { roll, pick: <One>(all: One[]) => all[Math.floor(roll() * all.length)]! }
}
export type Dice = ReturnType<typeof dice>
