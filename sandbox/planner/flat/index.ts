export { FlatView, paper } from './FlatView'
