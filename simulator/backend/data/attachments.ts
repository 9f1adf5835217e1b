/** An item of an attachment rule: so many files of these kinds. */
export const wanted = (
  name: string,
  remark: string,
  MinNum: number,
  MaxNum: number,
  ResourceType = [{ TypeName: '图片', ExtName: 'jpg,jpeg,png' }],
) => ({
  name,
  remark,
  url: `/phone/files/examples/${name}.jpg`,
  waterMark: false,
  onlyTakePhoto: false,
  resourceNumStr: `${MinNum}-${MaxNum}`,
  resoureJson: JSON.stringify({ ResourceNum: { MinNum, MaxNum }, ResourceType }),
})
