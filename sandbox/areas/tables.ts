/** The records that areas share, by name; what only one area needs it keeps to itself. */
export * from './counter/tables.ts'
export * from './customers/tables.ts'
export * from './goods/tables.ts'
export * from './health/tables.ts'
export * from './marketing/tables.ts'
export * from './orders/tables.ts'
export * from './shared/tables.ts'
export * from './shop/tables.ts'
