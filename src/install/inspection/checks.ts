import type { CheckDetail, CheckResult } from '@/api/install/orderRecord'
import { clientTraits } from '@/order/clientTraits'
import { enclosed } from '@/shell/display'
import type { Fault } from '@/shell/screen/checks'
import { textOrValue } from '@/shell/util/parseJson'
import { checkNames } from './names'

interface Area {
  /** The placeholder of the remark when something is wrong. */
  hint: string
  /** Results store a part by its place in this list, counted from 1. */
  parts: string[]
}

/** The inspected areas of a used car, in the order of `checkNames`. */
const areas: Area[] = [
  {
    hint: '请说明各部件异常情况（破损/划痕/更换/改装/重度改装影响过户等）',
    parts: ['中网', '灯光', '左后视镜', '玻璃', '轮胎', '后备箱开启状态', '车身外观'],
  },
  {
    hint: '请说明各部件异常情况（做漆/钣金/更换/变形未修复等）',
    parts: ['保险杠', '发动机盖', '翼子板', '车门', 'A柱', 'B柱', 'C柱', 'D柱', '车顶', '后备箱盖'],
  },
  {
    hint: '请说明各部件异常情况（做漆/钣金/更换/变形未修复等）',
    parts: [
      '防撞梁',
      '水箱框架',
      '翼子板支架',
      '翼子板内衬',
      '前纵梁梁头链接板',
      '纵梁',
      '减震器座',
      '防火墙',
      'A柱覆盖面',
      'B柱覆盖面',
      'C柱覆盖面',
      'D柱覆盖面',
      'A柱主体及封边',
      'B柱主体及封边',
      'C柱主体及封边',
      'D柱主体及封边',
      '底边梁',
      '车顶',
      '后围板',
      '后备箱',
    ],
  },
  {
    hint: '请说明各部件异常情况（水渍泥沙/干粉痕迹/焦黑痕迹/大面积锈蚀/铜锈痕迹等）',
    parts: [
      '发动机',
      '防火墙车内隔音棉',
      '安全带底部',
      '保险盒及0BD接口',
      '点烟器底座',
      '车内保险盒',
      '车内线束',
      '全车地胶地毯',
      '全车座椅坐垫',
      '踏板支架',
      '转向柱',
      '座椅滑轨及安装螺丝',
      '后备箱边角及备胎槽',
    ],
  },
  {
    hint: '请说明各部件异常情况（磨损/划痕/更换/破损等）',
    parts: [
      'GPS导航',
      '安全气囊/气帘',
      '大灯清洗器',
      '倒车影像系统',
      '灯光系统',
      '底盘升降',
      '电动门/盖',
      '方向盘',
      '空调系统',
      '起动系统',
      '锁止装置',
      '抬头数字显示',
      '显示屏',
      '遥控钥匙',
      '仪表盘',
      '音响系统',
      '雨刮系统',
      '遮阳帘',
      '折叠车顶',
      '制动系统',
      '中控锁(含门锁)',
      '中控台',
      '转向系统',
      '自动吸合门',
      '座椅',
      '后备箱饰板',
    ],
  },
  {
    hint: '请说明各部件异常情况（磨损/漏油/变形/更换/破损等）',
    parts: [
      '气门室盖垫',
      '发动机缸盖',
      '发动机',
      '机油',
      '油底壳',
      '冷凝器',
      '变速箱',
      '差速器',
      '分动箱',
      '转向助力泵',
      '涡轮增压',
      '进气系统',
      '传动轴',
      '避震器',
      '驱动系统',
      '排气系统',
    ],
  },
]

/**
 * The area that a check is about; undefined for the summary, the grade and the price. The check's place in the list
 * decides, because the stored part numbers refer to it. Only behind the first six places does the check's code decide.
 */
export const areaOf = ({ checkTypeCode: code }: CheckResult | OpenCheck, place: number): Area | undefined =>
  Number(code) < 7 ? (areas[place] ?? areas[Number(code) - 1]) : undefined

export const findings = [
  { value: '1', text: '检测无异常' },
  { value: '2', text: '存在异常' },
  { value: '3', text: '未检测' },
]

const letters = ['A', 'B', 'C', 'D', 'E', 'F']
const words = ['近乎新车车况', '优秀', '良好', '平均车况', '一般', '差']

