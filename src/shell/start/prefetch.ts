/** Lets the browser fetch the scripts of the other screens; the build's entry page says where their list is. */
export async function prefetchScreens(): Promise<void> {
  const list = document.querySelector<HTMLMetaElement>('meta[name=later]')?.content
  if (!list) return
  const reply = await fetch(list).catch(() => undefined)
  if (!reply?.ok) return
  for (const file of (await reply.json()) as string[]) {
    const hint = document.createElement('link')
    hint.rel = 'prefetch'
    hint.href = file
    document.head.append(hint)
  }
}
