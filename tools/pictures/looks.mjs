/*
 * Registers tsx first, because Node could otherwise not load the TypeScript behind `looks.ts`.
 */
import { register } from 'tsx/esm/api'

register()
await import('./looks.ts')
