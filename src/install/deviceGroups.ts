interface Piece {
  groupCode?: number | string
  materialTypeCode?: string
}

/** A device with what belongs to it: its SIM card, its accessories. */
export interface DeviceGroup<Row> {
  device: Row
  mates: Row[]
}

export const isDevice = ({ materialTypeCode }: Piece) =>
  !!materialTypeCode?.startsWith(config.MATERIALTYPECODE_EQUIPMENTCODE)

/** Puts pieces of one group code together. The first device leads its group; pieces without a device drop out. */
export function deviceGroups<Row extends Piece>(rows: Row[] | null = []): DeviceGroup<Row>[] {
  // An object lists whole numbers first, in ascending order, then the other keys as they came.
  const devices: Record<string, Row> = {}
  const mates: Record<string, Row[]> = {}
  for (const row of rows ?? []) {
    const code = String(row.groupCode)
    if (isDevice(row) && !devices[code]) devices[code] = row
    else (mates[code] ??= []).push(row)
  }
  return Object.entries(devices).map(([code, device]) => ({ device, mates: mates[code] ?? [] }))
}
