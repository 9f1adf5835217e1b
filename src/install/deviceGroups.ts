export interface Piece {
  groupCode?: number | string | null
  materialTypeCode?: string | null
}

/** A device with what belongs to it: its SIM card, its accessories. */
export interface DeviceGroup<Row> {
  device: Row
  mates: Row[]
}

export const isDevice = ({ materialTypeCode }: Piece) =>
  !!materialTypeCode?.startsWith(config.MATERIALTYPECODE_EQUIPMENTCODE)

export const isSim = ({ materialTypeCode }: Piece) =>
  !!materialTypeCode?.startsWith(config.MATERIALTYPECODE_SIMEQUIPCODE)

export const simOf = <Row extends Piece>({ mates }: DeviceGroup<Row>) => mates.filter(isSim).pop()

/** The mate that takes the device's card number: its SIM card, or the first one where none is typed as such. */
export const cardOf = <Row extends Piece>(group: DeviceGroup<Row>): Row | undefined =>
  simOf(group) ?? group.mates[0]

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

/** For forms on which every device has its fields: a group's later devices lead groups of their own, without mates. */
export const groupPerDevice = <Row extends Piece>(rows?: Row[] | null): DeviceGroup<Row>[] =>
  deviceGroups(rows).flatMap(({ device, mates }) => [
    { device, mates: mates.filter((mate) => !isDevice(mate)) },
    ...mates.filter(isDevice).map((other) => ({ device: other, mates: [] })),
  ])
