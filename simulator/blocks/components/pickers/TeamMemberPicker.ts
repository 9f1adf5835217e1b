import TeamMemberPicker from '@/components/pickers/TeamMemberPicker.vue'
import { block } from '../../block'

export default block(TeamMemberPicker, {
  'of a team': { show: false, team: '10030001' },
  'of an institution': { show: false, team: '1003', kind: 'institution' },
})
