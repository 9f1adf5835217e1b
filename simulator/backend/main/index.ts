import type { Controller } from '../api'
import { appManagement } from './appManagement'
import { appointment } from './appointment'
import { chargerOrder } from './chargerOrder'
import { checkCarOrder } from './checkCarOrder'
import { common } from './common'
import { configuration } from './configuration'
import { dataDictionary } from './dataDictionary'
import { dismantleOrder } from './dismantleOrder'
import { dynamicForm } from './dynamicForm'
import { generalOrderForm } from './generalOrderForm'
import { installOrder } from './installOrder'
import { membership } from './membership'
import { multipleOrder } from './multipleOrder'
import { onlinePayment } from './onlinePayment'
import { order } from './order'
import { orderCorrect } from './orderCorrect'
import { overhaulOrder } from './overhaulOrder'
import { productCooperation } from './productCooperation'
import { resourceItem } from './resourceItem'
import { scheduling } from './scheduling'
import { support } from './support'
import { switchOrder } from './switchOrder'
import { user } from './user'
import { userTrack } from './userTrack'
import { weChat } from './weChat'
import { workflowRuntime } from './workflowRuntime'

/** The controllers of the main API, one file each. */
export const controllers: Controller[] = [
  appManagement,
  appointment,
  chargerOrder,
  checkCarOrder,
  common,
  configuration,
  dataDictionary,
  dismantleOrder,
  dynamicForm,
  generalOrderForm,
  installOrder,
  membership,
  multipleOrder,
  onlinePayment,
  order,
  orderCorrect,
  overhaulOrder,
  productCooperation,
  resourceItem,
  scheduling,
  support,
  switchOrder,
  user,
  userTrack,
  weChat,
  workflowRuntime,
]
