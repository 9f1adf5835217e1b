import { expect, it } from 'vitest'
import { h, isVNode } from 'vue'
import { parseJson } from './parseJson'

it('reads no element that would be drawn in place of a text', () => {
  const stored = JSON.stringify({ label: h('b', { innerHTML: '<img src="x" onerror="…">' }) })
  expect(isVNode(JSON.parse(stored).label)).toBe(true)
  expect(isVNode(parseJson(stored, { label: undefined }).label)).toBe(false)
})
