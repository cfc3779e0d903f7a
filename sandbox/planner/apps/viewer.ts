import {
  ACESFilmicToneMapping,
  Box3,
  BoxGeometry,
  DirectionalLight,
  Group,
  Mesh,
  PCFSoftShadowMap,
  PerspectiveCamera,
  PlaneGeometry,
  PMREMGenerator,
  Scene,
  ShadowMaterial,
  Sphere,
  Vector3,
  WebGLRenderer,
  type Object3D,
} from 'three'
import { OrbitControls } from 'three/addons/controls/OrbitControls.js'
import { RoomEnvironment } from 'three/addons/environments/RoomEnvironment.js'
import { GLTFLoader } from 'three/addons/loaders/GLTFLoader.js'

import type { ProductViewerStart } from '../../../app/services/planner/start'
import { build } from '../../furniture/kinds'
import { material } from '../../furniture/materials'
import { Workshop } from '../../furniture/three'
import { ProductCatalog } from '../page/ProductCatalog'
import type { Page } from '../page/apps'
import { shapeValues } from '../page/parameters'
import type { ProductInfo } from '../view'

/** One product that turns under the finger, and slowly by itself until it is touched. */
export async function showProduct(
  { bridge, platform, root }: Page,
  { productDBID, isDarkMode }: ProductViewerStart,
): Promise<void> {
  const updateTheme = (isDark: boolean) => {
    document.documentElement.dataset.theme = isDark ? 'dark' : 'light'
  }
  updateTheme(isDarkMode)
  bridge.serve({ updateTheme })
  const [product] = await new ProductCatalog(platform, () => undefined).load([productDBID])
  if (!product) throw new Error(`No product ${productDBID}`)
  const stage = new Stage(root)
  stage.show(await solidOf(product))
  bridge.lifecycle('loadingCompleted')
}

async function solidOf(product: ProductInfo): Promise<Object3D> {
  const workshop = new Workshop(1024)
  if (product.shape && product.category !== 'material') {
    const { kind, values } = product.shape
    return workshop.group(build({ kind, values: shapeValues(values, () => undefined) }, 'photo'))
  }
  if (product.modelURL) return (await new GLTFLoader().loadAsync(product.modelURL)).scene
  // A covering lies on a board, one metre wide.
  const finish = product.shape?.values.finish
  const look = workshop.material(material(typeof finish === 'string' ? finish : '#dcd6cc'))
  const board = new Mesh(new BoxGeometry(1, 1, 0.03), look)
  board.position.y = 0.5
  board.castShadow = true
  return new Group().add(board)
}

class Stage {
  private readonly renderer = new WebGLRenderer({ antialias: true, alpha: true })
  private readonly scene = new Scene()
  private readonly camera = new PerspectiveCamera(30, 1, 0.01, 100)
  private readonly controls: OrbitControls
  private readonly sun = new DirectionalLight('#fff3e2', 1.5)

  constructor(private readonly root: HTMLElement) {
    this.renderer.toneMapping = ACESFilmicToneMapping
    this.renderer.shadowMap.enabled = true
    this.renderer.shadowMap.type = PCFSoftShadowMap
    const room = new PMREMGenerator(this.renderer)
    this.scene.environment = room.fromScene(new RoomEnvironment(), 0.04).texture
    this.scene.environmentIntensity = 0.55
    const { domElement } = this.renderer
    domElement.className = 'view'
    root.append(domElement)
    this.controls = new OrbitControls(this.camera, domElement)
    Object.assign(this.controls, {
      enableDamping: true,
      enablePan: false,
      autoRotate: true,
      autoRotateSpeed: 1.2,
      maxPolarAngle: Math.PI / 2 - 0.02,
    })
    this.controls.addEventListener('start', () => (this.controls.autoRotate = false))
    new ResizeObserver(() => this.resize()).observe(root)
    this.resize()
    this.renderer.setAnimationLoop(() => {
      this.controls.update()
      this.renderer.render(this.scene, this.camera)
    })
  }

  show(object: Object3D) {
    const box = new Box3().setFromObject(object)
    object.position.sub(new Vector3((box.min.x + box.max.x) / 2, box.min.y, (box.min.z + box.max.z) / 2))
    const { center, radius } = new Box3().setFromObject(object).getBoundingSphere(new Sphere())
    const floor = new Mesh(new PlaneGeometry(radius * 12, radius * 12), new ShadowMaterial({ opacity: 0.22 }))
    floor.rotation.x = -Math.PI / 2
    floor.receiveShadow = true
    this.sun.position.set(radius * 1.6, radius * 4, radius * 2)
    this.sun.castShadow = true
    this.sun.shadow.mapSize.setScalar(2048)
    this.sun.shadow.radius = 6
    Object.assign(this.sun.shadow.camera, {
      left: -radius * 2,
      right: radius * 2,
      top: radius * 2,
      bottom: -radius * 2,
      near: radius * 0.5,
      far: radius * 9,
    })
    this.scene.add(object, floor, this.sun)
    this.controls.target.copy(center)
    this.camera.position.copy(center).add(new Vector3(0.55, 0.42, 1).setLength(radius * 4.3))
    Object.assign(this.controls, { minDistance: radius * 1.6, maxDistance: radius * 8 })
  }

  private resize() {
    const { clientWidth: width, clientHeight: height } = this.root
    if (!width || !height) return
    this.renderer.setPixelRatio(Math.min(2, devicePixelRatio))
    this.renderer.setSize(width, height)
    this.camera.aspect = width / height
    this.camera.updateProjectionMatrix()
  }
}
