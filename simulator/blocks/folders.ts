import type { Component } from 'vue'

const files = import.meta.glob<Component>('./{shell,components,order,install}/**/*.{ts,vue}', {
  eager: true,
  import: 'default',
})

export interface ShownBlock {
  name: string
  /** Where screens import it from. */
  path: string
  shown: Component
}

/** The blocks by their folders; a file here stands for the component of the same path in src. */
export const folders: Record<string, ShownBlock[]> = {}

for (const [file, shown] of Object.entries(files)) {
  const path = file.replace('./', '@/').replace(/\.\w+$/, '.vue')
  const [folder, name] = path.split('/').slice(-2) as [string, string]
  ;(folders[folder] ??= []).push({ name: name.replace('.vue', ''), path, shown })
}
