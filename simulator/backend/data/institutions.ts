export const institutions = [
  { name: '杭州服务中心', code: '10670001', teamCode: '10670001' },
  { name: '绍兴服务中心', code: '10670002', teamCode: 'TM-SX' },
  { name: '宁波北仑港区服务站', code: '10670003', teamCode: 'TM-NB' },
]
