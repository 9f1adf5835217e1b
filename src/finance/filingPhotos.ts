import { renameByCode, simplePhotos, type PhotoProfile } from '@/components/files/photoProfiles'

const renameFiling = renameByCode({ HKPZ: '还款凭证', TPJL: '谈判记录', QT: '其他', SPFJ: '视频附件' })

/** Pictures of a filing: named as such, its videos aside. */
export const filingPhotos: PhotoProfile = {
  ...simplePhotos,
  rename: (name) => (name.includes('SPFJ') ? '' : '备案图片') + renameFiling(name),
}
