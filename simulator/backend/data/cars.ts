/** Brands by their first letter; the series by who builds them. */
const brands: Record<string, Record<string, Record<string, string>>> = {
  A: {
    奥迪: { 一汽奥迪: 'A3 A4L A6L Q3 Q5L e-tron', '奥迪（进口）': 'A5 A7 A8L Q7 RS4' },
    阿维塔: { 阿维塔科技: '07 11 12' },
  },
  B: {
    奔驰: { 北京奔驰: 'A级 C级 E级 GLC', '奔驰（进口）': 'S级 G级 迈巴赫S级' },
    宝马: { 华晨宝马: '3系 5系 iX3 X3 X5', '宝马（进口）': '4系 7系 X7' },
    本田: { 东风本田: '思域 CR-V 艾力绅', 广汽本田: '雅阁 皓影 飞度' },
    别克: { 上汽通用别克: '君威 君越 昂科威 GL8' },
    比亚迪: { 比亚迪: '汉 唐 宋PLUS 海豚 海鸥 秦L' },
  },
  C: { 长安: { 长安汽车: 'CS75PLUS UNI-V 逸动' } },
  D: {
    大众: { 一汽大众: '迈腾 速腾 高尔夫 探岳', 上汽大众: '帕萨特 朗逸 途观L ID.3' },
    东风风行: { 东风柳汽: '菱智 星海' },
  },
  F: {
    丰田: { 一汽丰田: '卡罗拉 荣放RAV4 亚洲龙', 广汽丰田: '凯美瑞 汉兰达 赛那' },
    福特: { 长安福特: '蒙迪欧 锐界L' },
  },
  G: { 广汽传祺: { 广汽乘用车: 'M8 GS8 影豹' } },
  H: { 哈弗: { 长城汽车: 'H6 大狗 猛龙' }, 红旗: { 一汽红旗: 'H5 H9 HS5 E-QM5' } },
  J: { 吉利: { 吉利汽车: '星越L 帝豪 博越L' }, 捷豹: {} },
  L: { 理想: { 理想汽车: 'L6 L7 L8 L9 MEGA' }, 雷克萨斯: { '雷克萨斯（进口）': 'ES NX RX LM' } },
  M: { 马自达: { 长安马自达: '昂克赛拉 CX-5' } },
  Q: { 奇瑞: { 奇瑞汽车: '瑞虎8 艾瑞泽8 QQ冰淇淋' } },
  R: { 日产: { 东风日产: '轩逸 天籁 逍客 奇骏' } },
  T: { 特斯拉: { 特斯拉中国: 'Model 3,Model Y', '特斯拉（进口）': 'Model S,Model X' } },
  W: { 五菱: { 上汽通用五菱: '宏光MINIEV 缤果 星光' }, 蔚来: { 蔚来汽车: 'ES6 ES8 ET5' } },
  X: { 现代: { 北京现代: '途胜 伊兰特 ix35' }, 小鹏: { 小鹏汽车: 'G6 P7 X9' } },
  Z: { 中国重汽: { 重汽集团: '豪沃TH7 汕德卡G7S' } },
}

const trims = ['1.5T 手动舒适型', '1.5T 自动豪华型', '2.0T 四驱旗舰型 7座（含全景影像与辅助驾驶选装包）']
const years = [2025, 2023, 2021]

const listed = (series: string) => series.split(series.includes(',') ? ',' : ' ')

export const brandGroups = Object.entries(brands).map(([code, group]) => ({
  code,
  dataInfos: Object.keys(group).map((name, place) => ({
    id: `B-${name}`,
    name,
    imageUrl: place % 3 === 1 ? null : `/phone/files/brand.jpg`,
  })),
}))

export const seriesOf = (brandId: string) =>
  Object.values(brands)
    .flatMap((group) => Object.entries(group))
    .filter(([name]) => `B-${name}` === brandId)
    .flatMap(([, makers]) => Object.entries(makers))
    .map(([Name, series]) => ({
      Name,
      Vehicle_Series: listed(series).map((name) => ({ Id: `S-${name}`, Name: name })),
    }))

export const modelsOf = (seriesId: string) =>
  years.map((year) => ({
    year,
    infolist: trims.map((trim, place) => ({
      VehicleInfoId: `${seriesId.replace('S-', 'V-')}-${year}-${place + 1}`,
      VehicleName: `${year}款 ${trim}`,
      Year: year,
    })),
  }))
