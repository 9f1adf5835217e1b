/** What is checked on every used car; the servers number these from 1. */
export const checkNames = [
  '车身检测',
  '漆面检测',
  '事故检测',
  '泡水/火烧检测',
  '内部检测',
  '发动机/底盘检测',
  '车况综述',
]
