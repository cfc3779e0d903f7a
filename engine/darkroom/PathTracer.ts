import { Lights, skyShare } from '../rays/Lights'
import type { Negative } from '../rays/Negative'
import { Surface } from '../rays/Surface'
import { draw, pair, start, steady } from '../rays/chance'
import type { Packed } from '../rays/packed'
import { raysIn } from '../rays/rays'
import { isRoofed } from '../rays/roof'
import type { CameraView } from '../rays/view'

const diffuseBounces = 4
const mirrorBounces = 3
/** Light weaker than this is followed by chance only. */
const faint = 0.05

const brightness = (r: number, g: number, b: number) => 0.2126 * r + 0.7152 * g + 0.0722 * b

/**
 * A path tracer: follows light back from the camera, from surface to surface, to where it comes from. All that a ray carries stands in
 * fields: it is the same for millions of rays, and none of them makes anything new.
 */
export class PathTracer {
  private readonly rays: ReturnType<typeof raysIn>
  private readonly lights: Lights
  private readonly surface: Surface

  /** Start and direction of the ray. */
  private x = 0
  private y = 0
  private z = 0
  private dx = 0
  private dy = 0
  private dz = 0
  /** How much of the light that is found from here on reaches the camera. */
  private red = 1
  private green = 1
  private blue = 1
  private diffuse = 0
  private mirrored = 0
  /** How likely the last surface scattered the ray this way; 0 after a mirror. */
  private chance = 0

  /** Sums over the samples of one pixel: light, colour, direction, cover. */
  private readonly sum = new Float64Array(10)
  private isDescribed = false
  /** The item that the last ray from the camera met first. */
  private owner = 0

  constructor(
    private readonly scene: Packed,
    private readonly view: CameraView,
    private readonly negative: Negative,
  ) {
    this.rays = raysIn(scene)
    this.lights = new Lights(view)
    this.surface = new Surface(scene)
  }

  row(y: number) {
    const { sum, negative, view } = this
    const { width, samples } = view
    for (let x = 0; x < width; x++) {
      sum.fill(0)
      for (let sample = 0; sample < samples; sample++) {
        start(x, y, sample, samples)
        this.leave(x, y)
        this.follow()
      }
      const pixel = y * width + x
      negative.owners[pixel] = this.owner
      for (let k = 0; k < 3; k++) {
        negative.light[pixel * 3 + k] = sum[k] / samples
        negative.color[pixel * 3 + k] = Math.round((sum[k + 3] / samples) * 255)
        negative.way[pixel * 3 + k] = Math.round((sum[k + 6] / samples) * 127)
      }
      negative.cover[pixel] = Math.round((sum[9] / samples) * 255)
    }
  }

  /**
   * Leaves the camera through any place in the pixel. Beyond its edges, a single ray that finds the sky would leave a dot
   * on the window's dark frame.
   */
  private leave(px: number, py: number) {
    const { width, height, eye, ahead, edges, aside = 0 } = this.view
    draw()
    const across = ((px + pair[0]) / width) * 2 - 1
    const up = 1 - ((py + pair[1]) / height) * 2
    this.x = eye[0]
    this.y = eye[1]
    this.z = eye[2]
    if (edges) {
      this.aim(
        ahead[0] + edges.right[0] * across + edges.up[0] * up,
        ahead[1] + edges.right[1] * across + edges.up[1] * up,
        ahead[2] + edges.right[2] * across + edges.up[2] * up,
      )
    } else {
      const turn = Math.atan2(ahead[2], ahead[0]) + across * Math.PI
      const rise = (up * Math.PI) / 2
      const c = Math.cos(turn)
      const s = Math.sin(turn)
      this.aim(c * Math.cos(rise), Math.sin(rise), s * Math.cos(rise))
      this.x -= s * aside
      this.z += c * aside
    }
    this.red = this.green = this.blue = 1
    this.diffuse = this.mirrored = this.chance = 0
    this.isDescribed = false
    this.owner = 0
  }

  private follow() {
    const { scene, rays, surface } = this
    const { met } = rays
    for (let step = 0; step < 14; step++) {
      const t = rays.first(this.x, this.y, this.z, this.dx, this.dy, this.dz)
      const far = met[0]
      const u = met[1]
      const v = met[2]
      const look = t < 0 ? undefined : scene.materials[scene.looks[t]]
      if (!look || look.isBackdrop) return this.leaveHouse(t, u, v)

      draw()
      const chosen = this.diffuse || this.mirrored ? pair[0] : steady(step)
      const lobe = pair[1]
      const isThrough = look.opacity < 1 && chosen > look.opacity
      if (isThrough || !surface.read(t, u, v, this.dx, this.dy, this.dz, !this.diffuse)) {
        this.goOn(far + 1e-4)
        continue
      }
      if (!this.diffuse && !this.mirrored) {
        this.owner = scene.owners[t]
        this.sum[9]++
      }
      if (!this.reflect(far, lobe, chosen)) return
    }
  }

