import { describe, expect, it } from 'vitest'
import { lengthText, shortName, sizeText } from './fileTexts'
import { simplePhotos } from './photoProfiles'
import { pickedFiles } from './pickedFiles'
import { uploadActions } from './uploadActions'

const record = { fileName: 'IMG_1.x.jpg', fileUrl: 'http://p/IMG_1.jpg', fileType: 'jpg', fileSize: 2048 }
const fromRecord = { FileName: 'IMG_1', FileType: 'jpg', Url: record.fileUrl, FileLength: 2048 }
const [a, b] = ['a', 'b'].map((name) => ({
  FileName: `${name}.jpg`,
  FileType: 'jpg',
  Url: `http://p/${name}.jpg`,
}))

describe('what the phone hands over', () => {
  it.each<[string, unknown, unknown[]]>([
    ['a list of records', [record], [fromRecord]],
    ['the same as text', JSON.stringify([record]), [fromRecord]],
    ['addresses joined by commas', 'http://p/a.jpg,http://p/b.jpg', [a, b]],
    ['addresses as a list', ['http://p/a.jpg'], [a]],
    ['gaps between addresses', ',http://p/a.jpg, ', [a]],
    ['an empty text', '', []],
    ['an empty list as text', '[]', []],
    ['broken text', '[{"fileName"', []],
    ['nothing', undefined, []],
    ['records without a file', [null, { ...record, fileUrl: '' }], []],
  ])('reads %s', (_, answer, files) => expect(pickedFiles(answer)).toEqual(files))

  it.each([
    ['QT_01.jpg', '其他_01.jpg'],
    ['x_QT_QT.jpg', 'x_其他_QT.jpg'],
    ['BAFJ_01.jpg', '备案附件_01.jpg'],
    ['SPFJ_01.mp4', '视频附件_01.mp4'],
  ])('gives %s a name that people read', (name, simple) => {
    expect(simplePhotos.rename!(name)).toBe(simple)
  })
})

describe('ways to add a file', () => {
  const type = (TypeName: string, ExtName = 'x') => ({ TypeName, ExtName })
  it.each([
    [[type('图片')], ['拍照 7', '相册 9']],
    [
      [type('图片'), type('视频')],
      ['拍照 7', '录制视频 8', '相册 11'],
    ],
    [[type('视频')], ['录制视频 8', '相册 10']],
    [
      [type('图片'), type('音频', 'mp3,wav'), type('文档', 'pdf'), type('自定义', 'dwg')],
      ['拍照 7', '相册 9', '上传录音 3 mp3,wav,', '上传文件 4 pdf,dwg,'],
    ],
    [[], []],
  ])('%j', (types, actions) =>
    expect(
      uploadActions(types).map(({ name, id, formatRule }) =>
        [name, id, formatRule].filter(Boolean).join(' '),
      ),
    ).toEqual(actions),
  )
})

it('writes names, sizes and lengths short', () => {
  expect([20, 21].map((length) => shortName('x'.repeat(length)).length)).toEqual([20, 22])
  expect([1_048_576, 1_048_577, 0, undefined].map(sizeText)).toEqual(['1024.00KB', '1.00MB', '', ''])
  expect([75, 59.9, 6000, 0].map(lengthText)).toEqual(['01:15', '00:59', '100:00', ''])
})
