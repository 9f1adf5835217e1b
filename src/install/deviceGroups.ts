export interface Piece {
  groupCode?: number | string | null
  materialTypeCode?: string | null
}

/** A device and the pieces that belong to it, its mates: the SIM card and accessories. */
export interface DeviceGroup<Row> {
  device: Row
  mates: Row[]
}

export const isDevice = ({ materialTypeCode }: Piece) =>
  !!materialTypeCode?.startsWith(config.MATERIALTYPECODE_EQUIPMENTCODE)

export const isSim = ({ materialTypeCode }: Piece) =>
  !!materialTypeCode?.startsWith(config.MATERIALTYPECODE_SIMEQUIPCODE)

export const simOf = <Row extends Piece>({ mates }: DeviceGroup<Row>) => mates.filter(isSim).pop()

/** The piece on which the number of the device's SIM card is entered: the SIM card, or else the first mate. */
export const cardOf = <Row extends Piece>(group: DeviceGroup<Row>): Row | undefined =>
  simOf(group) ?? group.mates[0]

/**
 * Groups pieces by their group code. A group consists of its first device and, as the mates, all other pieces; groups
 * without a device are left out.
 */
export function deviceGroups<Row extends Piece>(rows: Row[] | null = []): DeviceGroup<Row>[] {
  // The keys decide the order of the groups: an object lists whole numbers first, ascending, then all others as added.
  const devices: Record<string, Row> = {}
  const mates: Record<string, Row[]> = {}
  for (const row of rows ?? []) {
    const code = String(row.groupCode)
    if (isDevice(row) && !devices[code]) devices[code] = row
    else (mates[code] ??= []).push(row)
  }
  return Object.entries(devices).map(([code, device]) => ({ device, mates: mates[code] ?? [] }))
}

/** The same for forms that show every device: further devices of a group get groups of their own, without mates. */
export const groupPerDevice = <Row extends Piece>(rows?: Row[] | null): DeviceGroup<Row>[] =>
  deviceGroups(rows).flatMap(({ device, mates }) => [
    { device, mates: mates.filter((mate) => !isDevice(mate)) },
    ...mates.filter(isDevice).map((other) => ({ device: other, mates: [] })),
  ])
