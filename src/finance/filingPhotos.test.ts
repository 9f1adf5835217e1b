import { expect, it } from 'vitest'
import { filingPhotos } from './filingPhotos'

it.each([
  ['QT_01.jpg', '备案图片其他_01.jpg'],
  ['x_QT_QT.jpg', '备案图片x_其他_QT.jpg'],
  ['BAFJ_01.jpg', '备案图片BAFJ_01.jpg'],
  ['SPFJ_01.mp4', '视频附件_01.mp4'],
])('gives %s a name that people read', (name, filing) => expect(filingPhotos.rename!(name)).toBe(filing))
