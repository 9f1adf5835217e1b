export * from './codeText'
export * from './wireTime'
