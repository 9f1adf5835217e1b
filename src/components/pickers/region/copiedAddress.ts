import { bridge, getPlatformInfo, pageFunction } from '@/shell/bridge'
import { confirmDialog } from '@/shell/notice'
import { addressPieces } from './rules'

/** The last text from an iPhone's clipboard. The page can't ask for it: the phone hands it over when it likes. */
let handedOver = ''

function clipboardText(): string {
  if (getPlatformInfo()) return bridge.getClipBoardContent() ?? ''
  pageFunction('getClipBoardContent', (text) => (handedOver = text ?? ''), 'stay')
  return handedOver
}

/** The pieces of an address in the clipboard, if there is one and the user wants it. */
export async function offerCopiedAddress(): Promise<string[]> {
  const message = clipboardText()
  const pieces = addressPieces(message)
  const question = { title: '是否使用剪切板地址？', message, confirm: '使用', cancel: '暂不使用' }
  return pieces.length && (await confirmDialog(question)) ? pieces : []
}
