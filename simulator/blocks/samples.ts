import type { ResourceItem } from '@/api/resource'

const stored = (filename: string, fileType = 'jpg', more: Partial<ResourceItem> = {}): ResourceItem => ({
  id: filename,
  filename,
  fileType,
  url: `/phone/files/${filename}.${fileType}`,
  ...more,
})

export const long = '浙江省杭州市滨江区江南大道3688号通策广场地下二层B区214号车位，进门后请先与物业联系登记'

export const photos = () => [
  stored('车头', 'jpg', { resourceName: '车头45度照片', remark: '左前方' }),
  stored('车架号', 'jpg', { resourceName: '车架号照片（前挡风玻璃下方或车门铭牌）', remark: long }),
  stored('绕车一周', 'mp4', { resourceName: '绕车一周视频' }),
  stored('内饰'),
  stored('后备箱', 'jpg', { accessoryName: '后备箱' }),
]

export const files = () => [
  stored('行驶证正页', 'jpg', { fileLength: 240_000 }),
  stored('与客户确认安装位置的通话', 'mp3', { fileLength: 1_048_577, duration: 75 }),
  stored('2026年度华东区域车辆检修与设备更换服务确认单', 'pdf', { fileLength: 3_400_000 }),
]

export const picturesOnly = [{ TypeName: '图片', ExtName: 'jpg,png' }]
export const allTypes = [
  ...picturesOnly,
  { TypeName: '音频', ExtName: 'mp3,amr' },
  { TypeName: '文档', ExtName: 'pdf,docx' },
]

const nowhere = { code: '', name: '' }
export const noRegion = { province: nowhere, city: nowhere, area: nowhere }
export const region = {
  province: { code: '330000', name: '浙江省' },
  city: { code: '330100', name: '杭州市' },
  area: { code: '330108', name: '滨江区' },
}
