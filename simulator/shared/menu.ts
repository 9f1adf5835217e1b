/** The widgets of a menu entry that the user may use. */
export const granted = (...ids: (number | string)[]) => ids.map((Id) => ({ Id, Authorised: true }))
