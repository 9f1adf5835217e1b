const pin = (color: string, glyph: string) =>
  `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 45"><path d="M20 40C10 28 6 22 6 15.500a14 14 0 0 1 28 0C34 22 30 28 20 40z" fill="${color}" stroke="#fff" stroke-width="2"/><text x="20" y="21" font-size="13" text-anchor="middle" fill="#fff" font-family="sans-serif">${glyph}</text></svg>`,
  )}`

/** The pictures on the map; their tips stand at the place. */
export const pins = {
  destination: pin('#cf2f3d', '终'),
  setOff: pin('#007d54', '发'),
  arrived: pin('#b45309', '到'),
  handler: pin('#1560db', '人'),
}
