import type { Plugin } from 'vite'

const font = /url\([\\"']*data:font\/woff2[^,]*base64,([\w+/=]+)[\\"']*\)/
/** The kit would fetch an older form of the font from a host of its own. */
const fallback = /,\s*url\([^)]*\)\s*format\([\\"']*woff[\\"']*\)/
const iconRule = /\.van-icon-([\w-]+)::?before\s*\{\s*content:[^}]*\}/g

/** Whether a script holds this name as a text of its own. The kit puts the names of its arrows together. */
const isNamed = (icon: string, code: string) =>
  icon.startsWith('arrow') || [...`"'\``].some((quote) => code.includes(quote + icon + quote))

/**
 * Moves the kit's icon font out of the styles, where it travels as text, into a file that no script waits for, and
 * drops the rules of the icons that nobody names: so write an icon's name out, never put it together.
 */
export const iconFont = (): Plugin => ({
  name: 'icon-font',
  generateBundle: {
    order: 'pre',
    handler(_, bundle) {
      const code = Object.values(bundle)
        .map((file) => (file.type === 'chunk' ? file.code : ''))
        .join()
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
        sheet.source = sheet.source
          .replace(font, `url(${this.getFileName(file)})`)
          .replace(fallback, '')
          .replace(iconRule, (rule, icon: string) => (isNamed(icon, code) ? rule : ''))
      }
    },
  },
})
