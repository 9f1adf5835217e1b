import type { Plugin } from 'vite'

const font = /url\([\\"']*data:font\/woff2[^,]*base64,([\w+/=]+)[\\"']*\)/
/** The kit would fetch an older form of the font from a host of its own. */
const fallback = /,\s*url\([^)]*\)\s*format\([\\"']*woff[\\"']*\)/

/** Moves the kit's icon font out of the styles, where it travels as text, into a file that no script waits for. */
export const iconFont = (): Plugin => ({
  name: 'icon-font',
  generateBundle: {
    order: 'pre',
    handler(_, bundle) {
      for (const sheet of Object.values(bundle)) {
        if (sheet.type !== 'asset' || typeof sheet.source !== 'string') continue
        const [, text] = font.exec(sheet.source) ?? []
        if (!text) continue
        const file = this.emitFile({
          type: 'asset',
          name: 'icons.woff2',
          source: Buffer.from(text, 'base64'),
        })
        // The style sheet will stand in the page itself, so the address counts from there.
        sheet.source = sheet.source.replace(font, `url(${this.getFileName(file)})`).replace(fallback, '')
      }
    },
  },
})
