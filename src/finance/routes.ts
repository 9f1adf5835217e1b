import { preloadDetail } from '@/api/finance/firstRequests'
import { defineRoutes, placeholder } from '@/shell/router/screenRow'

const result = () => import('./result/VisitResult.vue')
const form = () => import('./result/VisitForm.vue')
const recorder = () => import('./recorder/VisitRecorder.vue')

export const routes = defineRoutes([
  { name: 'financialOrderManagement', path: '/financial', title: '金融', screen: placeholder },
  { name: 'updateVisitTime', path: '/financial/updateVisitTime/:id', title: '更新上门时间', props: true },
  {
    name: 'returnBack',
    path: '/financial/returnBack',
    title: '退回记录',
    screen: () => import('./result/ReturnRecords.vue'),
  },
  {
    name: 'financialOrderDetail',
    path: '/financial/orderDetail/:id',
    title: '工单详情',
    props: true,
    screen: () => import('./detail/FinanceDetail.vue'),
    first: preloadDetail,
  },
  { name: 'orderDistribute', path: '/financial/orderDistribute/:id', title: '分派', props: true },
  { name: 'orderAccept', path: '/financial/orderAccept/:id', title: '接单', props: true },
  { name: 'orderAppointment', path: '/financial/orderAppointment/:id', title: '预约', props: true },
  { name: 'orderNegotiation', path: '/financial/orderNegotiation/:id', title: '谈判记录', props: true },
  { name: 'orderFrequency', path: '/financial/orderFrequency/:id', title: '跟进频次', props: true },
  {
    name: 'orderSubmit',
    path: '/financial/orderSubmit/:id',
    title: '提交结果',
    props: true,
    keep: true,
    screen: result,
  },
  {
    name: 'beforeLoadSubmit',
    path: '/financial/beforeLoadSubmit/:id',
    title: '提交结果',
    props: true,
    keep: true,
    screen: result,
  },
  { name: 'recording', path: '/financial/recording/:id', title: '录音', props: true, screen: recorder },
  { name: 'templateOrder', path: '/financial/templateOrder/:id', title: '', props: true, screen: form },
  {
    name: 'templateBeforeLoadOrder',
    path: '/financial/templateBeforeLoadOrder/:id',
    title: '',
    props: true,
    screen: form,
  },
  { name: 'paymentReport', path: '/financial/paymentReport/:id', title: '回款提报', props: true },
  { name: 'paymentDetail', path: '/financial/paymentDetail/:id', title: '回款详情', props: true },
  {
    name: 'offlineDetail',
    path: '/financial/offlineDetail/:id',
    title: '详情',
    props: true,
    screen: () => import('./detail/OfflineDetail.vue'),
  },
  {
    name: 'offlineSubmit',
    path: '/financial/offlineSubmit/:id',
    title: '提交结果',
    props: true,
    keep: true,
    screen: result,
  },
  {
    name: 'offlineTemplateOrder',
    path: '/financial/offlineTemplateOrder/:id',
    title: '',
    props: true,
    screen: form,
  },
  {
    name: 'offlineRecording',
    path: '/financial/offlineRecording/:id',
    title: '录音',
    props: true,
    screen: recorder,
  },
  { name: 'evalueateOrder', path: '/financial/evalueateOrder/:id', title: '评价', props: true },
  { name: 'myWages', path: '/financial/myWages', title: '我的薪资', props: true },
  { name: 'accountList', path: '/financial/accountList', title: '结算明细', props: true },
  { name: 'secondUpload', path: '/financial/secondUpload/:id', title: '二访上传', props: true },
])
