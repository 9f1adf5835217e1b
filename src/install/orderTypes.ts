/** The order types of this line, by their codes. */
export const install = config.ORDERTYPECODE_INSTALL
export const overhaul = config.ORDERTYPECODE_OVERHAUL
export const removal = config.ORDERTYPECODE_DISMANTLE
export const moving = config.ORDERTYPECODE_REPLACEMENT
export const film = config.ORDERTYPECODE_FILM
export const inspection = config.ORDERTYPECODE_DETECT

/** The order types that partners work on. */
export const multiple = config.ORDERTYPECODE_MULTIPLE
export const partnerInstall = config.ORDERTYPECODE_NONSELFINSTALL
export const partnerOverhaul = config.ORDERTYPECODE_NONSELFOVERHAUL
export const partnerRemoval = config.ORDERTYPECODE_NONSELFDISMANTLE
export const partnerMoving = config.ORDERTYPECODE_NONSELFREPLACEMENT
export const partnerTypes = [multiple, partnerInstall, partnerOverhaul, partnerRemoval, partnerMoving]