export const gradesFor = (customerId?: string) =>
  (clientTraits(customerId).gradesInWords ? words : letters).map((grade) => ({ value: grade, text: grade }))

/** A check while it is edited: its detail is a record, not a text. */
export type OpenCheck = Omit<CheckResult, 'checkDetailJson'> & { checkDetailJson: CheckDetail }

function newCheck(checkTypeCode: string, checkTypeDesc: string): OpenCheck {
  const detail = { id: 0, workOrderId: '', orderType: '', checkTypeCode, checkTypeDesc }
  return {
    id: 0,
    workOrderId: '',
    checkTypeCode,
    checkTypeDesc,
    resultResouceInfo: [],
    checkDetailJson: {
      ...detail,
      exceptionCode: '',
      exceptionDesc: '',
      parts: [],
      partsString: '',
      remark: '',
    },
  }
}

const newChecks = () => [
  ...checkNames.map((name, place) => newCheck(String(place + 1), name)),
  newCheck('13', '车辆等级'),
  newCheck('14', '评估价格'),
]

/** The stored checks, or the usual ones where nothing has been found yet. */
export const openChecks = (stored: CheckResult[] | null | undefined): OpenCheck[] =>
  stored?.length
    ? stored.map((check) => ({
        ...check,
        checkDetailJson: textOrValue<CheckDetail>(check.checkDetailJson) ?? {},
      }))
    : newChecks()

/** The checks as the servers keep them. */
export const closeChecks = (checks: OpenCheck[]): CheckResult[] =>
  checks.map((open, place) => {
    const { checkDetailJson: detail, ...check } = open
    const names =
      detail.exceptionCode === '2' && detail.parts?.length ? areaOf(open, place)?.parts : undefined
    const partsString = names && detail.parts?.map((part) => names[Number(part) - 1]).join(',')
    return { ...check, checkDetailJson: JSON.stringify({ ...detail, ...(partsString && { partsString }) }) }
  })

/** Any tap on an answer, even on the present one, removes the parts and photos of the check. */
function startAfresh({ checkDetailJson, resultResouceInfo }: OpenCheck, answer: CheckDetail): void {
  Object.assign(checkDetailJson, { ...answer, parts: [], partsString: '' })
  resultResouceInfo?.splice(0)
}

export const restart = (check: OpenCheck, finding: string) =>
  startAfresh(check, {
    exceptionCode: finding,
    exceptionDesc: findings.find(({ value }) => value === finding)?.text,
  })

/** Answers a yes-or-no question, which only earlier inspections had. */
export const answer = (check: OpenCheck, exceptionDesc: string) => startAfresh(check, { exceptionDesc })

/** What is still missing before the results can be handed in. */
export function checkFault({ checkTypeCode, checkTypeDesc, ...check }: OpenCheck): string | undefined {
  const { exceptionCode, parts, remark } = check.checkDetailJson
  const name = enclosed(checkTypeDesc, '[]')
  const noRemark = remark ? undefined : `请填写${name}备注`
  if (checkTypeCode === '7') return noRemark
  if (checkTypeCode === '13') return remark ? undefined : '请选择车辆等级'
  if (checkTypeCode === '14')
    return (remark ?? '').split('.')[0]!.length > 10 ? `${checkTypeDesc ?? ''}最多可输入10位整数` : undefined
  if (Number(checkTypeCode) > 7) return undefined
  if (!exceptionCode) return `请选择${name}检测情况`
  if (exceptionCode === '3') return noRemark
  if (exceptionCode !== '2') return undefined
  if (!parts?.length) return `请选择${name}异常部件`
  return noRemark ?? (check.resultResouceInfo?.length ? undefined : `请上传${name}异常照片`)
}

/** The first thing that is missing in any of the checks, and the field to scroll to. */
export function firstFault(checks: OpenCheck[], faultOf = checkFault): Fault | undefined {
  for (const [place, check] of checks.entries()) {
    const text = faultOf(check)
    const { exceptionCode, parts } = check.checkDetailJson
    // A list of parts may be longer than the screen: remark and photos stand below it.
    const field = exceptionCode === '2' && parts?.length ? 'proof' : 'check'
    if (text) return { text, field: `${field}${place}` }
  }
  return undefined
}
