interface Group {
  title: string
  /** File names in the folder `EXAMPLE_PICTURES` (docs/settings.md). */
  files: string[]
}

const atTheOffice = '服务顾问与车管所水印照片.png'
const certificate = ['1-2', '3-4', '5-6', '7-8'].map((pages) => `机动车登记证书${pages}页.jpg`)
const registration = [atTheOffice, '行驶证.jpg', ...certificate, '临牌.jpg', '取号凭证.jpg', '铁牌.png']

/** The examples by the query `type`: for the receipt, the return and the result of an errand. */
export const exampleGroups = new Map<string, Group[]>(
  Object.entries({
    receive: [
      {
        title: '1.收件的资料示例',
        files: [
          '申请表.png',
          '委托书.png',
          '抵押合同.png',
          '机动车登记证书1.2页和紫光灯验证照片.jpg',
          '机动车登记证书3.4页【仅vu可不传此张】.jpg',
          '营业执照原件.jpg',
          '营业执照复印件.jpg',
        ],
      },
    ],
    return: [
      {
        title: '1.归还的资料示例',
        files: ['车主或门店的人手拿资料与服务顾问的照片.png', '快递单号.png', '紫光灯验证大本照片.png'],
      },
    ],
    service: [
      {
        title: '1.备案的资料示例',
        files: [
          '备案确认书【无备案凭证时用这张代替，有备案凭证可不传本张】.png',
          atTheOffice,
          '任何形式的备案完成凭证.png',
        ],
      },
      {
        title: '2.车辆抵押、解除车辆抵押的资料示例',
        files: [
          atTheOffice,
          ...certificate.slice(0, 2),
          '机动车登记证书5-6页【若是空白页可不传】.jpg',
          '机动车登记证书7-8页【若是空白页可不传】.jpg',
          '紫光灯照射且能看到抵押（解押）状态的大本照片.png',
        ],
      },
      {
        title: '3.过户的资料示例',
        files: [
          '办理机构手续费发票.jpg',
          '二手车交易发票.jpg',
          ...registration,
          '紫光灯照射且能看到车辆抵押状态的大本.jpg',
        ],
      },
      { title: '4.上牌的资料示例', files: registration },
    ],
  }),
)
