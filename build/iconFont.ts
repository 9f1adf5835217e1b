import type { Plugin } from 'vite'

const font = /url\([\\"']*data:font\/woff2[^,]*base64,([\w+/=]+)[\\"']*\)/
/** An older format of the font, which Vant would fetch from its own host. */
const fallback = /,\s*url\([^)]*\)\s*format\([\\"']*woff[\\"']*\)/
const iconRule = /\.van-icon-([\w-]+)::?before\s*\{\s*content:[^}]*\}/g

/** Whether the scripts contain the name as a string. Arrows are always kept, since Vant puts their names together. */
const isNamed = (icon: string, code: string) =>
  icon.startsWith('arrow') || [...`"'\``].some((quote) => code.includes(quote + icon + quote))

/**
 * Moves Vant's icon font, which the styles hold as text, into a file that no script waits for. Drops the styles of all
 * icons whose names are not found in the scripts: so write an icon's name out, never put it together.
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
