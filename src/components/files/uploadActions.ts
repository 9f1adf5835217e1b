import type { AllowedFileType } from '@/api/rules'

export interface UploadAction {
  name: string
  /** The phone's number for it. */
  id: number
  /** The extensions that the phone may offer; it knows those of pictures and videos itself. */
  formatRule: string | null
}

const action = (name: string, id: number, types?: AllowedFileType[]): UploadAction => ({
  name,
  id,
  formatRule: types ? types.map(({ ExtName }) => `${ExtName},`).join('') : null,
})

export const takePhoto = action('拍照', 7)
const recordVideo = action('录制视频', 8)

/** The ways to add a file of the allowed types, as the phone offers them. */
export function uploadActions(types: AllowedFileType[]): UploadAction[] {
  const of = (...words: string[]) =>
    types.filter(({ TypeName }) => words.some((word) => TypeName.includes(word)))
  const documents = of('文档', '自定义')
  const single = (word: string) => of(word).length === 1
  const media =
    of('图片', '视频').length === 2
      ? [takePhoto, recordVideo, action('相册', 11)]
      : [
          ...(single('图片') ? [takePhoto, action('相册', 9)] : []),
          ...(single('视频') ? [recordVideo, action('相册', 10)] : []),
        ]
  return [
    ...media,
    ...(single('音频') ? [action('上传录音', 3, of('音频'))] : []),
    ...(documents.length ? [action('上传文件', 4, documents)] : []),
  ]
}

/** Whether only pictures are allowed: these are shown as a grid, everything else as a list of files. */
export const takesPicturesOnly = (types: AllowedFileType[]) =>
  types.length === 1 && types[0]!.TypeName.includes('图片')
