// What the plain modules expect of a browser, so that their rules can be tested without one.
const stored = new Map<string, string>()

Object.assign(globalThis, {
  window: globalThis,
  sessionStorage: {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, value: string) => void stored.set(key, value),
    removeItem: (key: string) => void stored.delete(key),
    clear: () => stored.clear(),
  },
})
Object.defineProperty(globalThis, 'navigator', { value: { userAgent: 'Android' }, configurable: true })
