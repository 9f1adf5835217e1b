import { onMounted, ref } from 'vue'
import { getChildDictionary, type DictionaryEntry } from '@/api/dictionary'
import { kindOf, withoutQuery, type ResourceItem } from '@/api/resource'
import { toast } from '@/shell/notice'

/** Tells what kind of file a record is, by the servers' own list of extensions. */
export function useFileKinds() {
  const kinds = ref<DictionaryEntry[]>([])
  onMounted(async () => {
    try {
      kinds.value = await getChildDictionary('ResourceType')
    } catch {
      toast('获取文件分类失败，可能导致错误的文件分类')
    }
  })
  return ({ fileType, url }: ResourceItem) =>
    kindOf((fileType || withoutQuery(url).split('.').pop())?.replace(/^.*?\./, ''), kinds.value)
}
