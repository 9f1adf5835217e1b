/** A stored file; kept with an order it also says what it shows and which stage produced it. */
export interface ResourceRecord {
  id?: string
  resourceId?: string
  workOrderId?: string
  goodsDetailId?: string
  filename?: string
  url?: string
  /** The file name's extension, without a dot. */
  fileType?: string
  fileLength?: number
  /** The name of the slot that it fills. */
  resourceName?: string
  /** The same name, as an attachment rule gives it. */
  accessoryName?: string
  remindContent?: string
  remark?: string
  resourceType?: number
  /** The stage that produced it; 1 marks the reference pictures of a goods row. */
  sourceType?: number
  /** Seconds. */
  duration?: number
}
