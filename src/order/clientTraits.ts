/** Which clients (by customer id) are treated differently, and how. Screens ask for a trait, never for a client. */
const clients = {
  /** Contacts are called through a privacy number; their own number stays hidden. */
  privacyCall: [config.PAGJCUSTOMERID, config.TBXCUSTOMERID],
  // Additional fields in these clients' orders.
  contractNumber: [config.PAGJCUSTOMERID, config.HTHXCUSTOMERID],
  trailerVin: [config.HTHXCUSTOMERID],
  businessType: [
    config.SHYXCUSTOMERID,
    config.TJRZZLCUSTOMERID,
    config.SJZYRZZLCUSTOMERID,
    config.MAOJIACUSTOMERID,
    config.XGHYCUSTOMERID,
  ],
  plateColour: [config.BJZJCUSTOMERID],
  engineNumber: [config.CCYQCUSTOMERID, config.SHYXCUSTOMERID],
  /** A new order always asks for the business type, not only when the store's configuration wants it. */
  asksBusinessType: [config.SHYXCUSTOMERID],
  /** A new order asks for the engine number. */
  asksEngineNumber: [config.CCYQCUSTOMERID],
  /** A new order needs plate, VIN, owner and his telephone. */
  carFieldsRequired: [config.XMXYYXCUSTOMERID],
  /** The detail of an installation can locate devices of any brand, not only our own. */
  locateAnyBrand: [config.MSCUSTOMERID],
  /** Has its own list of reasons for closing an order. */
  closeReasons: [config.MSCUSTOMERID],
  /** The construction forms can test the position of any brand's device; the request is marked as this client's. */
  ownPositions: [config.DSCCUSTOMERID],
  /** Devices of another party are removed only with the help of the back office. */
  thirdPartyAlert: [config.MSCUSTOMERID, config.MSDCUSTOMERID, config.WDFMSCUSTOMERID],
  /** Wants to know in what kind of area the work was done. */
  areaType: [config.HNCUSTOMERID],
  /** Grades used cars in words. */
  gradesInWords: [config.DZQCXDLCUSTOMERID],
  /** In film orders a VIN must have all 17 characters, without O, Q, I or "*". */
  strictVin: [config.BEIJINGCUSTOMERID],
  /** Wants the VIN that was found on the car, whatever the order says. */
  actualVin: [config.BJZJCUSTOMERID],
  /** Is told when a fitter has opened the install form. */
  arrivalSignal: [config.BEIJINGCUSTOMERID],
  /** Has devices in escrow, which are overhauled by rules of their own. */
  escrow: [config.MSDCUSTOMERID, config.WDFMSCUSTOMERID],
  /** Another brand's device is never replaced with one of ours. */
  hidesOwnBrand: [config.LWCUSTOMERID],
  /** Wants photos also of a device on which nothing was done. */
  photosOfEveryDevice: [config.DSCCUSTOMERID],
  /** Its own system is told of every device and SIM card as soon as they are chosen. */
  equipmentReport: [config.TBXCUSTOMERID],
  /** Its own team need not say where in the car it has fitted a device. */
  noInstallPosition: [config.ANJICUSTOMERID],
  /** The store does the work unless somebody else is named. */
  storeAsPerson: [config.ANJICUSTOMERID],
  /** Wants to know when a car that is mortgaged got its plates. */
  plateDate: [config.NBFHCUSTOMERID],
  /** Its visit record has numbered questions of its own. */
  numberedVisitRecord: [config.SQTYCUSTOMERID, config.SQQSCUSTOMERID],
  /** Its visit record has only a few of the usual questions. */
  shortVisitRecord: [config.SHYXFINCUSTOMERID],
}

export type ClientTrait = keyof typeof clients

export const clientTraits = (customerId?: string | null): Record<ClientTrait, boolean> =>
  Object.fromEntries(
    Object.entries(clients).map(([trait, ids]) => [trait, !!customerId && ids.includes(customerId)]),
  ) as Record<ClientTrait, boolean>
