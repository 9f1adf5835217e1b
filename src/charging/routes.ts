import { defineRoutes, placeholder } from '@/shell/router/screenRow'

export const routes = defineRoutes([
  { name: 'chargingPileManagement', path: '/chargingPile', title: '', screen: placeholder },
  {
    name: 'qualityInspection',
    path: '/generalBusiness/qualityInspection',
    title: '质检',
    props: true,
    keep: true,
    popup: true,
  },
  {
    name: 'invoiceApply',
    path: '/generalBusiness/invoiceApply',
    title: '开票申请',
    props: true,
    keep: true,
    popup: true,
  },
  { name: 'chargingPileCreateOrder', path: '/chargingPile/createOrder', title: '创建工单', props: true },
  { name: 'firstContactOrder', path: '/chargingPile/firstContact', title: '首联', props: true, popup: true },
  {
    name: 'submitSurveyResultOrder',
    path: '/chargingPile/submitSurveyResultOrder',
    title: '提交勘测结果',
    props: true,
    popup: true,
  },
  {
    name: 'submitInstallResultOrder',
    path: '/chargingPile/submitInstallResultOrder',
    title: '提交安装结果',
    props: true,
    popup: true,
  },
  {
    name: 'siteSituationOrder',
    path: '/chargingPile/siteSituation',
    title: '现场服务',
    props: true,
    popup: { restarts: true },
  },
  {
    name: 'reSubmitOrder',
    path: '/chargingPile/reSubmitOrder',
    title: '重新提交结果',
    props: true,
    popup: true,
  },
  {
    name: 'editPictureOrder',
    path: '/chargingPile/editPictureOrder',
    title: '修改附件',
    props: true,
    popup: true,
  },
])
