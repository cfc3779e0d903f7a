export * from './common'
export * from './taxonomy'
