export { createScene } from './SceneView'
