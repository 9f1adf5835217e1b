import { ecb } from '@noble/ciphers/aes.js'

// The servers use AES-192 in ECB mode with PKCS#7 padding; the key is the same for the whole deployment.
const cipher = () => ecb(new TextEncoder().encode(config.BODY_CIPHER_KEY))

export function encryptByEnAES(text: string): string {
  const bytes = cipher().encrypt(new TextEncoder().encode(text))
  return btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join(''))
}

/** Decrypts. */
export function encryptByDeAES(text: string): string {
  const bytes = Uint8Array.from(atob(text), (character) => character.charCodeAt(0))
  return new TextDecoder().decode(cipher().decrypt(bytes))
}
