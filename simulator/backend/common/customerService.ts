import type { Feature } from '../feature'
import { customers, stores, type Store, type Unit } from '../data/customers'
import type { Wire } from '../world'
import { envelope } from '../envelope'

const storeRow = ({ Id, StoreName, StoreCode }: Store) => ({ Id, StoreName, StoreCode })
const unitRow = ({ CustSettleId, CustSettleName, IsCustomer, HardwareSupplier, BalanceTypeName }: Unit) => ({
  Id: CustSettleId,
  CustName: CustSettleName,
  IsCustomer,
  HardwareSupplier,
  BalanceTypeName,
})

const page = <T>(rows: T[], { pageIndex, pageSize }: Wire): T[] =>
  rows.slice((Number(pageIndex) - 1) * Number(pageSize), Number(pageIndex) * Number(pageSize))

export default {
  service: 'customer',
  controller(on) {
    on.post(
      'ZupInterFace/GetCustActivesByNameText',
      { customername: 'text', paging: 'record' },
      ({ given }) => {
        const found = customers.filter(({ CustName }) => CustName.includes(given.customername))
        return envelope(
          page(
            found.map(({ Id, CustName }) => ({ Id, CustName })),
            given.paging,
          ),
        )
      },
    )
    on.post(
      'ZupInterFace/GetCustStoreByCustId',
      { customerid: 'text', paging: 'record', searchkeys: 'list', enable: 'flag' },
      ({ given }) => {
        const own = customers.find(({ Id }) => Id === given.customerid)?.stores ?? []
        const found = own.filter(({ StoreName }) =>
          given.searchkeys.every((word) => StoreName.includes(String(word))),
        )
        return envelope(page(found.map(storeRow), given.paging))
      },
    )
    on.post(
      'ZupInterFace/GetMatchStoreAsync',
      {
        customerId: 'text',
        storeName: 'text?',
        markField: 'text',
        installProvince: 'text?',
        installCity: 'text?',
      },
      ({ given }) => {
        const own = customers.find(({ Id }) => Id === given.customerId)?.stores ?? []
        return envelope(own.filter(({ StoreName }) => StoreName === given.storeName).map(storeRow))
      },
    )
    on.post('ZupInterFace/GetCustSettleId', { id: 'text' }, ({ given }) => {
      const store = stores.find(({ Id }) => Id === given.id)
      return envelope(store?.unmatched ? null : store?.units[0])
    })
    on.get(
      'ZupInterFace/GetCustInfoListByStoreId',
      { storeid: 'text', enable: 'flag', searchname: 'text?' },
      ({ given }) => envelope(stores.find(({ Id }) => Id === given.storeid)?.units.map(unitRow) ?? []),
    )
    on.post(
      'ZupInterFace/GetPayModeForadmin',
      { custId: 'text', isBefore: 'flag', afterSaleType: 'number?' },
      ({ given }) => {
        const unit = stores
          .flatMap(({ units }) => units)
          .find(({ CustSettleId }) => CustSettleId === given.custId)
        return unit
          ? envelope(['周期结算', ...unit.payModes].map((PayModeName) => ({ PayModeName })))
          : envelope(null, '未找到结算单位')
      },
    )
  },
} satisfies Feature