  /** Light of the sky and of what lies around the house. */
  private leaveHouse(t: number, u: number, v: number) {
    const { view, surface, lights } = this
    const { sky, surroundings } = view.lighting
    let r = sky[0]
    let g = sky[1]
    let b = sky[2]
    if (this.chance) {
      // The sky in the windows was looked for already: both ways count in part. Below the horizon lies the ground.
      const found = view.panes.length ? lights.chanceOf(this.x, this.y, this.z, this.dx, this.dy, this.dz) : 0
      const share = (skyShare(this.dy) * this.chance) / (this.chance + found)
      r *= share
      g *= share
      b *= share
    } else if (t >= 0) {
      surface.readPicture(t, u, v)
      const share = this.isDescribed ? 1 : view.outside
      r = surface.red * surroundings[0] * share
      g = surface.green * surroundings[1] * share
      b = surface.blue * surroundings[2] * share
    }
    if (view.isCutOut && !this.diffuse && !this.mirrored) r = g = b = 0
    r *= this.red
    g *= this.green
    b *= this.blue
    this.add(r, g, b, 1)
    if (!this.isDescribed) this.describe(r, g, b, 0, 0, 0)
  }

  /**
   * Adds the light that a surface emits and reflects, and sends the ray on from there. Returns false when the ray ends.
   */
  private reflect(far: number, lobe: number, chosen: number): boolean {
    const { surface, lights, diffuse } = this
    const { look, x: nx, y: ny, z: nz } = surface
    if (look.light[0]) this.add(look.light[0] * this.red, look.light[1] * this.green, look.light[2] * this.blue, 1)

    // How much is thrown back as a mirror does. Light that was scattered before isn't followed that closely.
    const facing = Math.max(0.02, -(nx * this.dx + ny * this.dy + nz * this.dz))
    const { metalness, sheen, thin } = look
    const rough = Math.max(look.roughness, 0.03)
    let mr = 0
    let mg = 0
    let mb = 0
    if (!diffuse) {
      const least = sheen > 0 ? 0.012 : 0.04
      const edge = (1 - facing) ** 5 * (1 - rough * 0.8) * (sheen > 0 ? 0.3 : 1)
      mr = towardsWhite(least + (surface.red - least) * metalness, edge)
      mg = towardsWhite(least + (surface.green - least) * metalness, edge)
      mb = towardsWhite(least + (surface.blue - least) * metalness, edge)
    }
    const matt = diffuse ? 1 : 1 - metalness
    const rim = sheen * 0.12 * (1 - facing) ** 4
    const sr = (surface.red * matt + rim) * (1 - mr * (1 - metalness))
    const sg = (surface.green * matt + rim) * (1 - mg * (1 - metalness))
    const sb = (surface.blue * matt + rim) * (1 - mb * (1 - metalness))

    // In a mirror, the denoiser keeps the edges of what is seen there.
    if (!this.isDescribed && !(metalness > 0.9 && rough < 0.12 && this.mirrored < 2))
      this.describe(this.red * (sr + mr), this.green * (sg + mg), this.blue * (sb + mb), nx, ny, nz)

    const off = 1e-4 + far * 1e-5
    const x = this.x + this.dx * far + surface.liftX + surface.smoothX * off
    const y = this.y + this.dy * far + surface.liftY + surface.smoothY * off
    const z = this.z + this.dz * far + surface.liftZ + surface.smoothZ * off
    const mirror = brightness(mr, mg, mb)
    const mirrorChance =
      diffuse || this.mirrored >= mirrorBounces ? 0 : mirror / (mirror + brightness(sr, sg, sb) + 1e-9)

    lights.weigh(x, y, z)
    this.light(x, y, z, off, facing, rough, mirrorChance, sr, sg, sb, mr, mg, mb)

    draw()
    // The little that a mirror scatters would only make grain.
    const alpha = look.roughness > 0.03 ? rough * rough : 0
    if (lobe < mirrorChance) return this.mirror(x, y, z, facing, alpha, mirrorChance, mr, mg, mb)
    if (brightness(sr, sg, sb) <= 1e-4 || ++this.diffuse > diffuseBounces) return false
    const isBehind = thin > 0 && chosen / Math.max(look.opacity, 1e-6) < thin
    return this.scatter(x, y, z, isBehind ? -1 : 1, off, thin, mirrorChance, sr, sg, sb)
  }

