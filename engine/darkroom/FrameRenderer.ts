import { seesSun, type BakedScene } from '../lightmaps/Irradiance'
import { LightmapSampler } from '../lightmaps/LightmapSampler'
import type { Negative } from '../rays/Negative'
import { Surface } from '../rays/Surface'
import { draw, pair, start, steady } from '../rays/chance'
import { raysIn } from '../rays/rays'
import type { Triple, CameraView } from '../rays/view'

/**
 * The light that a blurred reflection shows, as a share of the light in the room: about as much as a room reflects on
 * average.
 */
const around = 0.4
/** Rougher surfaces reflect no picture. */
const mirrorsBelow = 0.25

/**
 * Draws a frame of a film. The light is known, so a pixel needs only the surface that it shows, the sun, and what a mirror
 * shows. All pixels take their rays in the same way: what differs from frame to frame is what the camera sees, and nothing
 * flickers.
 */
export class FrameRenderer {
  private readonly rays: ReturnType<typeof raysIn>
  private readonly surface: Surface
  private readonly kept: LightmapSampler
  private readonly sun: Triple
  private red = 0
  private green = 0
  private blue = 0
  private isMirrored = false
  /** How much of the surroundings' light is seen on this way, see `CameraView`. */
  private outside = 1

  constructor(
    private readonly place: BakedScene,
    light: Float32Array,
  ) {
    this.rays = raysIn(place.scene)
    this.surface = new Surface(place.scene)
    this.kept = new LightmapSampler(place.luxels, light)
    const length = Math.hypot(...place.lighting.sunAt)
    this.sun = place.lighting.sunAt.map(v => v / length) as Triple
  }

  row(view: CameraView, y: number, { light, cover }: Negative) {
    const { width, height, samples, eye, ahead, edges, isCutOut } = view
    if (!edges) throw new Error('Films look ahead')
    this.outside = view.outside
    const { right, up } = edges
    const pixelAngle = (2 * Math.hypot(...right)) / width
    for (let x = 0; x < width; x++) {
      this.red = this.green = this.blue = 0
      let covered = 0
      for (let sample = 0; sample < samples; sample++) {
        start(0, 0, sample, samples)
        draw()
        const a = ((x + tent(pair[0])) / width) * 2 - 1
        const b = 1 - ((y + tent(pair[1])) / height) * 2
        const dx = ahead[0] + right[0] * a + up[0] * b
        const dy = ahead[1] + right[1] * a + up[1] * b
        const dz = ahead[2] + right[2] * a + up[2] * b
        const length = Math.sqrt(dx * dx + dy * dy + dz * dz)
        const [r, g, blue] = [this.red, this.green, this.blue]
        if (
          this.follow(eye[0], eye[1], eye[2], dx / length, dy / length, dz / length, 1, 1, 1, 0, pixelAngle, isCutOut)
        )
          covered++
        this.temper(r, g, blue)
      }
      const pixel = y * width + x
      light[pixel * 3] = this.red / samples
      light[pixel * 3 + 1] = this.green / samples
      light[pixel * 3 + 2] = this.blue / samples
      cover[pixel] = Math.round((covered / samples) * 255)
    }
  }

  /** Limits very bright points, so that no single glint stands out. */
  private temper(r: number, g: number, b: number) {
    const more = this.red + this.green + this.blue - r - g - b
    if (more <= 6) return
    const share = 6 / more
    this.red = r + (this.red - r) * share
    this.green = g + (this.green - g) * share
    this.blue = b + (this.blue - b) * share
  }

  /** Adds what a ray brings. `way` is how far it has come, `angle` how much it widens. False: it met nothing. */
  private follow(
    x: number,
    y: number,
    z: number,
    dx: number,
    dy: number,
    dz: number,
    r: number,
    g: number,
    b: number,
    way: number,
    angle: number,
    isCutOut: boolean,
  ): boolean {
    const { surface, rays, place } = this
    const { scene, lighting } = place
    let hasMet = false
    for (let step = 0; step < 8; step++) {
      const t = rays.first(x, y, z, dx, dy, dz)
      const look = t < 0 ? undefined : scene.materials[scene.looks[t]]
      const far = rays.met[0]
      const u = rays.met[1]
      const v = rays.met[2]
      if (!look || look.isBackdrop) {
        if (isCutOut) return hasMet
        surface.spread = 0
        if (look) surface.readPicture(t, u, v)
        const { outside } = this
        this.red += (look ? surface.red * lighting.surroundings[0] * outside : lighting.sky[0]) * r
        this.green += (look ? surface.green * lighting.surroundings[1] * outside : lighting.sky[1]) * g
        this.blue += (look ? surface.blue * lighting.surroundings[2] * outside : lighting.sky[2]) * b
        return hasMet
      }
      way += far
      x += dx * far
      y += dy * far
      z += dz * far
      surface.spread = way * angle
      if (surface.read(t, u, v, dx, dy, dz, true)) {
        hasMet = true
        const share = look.opacity
        this.shine(t, u, v, x, y, z, dx, dy, dz, r * share, g * share, b * share, way, angle)
        if (share === 1) return true
        r *= 1 - share
        g *= 1 - share
        b *= 1 - share
      }
      x += dx * 1e-4
      y += dy * 1e-4
      z += dz * 1e-4
    }
    return hasMet
  }

