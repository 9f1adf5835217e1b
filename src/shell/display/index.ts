export * from './codeText'
export * from './texts'
export * from './wireTime'
