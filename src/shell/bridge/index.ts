import { textOrValue } from '../util/parseJson'
import { getPlatformInfo } from './platform'
import { services, type Service } from './services'

type Bridge = {
  [Name in keyof typeof services]: (typeof services)[Name] extends Service<infer Args, infer Answer>
    ? (...args: Args) => Answer | undefined
    : never
}

type NativeObject = Record<string, ((...args: unknown[]) => unknown) | undefined>
type NativeHost = Record<string, NativeObject | undefined> & {
  webkit?: { messageHandlers?: Record<string, { postMessage(message: unknown): void } | undefined> }
}

/** Structured arguments travel as JSON text on Android. */
const forAndroid = (value: unknown) =>
  typeof value === 'object' && value !== null ? JSON.stringify(value) : value

function forIos(service: Service, args: unknown[]): unknown {
  if (service.iosArgument) return (service.iosArgument as (...args: unknown[]) => unknown)(...args)
  return args.length > 1 ? args : (args[0] ?? null)
}

function call(service: Service, args: unknown[]): unknown {
  // Android finds a method by its number of arguments: trailing `undefined` ones must not be passed.
  while (args.length && args[args.length - 1] === undefined) args.pop()
  const host = window as unknown as NativeHost
  if (getPlatformInfo()) {
    const [object, method] = service.android.split('.') as [string, string]
    const answer = host[object]?.[method]?.(...args.map(forAndroid))
    return (service.json ? textOrValue(answer) : answer) ?? undefined
  }
  if (service.ios) host.webkit?.messageHandlers?.[service.ios]?.postMessage(forIos(service, args))
  return undefined
}

/**
 * The phone's services as functions. They never throw: a service that is missing or fails gives `undefined`, so that a
 * page never stops halfway when the servers have already saved its data.
 */
export const bridge = Object.fromEntries(
  Object.entries(services).map(([name, service]) => [
    name,
    (...args: unknown[]) => {
      try {
        return call(service as Service, args)
      } catch (error) {
        console.warn(`The phone could not carry out ${name}`, error)
        return undefined
      }
    },
  ]),
) as Bridge

export { getPlatformInfo } from './platform'
export { callAndWait, pageFunction, timesAsked } from './pageFunction'
export { UPLOAD_OPTIONS } from './services'
export type { FileRequest, LocationRecord, Menu } from './services'
