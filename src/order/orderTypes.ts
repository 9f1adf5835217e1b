/** The order type for the installation of a private charging pile. */
export const pileInstallation = '9856'

type OrderType = [code: string, workflow: string | undefined, name?: string, businessModel?: number]

const orderTypes: OrderType[] = [
  [config.ORDERTYPECODE_INSTALL, config.WORKFLOWCODE_INSTALL, '自营安装', 1],
  [config.ORDERTYPECODE_DISMANTLE, config.WORKFLOWCODE_DISMANTLE, '自营拆除', 2],
  [config.ORDERTYPECODE_OVERHAUL, config.WORKFLOWCODE_OVERHAUL, '自营检修', 3],
  [config.ORDERTYPECODE_REPLACEMENT, config.WORKFLOWCODE_REPLACEMENT, '自营移机', 4],
  [config.ORDERTYPECODE_MULTIPLE, config.WORKFLOWCODE_MULTIPLE, '综合服务'],
  [config.ORDERTYPECODE_NONSELFINSTALL, config.WORKFLOWCODE_NONSELFINSTALL, '安装'],
  [config.ORDERTYPECODE_NONSELFOVERHAUL, config.WORKFLOWCODE_NONSELFOVERHAUL, '检修'],
  [config.ORDERTYPECODE_NONSELFDISMANTLE, config.WORKFLOWCODE_NONSELFDISMANTLE, '拆除'],
  [config.ORDERTYPECODE_NONSELFREPLACEMENT, config.WORKFLOWCODE_NONSELFREPLACEMENT, '移机'],
  [config.ORDERTYPECODE_FILM, config.WORKFLOWCODE_FILM],
  [config.ORDERTYPECODE_DETECT, config.WORKFLOWCODE_DETECT],
  [config.ORDERTYPECODE_VEHICLEBUSINESS, config.WORKFLOWCODE_VEHICLEBUSINESS],
  [config.ORDERTYPECODE_ETCBUSINESS, config.WORKFLOWCODE_ETCBUSINESS],
  [config.ORDERTYPECODE_FINANCIALORDER, config.WORKFLOWCODE_FINANCIALORDER],
  ['9201', undefined, '道路救援'],
]

const find = (type: string | null | undefined) => orderTypes.find(([code]) => code === type)

/** The workflow of an order type. Finance visits before a loan have another one, which isn't found here. */
export const getWorkFlowCode = (type: string | null | undefined) => find(type)?.[1]

export const orderTypeNameFilter = (type: string | null | undefined) => find(type)?.[2] ?? ''

/** The payment service's number for this kind of work. */
export const getBusinessModel = (type: string | null | undefined) => find(type)?.[3] ?? 5

/** The types that can be chosen for a new order. */
export const addOrderTypeList = orderTypes.flatMap(([value, workflow, name]) =>
  name && workflow ? [{ name, value }] : [],
)
