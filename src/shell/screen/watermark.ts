import { twoDigits } from '../display/texts'
import { session } from '../session'
import { afterPaint } from '../start/firstView'

/** The user's name, the end of the login name and the day (which has no leading zero). */
export function waterMarkText(displayName: string, userName: string, today: Date): string {
  const day = `${today.getFullYear()}-${twoDigits(today.getMonth() + 1)}-${today.getDate()}`
  return `${displayName}${userName.slice(-3)}-${day}`
}

const height = 150

/** One tile of the watermark, as a CSS background, as sharp as the screen. */
function tile(width: number): string {
  const canvas = document.createElement('canvas')
  canvas.width = width * devicePixelRatio
  canvas.height = height * devicePixelRatio
  // Keeps the canvas off the graphics processor, where it is slow to set up and to read.
  const pen = canvas.getContext('2d', { willReadFrequently: true })
  if (!pen) return ''
  pen.scale(devicePixelRatio, devicePixelRatio)
  pen.rotate((-20 * Math.PI) / 180)
  pen.font = '13px Vedana, sans-serif'
  pen.fillStyle = 'rgba(162, 163, 169, 0.5)'
  pen.textAlign = 'left'
  pen.fillText(
    waterMarkText(session.get('displayName'), session.get('userName'), new Date()),
    width / 5,
    height,
  )
  return `url(${canvas.toDataURL('image/png')}) left top / ${width}px ${height}px repeat`
}

let removeShown: (() => void) | undefined

/**
 * Lays the user's name over the whole page, in place of any earlier watermark, and follows the page as it grows and
 * shrinks; touches pass through. The returned function removes this watermark, but not a later one.
 */
export function waterMark(): () => void {
  removeShown?.()
  const overlay = document.createElement('div')
  const { style } = overlay
  overlay.id = 'waterMark'
  style.cssText =
    'position: absolute; top: 3px; left: 0; min-height: calc(100vh - 3px); z-index: 1000; pointer-events: none'
  document.body.append(overlay)

  // Also reports the size that the page has now.
  const observer = new ResizeObserver(() => {
    const width = document.documentElement.clientWidth
    if (style.width !== `${width}px`) style.background = tile(width)
    style.width = `${width}px`
    style.height = `${document.body.scrollHeight}px`
  })
  // Drawing the tile takes long, so the screen is painted first.
  afterPaint(() => overlay.isConnected && observer.observe(document.body))

  removeShown = () => {
    observer.disconnect()
    overlay.remove()
  }
  return removeShown
}
