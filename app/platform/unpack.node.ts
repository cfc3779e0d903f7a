export { unpack } from './unpack.web'
