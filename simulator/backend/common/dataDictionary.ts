import type { Feature } from '../feature'

export default {
  dictionary: {
    ResourceType: [
      { code: '0', name: '图片|jpg,jpeg,png,gif,bmp,webp,heic' },
      { code: '1', name: '音频|mp3,wav,amr,m4a,aac' },
      { code: '2', name: '文档|pdf,doc,docx,xls,xlsx,txt,zip,rar' },
      { code: '6', name: '视频|mp4,mov,avi,m4v,webm' },
    ],
    CustomerServiceTel: [{ code: '4008206000', name: '客户服务热线' }],
  },
  controller(on) {
    for (const action of ['GetChildDictionaryByCode', 'GetListByPreCode'])
      on.get(
        `DataDictionary/${action}`,
        { code: 'text' },
        ({ world, given }) => world.catalog.dictionary.get(given.code) ?? [],
      )
    on.get('DataDictionary/GetDictionaryInfoByFirstCode', { code: 'text' }, ({ world, given }) => {
      const below = (parent: string): object[] | null =>
        world.catalog.dictionary.get(parent)?.map((entry) => ({ children: below(entry.code), ...entry })) ??
        null
      return below(given.code)
    })
  },
} satisfies Feature