  /** Light that comes here straight from the sun, a window or a lamp. After the first bounce one of them is enough. */
  private light(
    x: number,
    y: number,
    z: number,
    off: number,
    facing: number,
    rough: number,
    mirrorChance: number,
    sr: number,
    sg: number,
    sb: number,
    mr: number,
    mg: number,
    mb: number,
  ) {
    const { lights, diffuse, view } = this
    const { hasSun, fromPanes, fromLamps } = lights
    const count = (hasSun ? 1 : 0) + (fromPanes ? 1 : 0) + (fromLamps ? 1 : 0)
    if (!count) return
    draw()
    const isOne = diffuse > 1
    let one = isOne ? Math.floor(pair[0] * count) : 0
    const times = isOne ? count : 1
    if (hasSun && (!isOne || one-- === 0)) {
      lights.chooseSun()
      // Under a roof the sun comes through windows only.
      if (!view.panes.length || !isRoofed(this.scene.roof, x, y, z) || lights.isSunInPane(x, y, z))
        this.receive(x, y, z, off, facing, rough, mirrorChance, times, sr, sg, sb, mr, mg, mb)
    }
    if (fromPanes && (!isOne || one-- === 0) && lights.choosePane(x, y, z))
      this.receive(x, y, z, off, facing, rough, mirrorChance, times, sr, sg, sb, mr, mg, mb)
    if (fromLamps && (!isOne || one-- === 0)) {
      lights.chooseLamp(x, y, z)
      this.receive(x, y, z, off, facing, rough, mirrorChance, times, sr, sg, sb, mr, mg, mb)
    }
  }

  /** Adds the light from the chosen source that the surface reflects, if nothing stands between them. */
  private receive(
    x: number,
    y: number,
    z: number,
    off: number,
    facing: number,
    rough: number,
    mirrorChance: number,
    times: number,
    sr: number,
    sg: number,
    sb: number,
    mr: number,
    mg: number,
    mb: number,
  ) {
    const { surface, lights, rays } = this
    const { thin } = surface.look
    const { x: lx, y: ly, z: lz, chance, reach } = lights
    const towards = lx * surface.x + ly * surface.y + lz * surface.z
    const isFront = lx * surface.smoothX + ly * surface.smoothY + lz * surface.smoothZ > 0
    // Cloth, paper and leaves also take it from behind.
    if (isFront ? towards <= 0 : !thin || towards >= 0) return
    let share = (Math.abs(towards) / Math.PI) * (isFront ? 1 - thin : thin)
    if (chance) share *= chance / (chance + share * (1 - mirrorChance))
    let r = sr * share
    let g = sg * share
    let b = sb * share
    if (!chance && !this.diffuse && isFront && rough > 0.12) {
      const glint = this.glint(rough * rough, facing, towards)
      r += mr * glint
      g += mg * glint
      b += mb * glint
    }
    r *= lights.red * this.red * times
    g *= lights.green * this.green * times
    b *= lights.blue * this.blue * times
    const sum = r + g + b
    const luck = Math.min(1, sum / faint)
    if (luck < 1) {
      draw()
      if (pair[0] >= luck) return
    }
    const back = isFront ? 0 : 1
    const open = rays.open(
      x + (surface.acrossX - surface.smoothX * 2 * off) * back,
      y + (surface.acrossY - surface.smoothY * 2 * off) * back,
      z + (surface.acrossZ - surface.smoothZ * 2 * off) * back,
      lx,
      ly,
      lz,
      reach - 2e-4,
    )
    if (open) this.add(r / luck, g / luck, b / luck, open)
  }

  /** A lamp's or the sun's reflection on what isn't quite smooth. */
  private glint(alpha: number, facing: number, towards: number): number {
    const { surface, lights } = this
    const hx = lights.x - this.dx
    const hy = lights.y - this.dy
    const hz = lights.z - this.dz
    const between = (surface.x * hx + surface.y * hy + surface.z * hz) / Math.sqrt(hx * hx + hy * hy + hz * hz)
    const square = alpha * alpha
    const q = Math.max(0, between) ** 2 * (square - 1) + 1
    const k = alpha / 2
    const hidden = 4 * (facing * (1 - k) + k) * (towards * (1 - k) + k)
    return ((square / (Math.PI * q * q)) * towards) / hidden
  }

