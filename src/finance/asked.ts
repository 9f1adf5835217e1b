import { Category } from './order'

export type Asked = '邻居' | '物业' | '保安' | '村委' | '同事/领导' | '其他人'

/** Whom a visitor asks on site, by address category. */
export const askedIn: Record<number, Asked[]> = {
  [Category.city]: ['邻居', '物业', '保安', '其他人'],
  [Category.countryside]: ['村委', '其他人'],
  [Category.workplace]: ['同事/领导', '物业', '保安', '其他人'],
}
