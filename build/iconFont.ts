import type { Plugin } from 'vite'

const font = /url\([\\"']*data:font\/woff2[^,]*base64,([\w+/=]+)[\\"']*\)/
/** The kit would fetch an older form of the font from a host of its own. */
const fallback = /,\s*url\([^)]*\)\s*format\([\\"']*woff[\\"']*\)/

/** Moves the kit's icon font out of the scripts, where it travels as text, into a file that waits for no script. */
export const iconFont = (): Plugin => ({
  name: 'icon-font',
  generateBundle(_, bundle) {
    for (const chunk of Object.values(bundle)) {
      if (chunk.type !== 'chunk') continue
      const [, text] = font.exec(chunk.code) ?? []
      if (!text) continue
      const file = this.emitFile({ type: 'asset', name: 'icons.woff2', source: Buffer.from(text, 'base64') })
      // The style sheet will stand in the page itself, so the address counts from there.
      chunk.code = chunk.code.replace(font, `url(${this.getFileName(file)})`).replace(fallback, '')
    }
  },
})
