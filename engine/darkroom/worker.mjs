// Threads don't inherit the loader that runs TypeScript in the main process.
import { register } from 'tsx/esm/api'

register()
await import('./worker.ts')
