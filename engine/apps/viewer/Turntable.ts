import { Color, type Object3D, PerspectiveCamera, Scene, Vector3, WebGLRenderer } from 'three'
import { OrbitControls } from 'three/addons/controls/OrbitControls.js'

import type { LitThing } from './litThing'
import { meshesOf, shadowName } from './meshesOf'
import type { Standing } from '../../furniture/types'

/** Shows one thing, as its portrait does at first, and turns it under the finger. */
export class Turntable {
  private readonly renderer = new WebGLRenderer({ antialias: true, alpha: true })
  private readonly scene = new Scene()
  private readonly camera = new PerspectiveCamera(24, 1, 0.01, 200)
  private readonly controls: OrbitControls
  private shown?: Object3D
  private isOutdated = true
  private portrait: Portrait = { eye: new Vector3(0, 1, 3), target: new Vector3(), fov: 24 }
  /** When the first turn began. */
  private began: number | undefined
  private turned = 0

  constructor(private readonly root: HTMLElement) {
    const { domElement } = this.renderer
    domElement.className = 'view'
    root.append(domElement)
    this.controls = new OrbitControls(this.camera, domElement)
    Object.assign(this.controls, { enableDamping: true, enablePan: false })
    this.controls.addEventListener('start', () => (this.began = undefined))
    new ResizeObserver(() => this.resize()).observe(root)
    this.resize()
  }

  setTheme(isDark: boolean) {
    document.documentElement.dataset.theme = isDark ? 'dark' : 'light'
    // Dark things must stand out from a dark ground, too.
    this.renderer.setClearColor(isDark ? '#4b4d55' : white)
    this.isOutdated = true
  }

  /** A better lit copy of the same thing keeps the angle to which it was turned. */
  show(thing: LitThing, isSame = !!this.shown) {
    const isFirst = !this.shown
    if (this.shown) this.scene.remove(this.shown)
    this.shown = meshesOf(thing)
    this.scene.add(this.shown)
    this.isOutdated = true
    if (!isSame) this.lookAt(thing)
    if (isFirst) this.begin()
  }

  /** The square in the middle of the view, as a JPEG file's address. */
  picture(side: number): string {
    return this.take(side, this.camera)
  }

  /**
   * A picture without a ground, from where one sees most of the thing: white things could not be told from a white
   * ground.
   */
  portraitPicture(side: number): string {
    const { eye, target } = this.portrait
    const camera = this.camera.clone()
    camera.position.copy(eye)
    camera.lookAt(target)
    const ground = this.renderer.getClearColor(new Color()).clone()
    this.renderer.setClearColor(white, 0)
    // The shadow's grey would pass for a colour of the thing.
    const shadow = this.shown?.getObjectByName(shadowName)
    if (shadow) shadow.visible = false
    const picture = this.take(side, camera, 'image/png')
    if (shadow) shadow.visible = true
    this.renderer.setClearColor(ground)
    return picture
  }

  private take(side: number, from: PerspectiveCamera, format = 'image/jpeg'): string {
    const camera = from.clone()
    Object.assign(camera, { fov: this.portrait.fov, aspect: 1 })
    camera.updateProjectionMatrix()
    this.renderer.setPixelRatio(1)
    this.renderer.setSize(side, side, false)
    this.renderer.render(this.scene, camera)
    const picture = this.renderer.domElement.toDataURL(format, 0.92)
    this.resize()
    // Taking a picture resized the canvas, which empties it: it is drawn again before the browser shows it.
    this.renderer.render(this.scene, this.camera)
    return picture
  }

  private lookAt({ sitting: { low, high, view }, place }: LitThing) {
    const eye = new Vector3(...view.eye)
    const ahead = new Vector3(...view.at).sub(eye).normalize()
    const middle = new Vector3(...low).add(new Vector3(...high)).multiplyScalar(0.5)
    // The picture stays as it is framed; the thing turns about the point of its axis that is nearest to the middle.
    const away = middle.sub(eye).dot(ahead)
    const target = eye.clone().addScaledVector(ahead, away)
    this.portrait = { eye, target, fov: view.fov }
    this.resize()
    this.camera.position.copy(eye)
    this.controls.target.copy(target)
    Object.assign(this.controls, { minDistance: away * 0.35, maxDistance: away * 1.7, ...reachable[place] })
    this.controls.update()
  }

  private begin() {
    if (!matchMedia('(prefers-reduced-motion: reduce)').matches) this.began = performance.now()
    this.tick(performance.now())
  }

  private readonly tick = (now: number) => {
    requestAnimationFrame(this.tick)
    this.turnIn(now)
    if (!this.controls.update() && !this.isOutdated) return
    this.isOutdated = false
    this.renderer.render(this.scene, this.camera)
  }

  /** The thing comes to rest as in its portrait: that tells that it can be turned. */
  private turnIn(now: number) {
    if (this.began === undefined) return
    const share = Math.min(1, (now - this.began) / FIRST_TURN_MS)
    const left = FIRST_TURN * (1 - share) ** 3
    const { target } = this.controls
    this.camera.position
      .sub(target)
      .applyAxisAngle(up, left - this.turned)
      .add(target)
    this.turned = left
    this.isOutdated = true
    if (share === 1) this.began = undefined
  }

  private resize() {
    const { clientWidth: width, clientHeight: height } = this.root
    if (!width || !height) return
    this.renderer.setPixelRatio(Math.min(2, devicePixelRatio))
    this.renderer.setSize(width, height)
    const aspect = width / height
    // On an upright screen the whole width of the portrait is seen.
    const slope = Math.tan((this.portrait.fov * Math.PI) / 360) / Math.min(1, aspect)
    Object.assign(this.camera, { aspect, fov: (Math.atan(slope) * 360) / Math.PI })
    this.camera.updateProjectionMatrix()
    this.isOutdated = true
  }
}

interface Portrait {
  eye: Vector3
  target: Vector3
  fov: number
}

const white = '#ffffff'
const up = new Vector3(0, 1, 0)
const FIRST_TURN = -0.7
const FIRST_TURN_MS = 1400

/**
 * The camera stays above the floor and in front of the wall. Angles from straight above, and from straight in front.
 */
const aboveFloor = { maxPolarAngle: Math.PI / 2 - 0.02 }
const reachable: Record<Standing, object> = {
  floor: aboveFloor,
  top: aboveFloor,
  opening: { minPolarAngle: 0.8, maxPolarAngle: Math.PI / 2 },
  wall: { minPolarAngle: 0.6, maxPolarAngle: 2.4, minAzimuthAngle: -1.3, maxAzimuthAngle: 1.3 },
  ceiling: { minPolarAngle: 0.8, maxPolarAngle: 2.6 },
}
