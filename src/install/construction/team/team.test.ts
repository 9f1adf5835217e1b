import { beforeEach, describe, expect, it, vi } from 'vitest'
import { reactive } from 'vue'
import { findAccount } from '@/api/install/accounts'
import { getUserAppRoles } from '@/api/operators'
import type { ServiceInfo } from '@/api/install/orderRecord'
import { confirmDialog } from '@/shell/notice'
import { session } from '@/shell/session'
import type { PhotoRules } from '../../photos/usePhotoRules'
import type { FormOrder } from '../form/formOrder'
import { personAndPhotos } from './policies'
import { usePerson } from './usePerson'
import { useTeam } from './useTeam'

vi.mock('@/api/install/accounts')
vi.mock('@/api/operators')
vi.mock('@/shell/notice', () => ({ confirmDialog: vi.fn(), toast: vi.fn() }))

beforeEach(() => {
  vi.clearAllMocks()
  session.set('userName', 'DEMO000007')
  session.set('displayName', '测试员')
})

const atOnce = (change: () => void) => change()
const photo = { url: 'a.jpg' }

function teamOf(service: ServiceInfo, forEveryTeam = false) {
  const order: FormOrder = reactive({
    workOrderInfo: { id: '1', orderType: '0101' },
    workServiceInfo: service,
    workGoodsInfo: [{ workGoodsDetail: [{ workResourceInfo: [photo] }] }],
  })
  const rules = { load: vi.fn(), known: async () => true, forEveryTeam }
  const team = useTeam(order, rules as unknown as PhotoRules, personAndPhotos)
  const photos = () => order.workGoodsInfo?.[0]?.workGoodsDetail?.[0]?.workResourceInfo?.length
  return { order, team, rules, photos }
}

describe('the roles settle the team and name the user', () => {
  const own = 'ROLES_YG'
  const client = 'ROLES_MD'
  const user = { privoder: 0, serviceCode: 'DEMO000007', serviceName: '测试员' }
  const atClient = { privoder: 1, serviceType: 4, serviceName: '李四' }
  const colleague = { privoder: 0, serviceType: 4, serviceCode: 'wangwuab12', serviceName: '王五' }

  it.each<[string, (keyof typeof config)[], ServiceInfo, ServiceInfo, number]>([
    ['a new order', [own], { privoder: 0 }, { ...user, serviceType: 4, ifCentralized: 0 }, 1],
    ['nobody named', [own], { privoder: 0, serviceType: 6 }, { ...user, serviceType: 6 }, 1],
    ["a colleague's draft", [own], colleague, colleague, 1],
    ['the wrong team', [own], atClient, user, 0],
    ['both roles', [own, client], colleague, { privoder: 1, serviceName: null }, 0],
    ['no such role', [], { privoder: 1, serviceName: '李四' }, { privoder: 1, serviceName: '李四' }, 1],
  ])('%s', async (_, roles, loaded, settled, photosLeft) => {
    vi.mocked(getUserAppRoles).mockResolvedValue(roles.map((role) => ({ id: String(config[role]) })))
    const { order, team, photos } = teamOf({ ...loaded })
    team.read()
    team.findRoles()
    await team.preset(atOnce)
    expect(order.workServiceInfo).toMatchObject(settled)
    expect(photos()).toBe(photosLeft)
  })

  it.each<[string, (order: FormOrder) => unknown, ServiceInfo]>([
    ['in place of a store', () => undefined, user],
    [
      'but not over an account that was typed meanwhile',
      (order) => Object.assign(order.workServiceInfo, colleague),
      colleague,
    ],
  ])('%s', async (_, meanwhile, settled) => {
    vi.mocked(getUserAppRoles).mockResolvedValue([{ id: config.ROLES_YG }])
    const { order, team } = teamOf({ privoder: 0, serviceType: 4 })
    Object.assign(order.workOrderInfo, { customerId: config.ANJICUSTOMERID, custStoreName: '吴中店' })
    team.read()
    team.findRoles()
    const presetting = team.preset(atOnce)
    meanwhile(order)
    await presetting
    expect(order.workServiceInfo).toMatchObject(settled)
  })

  type Sheet = ReturnType<typeof teamOf>
  const typed = { serviceName: '赵六' }
  const confirm = ({ team }: Sheet) => (team.open.value = false)
  it.each<[string, ServiceInfo, (sheet: Sheet) => unknown, ServiceInfo]>([
    ['the team that was chosen', { privoder: 0 }, ({ team }) => team.choose(1), { privoder: 1 }],
    ['who was named', atClient, ({ order }) => Object.assign(order.workServiceInfo, typed), typed],
    ['what was confirmed as it stood', atClient, confirm, atClient],
    [
      'photos whose rules had failed',
      atClient,
      ({ rules }) => Object.assign(rules, { known: async () => false, forEveryTeam: false }),
      atClient,
    ],
    [
      'what was confirmed before the sheet opened again',
      atClient,
      (sheet) => {
        confirm(sheet)
        sheet.team.edit()
      },
      atClient,
    ],
  ])('but leave alone %s before they came', async (_, loaded, meanwhile, left) => {
    vi.mocked(getUserAppRoles).mockImplementation(() => new Promise((answer) => (tell = answer)))
    let tell: (roles: { id: string }[]) => void = () => undefined
    const sheet = teamOf({ ...loaded }, true)
    sheet.team.read()
    sheet.team.findRoles()
    const presetting = sheet.team.preset(atOnce)
    await meanwhile(sheet)
    tell([{ id: config.ROLES_YG }])
    await presetting
    expect(sheet.order.workServiceInfo).toMatchObject(left)
    expect(sheet.photos()).toBe(1)
  })
})

