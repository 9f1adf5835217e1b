import { $api } from '@/shell/http'

/** Somebody who can be given a step of an order. */
export interface Operator {
  /** The id in the user centre. */
  id: string
  name: string
  loginName: string | null
}

interface SchedulingQuery {
  customerId?: string | null
  custStoreId?: string | null
  workOrderType?: string | null
  /** The construction team: 0 our own, 1 the client's. */
  providerType?: number | null
  proCode?: string | null
  cityCode?: string | null
  areaCode?: string | null
}

interface ScheduledUser {
  userCenterId: string
  userName: string
  userLoginName: string
}

/** Who is responsible for orders of this kind at this place. */
export const getScheduledOperators = async (query: SchedulingQuery): Promise<Operator[]> => {
  const users = await $api.post<ScheduledUser[] | null>('SchedpolicyWorking/GetUsersBySchedpolicyh', query)
  return (users ?? []).map(({ userCenterId, userName, userLoginName }) => ({
    id: userCenterId,
    name: userName,
    loginName: userLoginName,
  }))
}

/** Records which construction team has the order. */
export const updateServiceProvider = (workOrderId: string, provider?: number | null) =>
  $api.get<unknown>('Order/UpdateServiceProvider', { workOrderId, provider })

const actorEntity = (orderId: string, workflow: string, users: Operator[]) => ({
  TargetEntityId: orderId,
  WorkflowItemCode: workflow,
  users: users.map(({ id, name, loginName }) => ({ id, name, loginName })),
})

export const deleteAllActors = (orderId: string, workflow: string, users: Operator[]) =>
  $api.post<unknown>('WorkflowRuntime/LocalDeleteAllActors', actorEntity(orderId, workflow, users))

export const addActors = (orderId: string, workflow: string, users: Operator[]) =>
  $api.post<unknown>('WorkflowRuntime/LocalAddActors', actorEntity(orderId, workflow, users))

/** Adds the signed-in user to those who may act; this request spells its keys with capitals. */
export const addSelfAsActor = (orderId: string, workflow: string, { id, name, loginName }: Operator) =>
  $api.post<unknown>('WorkflowRuntime/LocalAddActors', {
    TargetEntityId: orderId,
    WorkflowItemCode: workflow,
    Users: [{ Id: id, Name: name, LoginName: loginName }],
  })

/** Enters people as the order's operators; `Retain` keeps those that the order has already. */
export const addOperators = (
  order: { id: string; appCode?: string | null },
  operators: Operator[],
  options: { Retain?: true; updateServiceUser?: true } = {},
) =>
  $api.post<unknown>('Operator/AddOperator', {
    Operatings: operators.map(({ id, name, loginName }) => ({
      WorkOrderId: order.id,
      AppCode: order.appCode,
      OperId: id,
      OperCode: loginName,
      OperName: name,
    })),
    ...options,
  })

/** Has the servers notify the order's new operators in the chat app. */
export const pushOrderMessage = (id: string) => $api.get<unknown>('Message/PushWXMsgByOrderId', { id })

export interface UserInfo {
  userName?: string | null
  userTel?: string | null
}

export const getUserInfoByUserId = (userId: string) =>
  $api.get<UserInfo | null>('User/GetUserInfoByUserId', { userId })

export const getUserTel = async (loginName: string) =>
  (await $api.get<UserInfo | null>('UserInfoManage/OutInterface/GetUserBaseInfo', { loginName }))?.userTel

/** Who looks after the orders of an area. */
export const getUserAreaByAreaCode = (AreaCode?: string | null) =>
  $api.get<UserInfo | null>('UserArea/GetUserAreaByAreaCode', { AreaCode })

export interface Role {
  id?: string | null
}

export const getUserAppRoles = () => $api.post<Role[] | null>('Membership/GetUserAppRoles')
