export { onMemoryWarning } from './memory.web'
