import type { CorrectedPiece } from '../../../../src/api/install/codeCorrections'
import type { GoodsRow, OrderRecord } from '../../../../src/api/install/orderRecord'
import type { Feature } from '../../feature'
import { correctable } from './orderCorrect'

interface PartnerLine {
  detailInfoOtherId: string
  newLocationName: string
  nonselfCorrectDetailExtraList: { detailExtraId: string; newMaterialNo: string }[]
}

const applicant = { applyCode: 'text', applyName: 'text', newRemark: 'text?' } as const

const remarkOf = (record: OrderRecord) => record.workServiceInfo?.remark ?? null
function correctRemark(record: OrderRecord, remark?: string | null) {
  if (remark) record.workServiceInfo = { ...record.workServiceInfo, remark }
}

const goodsOf = (record: OrderRecord) => record.workGoodsInfo ?? []

/** The devices and cards of an order. Where an overhaul has replaced one, the new one counts. */
const piecesOf = (record: OrderRecord) =>
  goodsOf(record).flatMap(({ workGoodsInfo: goods, workGoodsDetail }) =>
    (workGoodsDetail ?? []).map(({ fixDetailInfo: fix, ...row }) => ({
      id: row.id,
      workGoodsId: goods?.id,
      groupCode: row.groupCode,
      materialId: row.materialId,
      materialName: row.materialName,
      materialTypeCode: row.materialTypeCode,
      materialNo: (fix ? fix.newMaterialNo : row.materialNo) || null,
      oldMaterialNo: fix ? row.materialNo : null,
      brandCode: fix?.brandCode ?? goods?.brandCode,
      brandName: fix?.brandName ?? goods?.brandName,
      fixPlanCode: fix?.fixPlanCode ?? null,
      warehouseId: row.warehouseId ?? null,
      locationId: fix?.newLocationId ?? row.locationId ?? null,
      locationName: fix?.newLocationName ?? row.locationName ?? null,
    })),
  )

function correctPiece(row: GoodsRow, { newMaterialNo, newLocationId, newLocationName }: CorrectedPiece) {
  const fix = row.fixDetailInfo
  if (newMaterialNo) Object.assign(fix ?? row, fix ? { newMaterialNo } : { materialNo: newMaterialNo })
  if (!newLocationId) return
  if (fix) Object.assign(fix, { newLocationId, newLocationName })
  else Object.assign(row, { locationId: newLocationId, locationName: newLocationName })
}

/** Corrections of the codes, places and remark that were recorded. */
export default {
  controller(on) {
    for (const line of ['InstallOrder', 'OverhaulOrder']) {
      on.get(`${line}/GetDetailsByCorrrect`, { workOrderId: 'text' }, ({ world, given }) => {
        const record = correctable(world, given.workOrderId)
        const { id, orderType, warehouseId } = record.workOrderInfo
        return {
          workOrderId: id,
          orderType,
          warehouseId,
          remark: remarkOf(record),
          detailList: piecesOf(record),
        }
      })
      on.post(
        `${line}/SaveMateCode`,
        { workOrderId: 'text', appCode: 'text', detailList: 'list', ...applicant },
        ({ world, given }) => {
          const record = correctable(world, given.workOrderId)
          const pieces = given.detailList as CorrectedPiece[]
          for (const row of goodsOf(record).flatMap(({ workGoodsDetail }) => workGoodsDetail ?? []))
            correctPiece(row, pieces.find(({ id }) => id === row.id) ?? {})
          correctRemark(record, given.newRemark)
        },
      )
    }

    on.get('MultipleOrder/GetGoodsDetailExtra', { orderId: 'text' }, ({ world, given }) => {
      const record = correctable(world, given.orderId)
      return {
        workserviceinfo: { remark: remarkOf(record) },
        multipleGoodsModel: goodsOf(record).map(({ workGoodsInfo, workGoodsDetailOther }) => ({
          workGoodsInfo,
          workGoodsDetailOther: workGoodsDetailOther?.map((row) => ({
            materialName: row.materialName,
            workGoodsDetailOtherInfo: { ...row.workGoodsDetailOtherInfo, id: row.id },
            workGoodsDetailExtra: row.workGoodsDetailExtra?.map((code, place) => ({
              ...code,
              id: `${row.id}-${place}`,
            })),
          })),
        })),
      }
    })
    on.post(
      'MultipleOrder/NonselfOrderCorrect',
      {
        correctType: 'number',
        workOrderId: 'text',
        workOrderType: 'text',
        materialInfoList: 'list',
        ...applicant,
      },
      ({ world, given }) => {
        const record = correctable(world, given.workOrderId)
        const lines = given.materialInfoList as PartnerLine[]
        for (const row of goodsOf(record).flatMap(({ workGoodsDetailOther }) => workGoodsDetailOther ?? [])) {
          const line = lines.find(({ detailInfoOtherId }) => detailInfoOtherId === row.id)
          if (line?.newLocationName)
            row.workGoodsDetailOtherInfo = {
              ...row.workGoodsDetailOtherInfo,
              locationName: line.newLocationName,
            }
          row.workGoodsDetailExtra?.forEach((code, place) => {
            const given = line?.nonselfCorrectDetailExtraList.find(
              (one) => one.detailExtraId === `${row.id}-${place}`,
            )
            code.materialNo = given?.newMaterialNo || code.materialNo
          })
        }
        correctRemark(record, given.newRemark)
      },
    )

    on.get('OrderCorrect/GetServiceInfo', { id: 'text' }, ({ world, given }) => ({
      workOrderId: given.id,
      remark: remarkOf(correctable(world, given.id)),
    }))
    on.post('OrderCorrect/SaveServiceRemark', { workOrderId: 'text', ...applicant }, ({ world, given }) =>
      correctRemark(correctable(world, given.workOrderId), given.newRemark),
    )
  },
} satisfies Feature
