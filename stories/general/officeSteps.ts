export { addPhoto, button, field, pick, sheet, turn } from '../charging/steps'

export const popup = (page: string) => `#/generalBusiness/${page}`

export const row = (id: string, ordertype = '9302', workstatus: number | string = 6) => ({
  id,
  ordertype,
  workstatus,
  appcode: `TY-${id}`,
  currentnodecode: `N${workstatus}`,
})
