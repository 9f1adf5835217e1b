import type { Controller } from '../api'

export const common: Controller = (on) => {
  on.post('Common/AppWebRenderLog', { log: 'text' }, () => null)
  on.get('Common/TimeStamp', {}, ({ world }) => ({ data: `TS-${world.name}-${world.log.length}-fetched` }))
}
