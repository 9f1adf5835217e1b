import type { Feature } from '../feature'
import { inWorld } from '../world'

interface Stored {
  id: string
  filename: string
  url: string
  fileType: string
  fileLength?: number | null
}

const stored = inWorld(() => new Map<string, Stored>())

export default {
  controller(on) {
    on.post(
      'ResourceItem/AddResourceItem',
      { FileName: 'text', FileType: 'text', Url: 'text', FileLength: 'number?' },
      ({ world, given }) => {
        const { FileName: filename, FileType: fileType, Url: url, FileLength: fileLength } = given
        const item = { id: `N${stored(world).size + 1}`, filename, url, fileType, fileLength }
        stored(world).set(item.id, item)
        return item
      },
    )
    on.post('ResourceItem/EditFileName', { id: 'text', filename: 'text' }, ({ world, given }) => {
      // Only uploaded files are stored here; those of the example orders stand in the orders' records.
      const item = stored(world).get(given.id)
      if (item) item.filename = given.filename
    })
  },
} satisfies Feature
