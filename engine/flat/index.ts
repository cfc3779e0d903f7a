export { paper } from './Camera'
export { FlatView } from './FlatView'
