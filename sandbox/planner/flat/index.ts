export { FlatView } from './FlatView'
