import type { ServerResponse } from 'node:http'

/** A different colour for every name, the same one each time. */
const hueOf = (name: string) => [...name].reduce((sum, letter) => (sum * 31 + letter.charCodeAt(0)) % 360, 7)

const escaped = (text: string) => text.replace(/[<&]/g, (mark) => (mark === '<' ? '&lt;' : '&amp;'))

const picture = (name: string) => {
  const hue = hueOf(name)
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 600 450">
  <defs><linearGradient id="sky" x2="0" y2="1">
    <stop stop-color="hsl(${hue} 55% 82%)"/><stop offset="1" stop-color="hsl(${hue} 40% 62%)"/>
  </linearGradient></defs>
  <rect width="600" height="450" fill="url(#sky)"/><rect y="318" width="600" height="132" fill="#4e5969"/>
  <path d="M95 310v-52q0-22 24-26l76-14 52-52q12-12 30-12h112q18 0 30 13l48 52 28 8q20 6 20 28v55z" fill="#fff"/>
  <path d="M222 216l38-36q6-6 16-6h32v42zm102 0v-42h56q10 0 17 8l30 34z" fill="hsl(${hue} 30% 45%)"/>
  <g fill="#1d2129" stroke="#c9cdd4" stroke-width="9"><circle cx="184" cy="312" r="35"/><circle cx="430" cy="312" r="35"/></g>
  <text x="300" y="404" fill="#fff" font-family="sans-serif" font-size="26" text-anchor="middle">${escaped(name)}</text>
</svg>`
}

/** Two seconds of a quiet tone. */
function tone(): Buffer {
  const rate = 8000
  const sound = Buffer.alloc(44 + 2 * rate, 128)
  sound.write('RIFF', 0)
  sound.writeUInt32LE(sound.length - 8, 4)
  sound.write('WAVEfmt ', 8)
  for (const [place, value] of [
    [16, 16],
    [24, rate],
    [28, rate],
    [40, 2 * rate],
  ] as const)
    // prettier-ignore
    sound.writeUInt32LE(value, place)
  for (const [place, value] of [
    [20, 1],
    [22, 1],
    [32, 1],
    [34, 8],
  ] as const)
    // prettier-ignore
    sound.writeUInt16LE(value, place)
  sound.write('data', 36)
  for (let at = 44; at < sound.length; at++) sound[at] = 128 + 20 * Math.sin((at * 2 * Math.PI * 440) / rate)
  return sound
}

/** Plays the file storage: every name exists, sound files as a tone, all others as a picture of a car. */
export function storedFile(path: string, response: ServerResponse): void {
  const name = decodeURIComponent(path.split('/').pop() ?? '')
  const sounds = /\.(mp3|wav|amr|m4a|flac)$/i.test(name)
  response.setHeader('Content-Type', sounds ? 'audio/wav' : 'image/svg+xml')
  response.setHeader('Cache-Control', 'max-age=3600')
  response.end(sounds ? tone() : picture(name))
}