describe('another team', () => {
  it.each<[string, ServiceInfo, boolean, boolean | undefined, number, number]>([
    ['takes nothing over from a person', { privoder: 0, serviceName: '王五' }, true, true, 1, 0],
    ['stays away when refused', { privoder: 0, serviceName: '王五' }, false, false, 0, 1],
    ['keeps photos that were asked of everybody', { privoder: 0 }, true, undefined, 1, 1],
  ])('%s', async (_, service, forEveryTeam, agreed, team, photosLeft) => {
    vi.mocked(confirmDialog).mockResolvedValue(!!agreed)
    const changed = teamOf(service, forEveryTeam)
    await changed.team.choose(1)
    expect(confirmDialog).toHaveBeenCalledTimes(agreed === undefined ? 0 : 1)
    expect(changed.order.workServiceInfo?.privoder).toBe(team)
    expect(changed.photos()).toBe(photosLeft)
    expect(changed.rules.load).toHaveBeenCalledTimes(team)
  })
})

describe('the person', () => {
  const personOf = (service: ServiceInfo) => {
    const record = reactive(service)
    return { record, person: usePerson(() => record) }
  }

  it('is looked up by a whole account; only the newest counts', async () => {
    const { record, person } = personOf({ privoder: 0 })
    const answers: (() => void)[] = []
    vi.mocked(findAccount).mockImplementation(
      (code) =>
        new Promise((resolve) => answers.push(() => resolve({ Data: { Name: code, Enabled: true } }))),
    )
    void person.typeAccount('wangwuab1')
    void person.typeAccount('wangwuab12')
    const newest = person.typeAccount('zhaomin778')
    answers[1]!()
    answers[0]!()
    await newest
    expect(findAccount).toHaveBeenCalledTimes(2)
    expect(record).toMatchObject({ serviceCode: 'zhaomin778', serviceName: 'zhaomin778', isSelfService: 0 })
    expect(person.complete.value).toBe(true)
  })

  it.each([
    [
      { Data: { Name: '钱伟', Enabled: false } },
      '钱伟',
      '该账号对应的施工人员已离职，如有问题请联系后台核实',
    ],
    [{ Data: null, AllMessages: '该工号不存在' }, null, '该工号不存在'],
  ])('can be refused: %j', async (reply, name, hint) => {
    vi.mocked(findAccount).mockResolvedValue(reply)
    const { record, person } = personOf({ privoder: 0 })
    await person.typeAccount('qianwei025')
    expect([record.serviceName, person.hint.value, person.complete.value]).toEqual([name, hint, false])
    person.nameUser()
    expect([record.serviceName, person.hint.value, person.complete.value]).toEqual(['测试员', '', true])
  })

  it('does not land in another team', async () => {
    const { record, person } = personOf({ privoder: 0 })
    vi.mocked(findAccount).mockResolvedValue({ Data: { Name: '钱伟', Enabled: false } })
    void person.typeAccount('qianwei025')
    record.privoder = 1
    await new Promise((resolve) => setTimeout(resolve))
    expect([record.serviceName, person.hint.value]).toEqual([null, ''])
  })

  it('of the client has no name of ours', () => {
    const { record, person } = personOf({ privoder: 1 })
    person.typeName('qn王')
    expect([record.serviceName, person.hint.value]).toEqual([null, '不允许以QN开头，不区分大小写'])
    person.typeName('王QN')
    expect([record.serviceName, person.hint.value, person.complete.value]).toEqual(['王QN', '', true])
  })
})
