import { createCipheriv, createDecipheriv } from 'node:crypto'
import { settings } from './settings'

// Doesn't share the app's own cipher: a mistake in shared code would cancel out and go unnoticed.
export function encrypt(text: string): string {
  const cipher = createCipheriv('aes-192-ecb', settings.BODY_CIPHER_KEY, null)
  return cipher.update(text, 'utf8', 'base64') + cipher.final('base64')
}

export function decrypt(text: string): string {
  const cipher = createDecipheriv('aes-192-ecb', settings.BODY_CIPHER_KEY, null)
  return cipher.update(text, 'base64', 'utf8') + cipher.final('utf8')
}
