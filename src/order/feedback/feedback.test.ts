import { describe, expect, it } from 'vitest'
import { changeText } from './changeText'

describe('changeText', () => {
  const changes = '时间从A改为B;地点从C改为D;人从E改为F'

  it.each([
    ['in one line each, from the second change on', {}, '时间 从 A 改为 B\n地点 从 C 改为 D;人 从 E 改为 F'],
    ['with the new value below', { stacked: true }, '时间从 A\n改为 B\n地点从 C\n改为 D;人从 E\n改为 F'],
    [
      'with every change on its own',
      { stacked: true, everyChange: true },
      '时间从 A\n改为 B\n地点从 C\n改为 D\n人从 E\n改为 F',
    ],
  ])('is laid out %s', (_, style, shown) => {
    expect(changeText(changes, style).replace(/\u00a0/g, ' ')).toBe(shown)
  })
})
