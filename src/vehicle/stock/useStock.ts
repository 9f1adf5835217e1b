import type { StockFile } from '@/api/vehicle/orders'
import { getStockFiles } from '@/api/vehicle/result'
import { usePagedList } from '@/components/lists/usePagedList'
import { text, useQuery } from '@/shell/router/useQuery'
import { appStore } from '../store'

export const availableOf = ({ stockNum, lockedNum }: StockFile) => (stockNum ?? 0) - (lockedNum ?? 0)

/** The documents in somebody's stock. Each tick is written to the store at once. */
export function useStock(workOrderId: string) {
  const { userName: personLoginName, mortgageeId } = useQuery({ userName: text, mortgageeId: text })
  const chosenAs = (file: StockFile) => appStore.paperDetail.find(({ id }) => id === file.id)

  const list = usePagedList({
    find: (page, categoryNameOrGuNumber) =>
      getStockFiles({ workOrderId, personLoginName, mortgageeId, categoryNameOrGuNumber }, page),
    shown: (files) =>
      files
        .filter((file) => availableOf(file) > 0)
        .map((file) => ({ ...file, selectedNum: chosenAs(file)?.selectedNum ?? 1 })),
    failed: '获取文件明细失败,',
  })

  function toggle(file: StockFile) {
    if (!chosenAs(file)) return appStore.setPaperDetailList([...appStore.paperDetail, file])
    const rest = appStore.paperDetail.filter(({ id }) => id !== file.id)
    if (list.rows.length || !rest.length) appStore.setPaperDetailList(rest)
  }

  function count({ id }: StockFile, selectedNum: number) {
    const counted = (file: StockFile) => (file.id === id ? { ...file, selectedNum } : file)
    list.rows = list.rows.map(counted)
    appStore.setPaperDetailList(appStore.paperDetail.map(counted))
  }

  return { list, isChosen: (file: StockFile) => !!chosenAs(file), toggle, count }
}
