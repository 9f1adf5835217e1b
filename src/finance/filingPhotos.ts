import { renameByCode, simplePhotos, type PhotoProfile } from '@/components/files/photoProfiles'

const renameFiling = renameByCode({ HKPZ: '还款凭证', TPJL: '谈判记录', QT: '其他', SPFJ: '视频附件' })

/** Names the files of a filing: "备案图片" stands in front of a picture's name, not of a video's (code SPFJ). */
export const filingPhotos: PhotoProfile = {
  ...simplePhotos,
  rename: (name) => (name.includes('SPFJ') ? '' : '备案图片') + renameFiling(name),
}
