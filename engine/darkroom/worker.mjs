// What runs TypeScript in the process doesn't reach its threads.
import { register } from 'tsx/esm/api'

register()
await import('./worker.ts')