  /** Goes on as from a mirror, around a direction that the surface has in its roughness. */
  private mirror(
    x: number,
    y: number,
    z: number,
    facing: number,
    alpha: number,
    chance: number,
    mr: number,
    mg: number,
    mb: number,
  ): boolean {
    const { surface } = this
    const { x: nx, y: ny, z: nz } = surface
    this.mirrored++
    this.chance = 0
    const sx = Math.abs(nx) > 0.9 ? 0 : 1
    const sy = 1 - sx
    let tx = sy * nz
    let ty = -sx * nz
    let tz = sx * ny - sy * nx
    const tl = Math.sqrt(tx * tx + ty * ty + tz * tz)
    tx /= tl
    ty /= tl
    tz /= tl
    const bx = ny * tz - nz * ty
    const by = nz * tx - nx * tz
    const bz = nx * ty - ny * tx
    let vx = -(this.dx * tx + this.dy * ty + this.dz * tz) * alpha
    let vy = -(this.dx * bx + this.dy * by + this.dz * bz) * alpha
    let vz = facing
    const vl = Math.sqrt(vx * vx + vy * vy + vz * vz)
    vx /= vl
    vy /= vl
    vz /= vl
    const turn = 2 * Math.PI * pair[0]
    const up = (1 - pair[1]) * (1 + vz) - vz
    const flat = Math.sqrt(Math.max(0, 1 - up * up))
    let hx = (flat * Math.cos(turn) + vx) * alpha
    let hy = (flat * Math.sin(turn) + vy) * alpha
    let hz = Math.max(1e-6, up + vz)
    const hl = Math.sqrt(hx * hx + hy * hy + hz * hz)
    hx /= hl
    hy /= hl
    hz /= hl
    const mx = tx * hx + bx * hy + nx * hz
    const my = ty * hx + by * hy + ny * hz
    const mz = tz * hx + bz * hy + nz * hz
    const twice = 2 * (this.dx * mx + this.dy * my + this.dz * mz)
    this.dx -= mx * twice
    this.dy -= my * twice
    this.dz -= mz * twice
    const leaves = this.dx * nx + this.dy * ny + this.dz * nz
    if (leaves <= 0 || this.dx * surface.smoothX + this.dy * surface.smoothY + this.dz * surface.smoothZ <= 0)
      return false
    const k = alpha / 2
    const seen = leaves / (leaves * (1 - k) + k) / chance
    this.red *= mr * seen
    this.green *= mg * seen
    this.blue *= mb * seen
    this.x = x
    this.y = y
    this.z = z
    return true
  }

  /** Goes on in any direction, on one side of the surface or through it. */
  private scatter(
    x: number,
    y: number,
    z: number,
    side: 1 | -1,
    off: number,
    thin: number,
    mirrorChance: number,
    sr: number,
    sg: number,
    sb: number,
  ): boolean {
    const { surface } = this
    const turn = 2 * Math.PI * pair[0]
    const up = 1 - 2 * pair[1]
    const flat = Math.sqrt(Math.max(0, 1 - up * up))
    this.aim(
      surface.x * side + flat * Math.cos(turn) * 0.9999,
      surface.y * side + up * 0.9999,
      surface.z * side + flat * Math.sin(turn) * 0.9999,
    )
    const { dx, dy, dz } = this
    if ((dx * surface.smoothX + dy * surface.smoothY + dz * surface.smoothZ) * side <= 0) return false
    const towards = Math.abs(dx * surface.x + dy * surface.y + dz * surface.z)
    this.chance = (towards / Math.PI) * (thin ? (side < 0 ? thin : 1 - thin) : 1) * (1 - mirrorChance)
    this.red *= sr / (1 - mirrorChance)
    this.green *= sg / (1 - mirrorChance)
    this.blue *= sb / (1 - mirrorChance)
    const back = side < 0 ? 1 : 0
    this.x = x + (surface.acrossX - surface.smoothX * 2 * off) * back
    this.y = y + (surface.acrossY - surface.smoothY * 2 * off) * back
    this.z = z + (surface.acrossZ - surface.smoothZ * 2 * off) * back
    if (this.diffuse < 2) return true
    // A ray that carries little ends by chance; those that go on carry its share.
    const luck = Math.min(0.95, Math.max(this.red, this.green, this.blue))
    draw()
    if (pair[0] > luck) return false
    this.red /= luck
    this.green /= luck
    this.blue /= luck
    return true
  }

  private aim(dx: number, dy: number, dz: number) {
    const length = Math.sqrt(dx * dx + dy * dy + dz * dz)
    this.dx = dx / length
    this.dy = dy / length
    this.dz = dz / length
  }

  private goOn(far: number) {
    this.x += this.dx * far
    this.y += this.dy * far
    this.z += this.dz * far
  }

  /** Adds light to a pixel, limited so that one ray to something very bright leaves no dot. */
  private add(r: number, g: number, b: number, share: number) {
    const most = this.diffuse ? 9 : 6
    const light = (r + g + b) * share
    const scale = light > most ? (most / light) * share : share
    this.sum[0] += r * scale
    this.sum[1] += g * scale
    this.sum[2] += b * scale
  }

  private describe(r: number, g: number, b: number, nx: number, ny: number, nz: number) {
    const { sum } = this
    this.isDescribed = true
    sum[3] += Math.min(1, r)
    sum[4] += Math.min(1, g)
    sum[5] += Math.min(1, b)
    sum[6] += nx
    sum[7] += ny
    sum[8] += nz
  }
}

const towardsWhite = (value: number, share: number) => value + (1 - value) * share
