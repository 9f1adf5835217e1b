import { describe, expect, it } from 'vitest'
import { fromUrl, fullPicture, kindOf, rendition, screenPicture, thumbnail } from './resource'

const stored = `https://photos.example${config.PICTURE_HOSTS}a.jpg`
const elsewhere = 'https://elsewhere.example/a.jpg'
const half = '?x-oss-process=image/resize,p_50'
const tenth = '?x-oss-process=image/resize,p_10'

describe('addresses of pictures', () => {
  it.each([
    ['a plain address asks for the rendition', elsewhere, elsewhere + tenth],
    ['a rendition stays as it is', stored + half, stored + half],
    [
      'a watermark stays as it is',
      `${stored}?x-oss-process=image/watermark,x`,
      `${stored}?x-oss-process=image/watermark,x`,
    ],
    ['an address that ends openly stays as it is', `${elsewhere}?`, `${elsewhere}?`],
  ])('as a thumbnail: %s', (_, url, shown) => expect(rendition(url, 'p_10')).toBe(shown))

  it.each([
    [stored, stored + half, stored],
    [stored + half, stored + half, stored],
    [stored + tenth, stored + tenth, `${stored}?x-oss-process=image`],
    [elsewhere + '?token=1', elsewhere + '?token=1', elsewhere + '?token=1'],
  ])('%s fills the screen and is saved in full', (url, onScreen, full) => {
    expect(screenPicture(url)).toBe(onScreen)
    expect(fullPicture(url)).toBe(full)
  })
})

it.each([
  [`${elsewhere}`, 'a.jpg', 'jpg'],
  ['file:///p/QT_1.v2.jpg?w=a/b.png', 'QT_1.v2.jpg', 'jpg'],
])('reads name and type of %s', (url, FileName, FileType) =>
  expect(fromUrl(url)).toEqual({ FileName, FileType, Url: url }),
)

it.each([
  ['JPG', '图片'],
  ['mp4', '视频'],
  ['xyz', undefined],
  ['', undefined],
  [undefined, undefined],
])('knows the kind of "%s"', (extension, kind) =>
  expect(kindOf(extension, [{ name: '图片 |jpg,png' }, {}, { name: '视频|mp4' }])).toBe(kind),
)

it.each([
  [stored, '?x-oss-process=image/resize,p_50'],
  [`${stored}?x-oss-process=image/watermark,text_a`, '/resize,p_10'],
  [`${stored}?x-oss-process=image/watermark,text_a/resize,p_10`, ''],
  [`${stored}?x-oss-process=image/rotate,90`, ''],
  [`${stored}?x-oss-process=style/small`, ''],
  [elsewhere, ''],
])('makes a thumbnail of %s', (url, suffix) => expect(thumbnail(url)).toBe(url + suffix))
