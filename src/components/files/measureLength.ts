/** Asks the browser how long a recording or video is; it may never answer. */
export function measureLength(url: string, tell: (seconds: number) => void): void {
  const media = new Audio()
  media.preload = 'metadata'
  media.onloadedmetadata = () => Number.isFinite(media.duration) && tell(Math.floor(media.duration))
  media.src = url
}
