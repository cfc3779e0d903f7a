export { createScene, type Scene } from './SceneView'
