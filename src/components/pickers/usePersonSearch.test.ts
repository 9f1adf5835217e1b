import { beforeEach, describe, expect, it, vi } from 'vitest'
import * as api from '@/api/people'
import { ApiFailure } from '@/shell/http'
import { toast } from '@/shell/notice'
import { usePersonSearch } from './usePersonSearch'

vi.mock('@/shell/notice', () => ({ toast: vi.fn() }))
vi.mock('@/api/people')

const wang = { id: '1', name: '王五', loginName: 'wangwu' }
const zhao = { id: '2', name: '赵六', loginName: 'zhaoliu' }
const nameless = { id: '3', name: null, loginName: null } as unknown as api.Person
const settled = () => new Promise((resolve) => setTimeout(resolve))

describe('usePersonSearch', () => {
  beforeEach(() => {
    vi.mocked(api.findPersons).mockResolvedValue([wang, zhao])
    vi.mocked(api.getFrequentPersons).mockResolvedValue([zhao])
  })

  it('begins with the frequent choices; after a search everybody is there', async () => {
    const search = usePersonSearch(
      () => ({}),
      () => true,
    )
    search.open()
    await settled()
    expect([search.rows.value, search.showsFrequent.value]).toEqual([[zhao], true])
    search.type('wang')
    await settled()
    expect([search.rows.value, search.showsFrequent.value]).toEqual([[wang], false])
    search.type('')
    await settled()
    expect([search.rows.value, search.showsFrequent.value]).toEqual([[wang, zhao], false])
  })

  it.each<[string, () => unknown]>([
    ['are none', () => vi.mocked(api.getFrequentPersons).mockResolvedValue([])],
    ['cannot be had', () => vi.mocked(api.getFrequentPersons).mockRejectedValue(new ApiFailure(''))],
  ])('shows everybody when frequent choices %s', async (_, happens) => {
    happens()
    const search = usePersonSearch(
      () => ({}),
      () => true,
    )
    search.open()
    await settled()
    expect([search.rows.value, search.showsFrequent.value]).toEqual([[wang, zhao], false])
  })

  it('asks again after a failure', async () => {
    vi.mocked(api.findPersons).mockRejectedValueOnce(new ApiFailure(''))
    const search = usePersonSearch(
      () => ({}),
      () => false,
    )
    search.open()
    await settled()
    expect([search.rows.value, search.broken.value]).toEqual([[], true])
    search.type('王')
    await settled()
    expect([search.rows.value, search.broken.value]).toEqual([[wang], false])
  })

  it('finds people typed for before the list had come, and says when there is nobody', async () => {
    vi.mocked(api.findPersons).mockResolvedValue([nameless, wang, zhao])
    const search = usePersonSearch(
      () => ({}),
      () => false,
    )
    search.open()
    search.type('王')
    await settled()
    expect(search.rows.value).toEqual([wang])
    vi.mocked(api.findPersons).mockResolvedValue([])
    search.open()
    await settled()
    expect(toast).toHaveBeenLastCalledWith('抱歉,你查询的信息不存在')
  })
})
