// The orders that `npm run bench` opens. `text` appears together with the order; `row` is what the phone delivers to a
// pop-up; `aim` is the longest time allowed, as a multiple of the bare page's.
const install = { address: '#/orderDetail/A-0101-4?orderType=0101', text: 'A-0101-4', aim: 1.5 }
const general = {
  address: '#/generalBusiness/orderDetail',
  row: { id: 'G-5', ordertype: '9301' },
  text: '工单编号',
  aim: 1.5,
}
const finance = { address: '#/financial/orderDetail/JR-1', person: 'hana', text: 'FN-JR-1', aim: 1.5 }
const vehicle = {
  address: '#/vehicleBusiness/orderDetail/CW-4',
  text: 'CW20261223-CW-4',
  person: 'jon',
  aim: 1.5,
}
const charging = { ...general, person: 'dora', row: { id: 'CP-9', ordertype: '9856' } }

export const cases = [
  { name: 'install detail, Android', ...install },
  { name: 'install detail, iOS', ...install, ios: true },
  { name: 'install detail, encrypted', ...install, encrypted: true, aim: 1.7 },
  { name: 'general detail, Android', ...general },
  { name: 'general detail, iOS', ...general, ios: true },
  { name: 'finance detail, Android', ...finance },
  { name: 'finance detail, iOS', ...finance, ios: true },
  { name: 'vehicle detail, Android', ...vehicle },
  { name: 'vehicle detail, iOS', ...vehicle, ios: true },
  { name: 'charging detail, Android', ...charging },
  { name: 'charging detail, iOS', ...charging, ios: true },
].map((row) => ({ person: 'anna', ...row }))