  /** Adds the light that a surface emits and reflects. */
  private shine(
    t: number,
    u: number,
    v: number,
    x: number,
    y: number,
    z: number,
    dx: number,
    dy: number,
    dz: number,
    r: number,
    g: number,
    b: number,
    way: number,
    angle: number,
  ) {
    const { surface, kept } = this
    const { look, smoothX, smoothY, smoothZ, x: nx, y: ny, z: nz } = surface
    kept.read(t, u, v, x, y, z)
    const sun = this.sunlight(x, y, z)
    const color = this.place.lighting.sun
    // Relief shows by how much a place turns up or down: most light comes from above.
    const relief = 1 + 0.5 * (ny - smoothY)
    const lr = kept.red * relief + color[0] * sun
    const lg = kept.green * relief + color[1] * sun
    const lb = kept.blue * relief + color[2] * sun

    const { metalness, sheen } = look
    const rough = Math.max(look.roughness, 0.03)
    const facing = Math.max(0.02, -(nx * dx + ny * dy + nz * dz))
    const least = sheen > 0 ? 0.012 : 0.04
    const edge = (1 - facing) ** 5 * (1 - rough * 0.8) * (sheen > 0 ? 0.3 : 1)
    const rim = sheen * 0.12 * (1 - facing) ** 4
    const matt = 1 - metalness
    const mr = towardsWhite(least + (surface.red - least) * metalness, edge)
    const mg = towardsWhite(least + (surface.green - least) * metalness, edge)
    const mb = towardsWhite(least + (surface.blue - least) * metalness, edge)
    const isMirror = !this.isMirrored && rough < mirrorsBelow
    const blurred = isMirror ? 0 : around
    this.red += (((surface.red * matt + rim) * (1 - mr * matt) + mr * blurred) * lr + look.light[0]) * r
    this.green += (((surface.green * matt + rim) * (1 - mg * matt) + mg * blurred) * lg + look.light[1]) * g
    this.blue += (((surface.blue * matt + rim) * (1 - mb * matt) + mb * blurred) * lb + look.light[2]) * b
    if (!isMirror || mr * r <= 0.004) return

    // Chooses a direction around that of a mirror; how far around depends on the roughness.
    draw()
    const turn = 2 * Math.PI * pair[1]
    const off = Math.min(1, rough * rough * Math.sqrt(pair[0] / (1.0001 - pair[0])))
    const hx = nx + Math.cos(turn) * off
    const hy = ny + Math.sin(turn) * off
    const hz = nz + Math.cos(turn + 2) * off
    const twice = (2 * (dx * hx + dy * hy + dz * hz)) / (hx * hx + hy * hy + hz * hz)
    const qx = dx - hx * twice
    const qy = dy - hy * twice
    const qz = dz - hz * twice
    if (qx * smoothX + qy * smoothY + qz * smoothZ <= 0) return
    const px = x + surface.liftX + smoothX * 3e-4
    const py = y + surface.liftY + smoothY * 3e-4
    const pz = z + surface.liftZ + smoothZ * 3e-4
    const { outside } = this
    if (metalness < 0.9) this.outside = 1
    this.isMirrored = true
    this.follow(px, py, pz, qx, qy, qz, mr * r, mg * g, mb * b, way, angle, false)
    this.isMirrored = false
    this.outside = outside
  }

  /** The share of the sun's light that the surface sends on. It shines through curtains from behind. */
  private sunlight(x: number, y: number, z: number): number {
    const { place, surface, rays, sun } = this
    if (!place.lighting.sun[0]) return 0
    const { thin } = surface.look
    const { smoothX, smoothY, smoothZ } = surface
    const towards = sun[0] * surface.x + sun[1] * surface.y + sun[2] * surface.z
    const isFront = sun[0] * smoothX + sun[1] * smoothY + sun[2] * smoothZ > 0
    if (isFront ? towards <= 0 : !thin || towards >= 0) return 0
    const off = isFront ? 3e-4 : -3e-4
    const back = isFront ? 0 : 1
    const px = x + surface.liftX + surface.acrossX * back + smoothX * off
    const py = y + surface.liftY + surface.acrossY * back + smoothY * off
    const pz = z + surface.liftZ + surface.acrossZ * back + smoothZ * off
    if (!seesSun(place, sun, px, py, pz)) return 0
    // Each sample looks at two other points of the sun, all on one spiral: shadows of leaves have soft edges.
    const first = steady(0)
    let open = 0
    for (const part of [first, (first + 1 / 16) % 1]) {
      const turn = part * sunSpiral
      const width = sunWidth * Math.sqrt(part)
      const [a, b] = [width * Math.cos(turn), width * Math.sin(turn)]
      open += rays.open(px, py, pz, sun[0] + a, sun[1] + b * 0.5, sun[2] - b, 1e4) / 2
    }
    return (Math.abs(towards) / Math.PI) * (isFront ? 1 - thin : thin) * open
  }
}

const sunWidth = 0.0105
/** The spiral's turn from the sun's middle to its edge: with it, the 16 points of a pixel lie evenly. */
const sunSpiral = 16 * 2.4
const towardsWhite = (value: number, share: number) => value + (1 - value) * share
/** A little wider than the pixel: edges are smooth. */
const tent = (u: number) => 0.5 + (u < 0.5 ? Math.sqrt(2 * u) - 1 : 1 - Math.sqrt(2 - 2 * u)) * 0.8
