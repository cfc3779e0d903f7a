import { pair } from './chance'
import type { Look, Packed, Picture } from './packed'

const toLight = Float64Array.from({ length: 256 }, (_, i) =>
  i <= 10 ? i / 255 / 12.92 : ((i / 255 + 0.055) / 1.055) ** 2.4,
)

/** The farthest that a smooth surface lies above its triangles (m). A coarse one would lose the shadow where it stands. */
const highest = 0.008
/** What stands on the floor bulges down to here (m). */
const overFloor = 5e-4

/**
 * The surface that a ray has met. It is read for each hit, millions of times for a picture, so this is a single object
 * whose numbers change, and nothing here makes a list or a record.
 */
export class Surface {
  look: Look
  /**
   * The direction of the smooth surface that the triangles stand for, towards where the ray came from. A triangle's own
   * one would draw its edges where light only grazes a fold.
   */
  smoothX = 0
  smoothY = 0
  smoothZ = 0
  /** The same, turned by the relief of its texture. */
  x = 0
  y = 0
  z = 0
  /**
   * The way from the place on the triangle to the smooth surface above it, which bulges between the corners. Light leaves
   * from there: on the triangle itself it would lie in the shadow of its neighbours.
   */
  liftX = 0
  liftY = 0
  liftZ = 0
  /** From there to the smooth surface on the other side, from which light leaves that shines through cloth. */
  acrossX = 0
  acrossY = 0
  acrossZ = 0
  red = 0
  green = 0
  blue = 0
  /** How much of the surface a pixel sees, in metres: from afar a coarser texture is read, if there are some. */
  spread = 0
  private texelX = 0
  private texelY = 0
  private texelZ = 0

  constructor(private readonly scene: Packed) {
    this.look = scene.materials[0]
  }

  /**
   * Reads triangle `t` at the place (u, v) on it, met by a ray in direction (dx, dy, dz). False for a triangle without
   * an area, which has no direction either.
   */
  read(t: number, u: number, v: number, dx: number, dy: number, dz: number, hasRelief: boolean): boolean {
    const { triangles, corners, looks, materials } = this.scene
    const e = t * 9
    const x = triangles[e + 4] * triangles[e + 8] - triangles[e + 5] * triangles[e + 7]
    const y = triangles[e + 5] * triangles[e + 6] - triangles[e + 3] * triangles[e + 8]
    const z = triangles[e + 3] * triangles[e + 7] - triangles[e + 4] * triangles[e + 6]
    const square = x * x + y * y + z * z
    if (!square) return false
    const scale = (x * dx + y * dy + z * dz > 0 ? -1 : 1) / Math.sqrt(square)
    const c = t * 15
    const w = 1 - u - v
    this.turn(
      corners[c] * w + corners[c + 3] * u + corners[c + 6] * v,
      corners[c + 1] * w + corners[c + 4] * u + corners[c + 7] * v,
      corners[c + 2] * w + corners[c + 5] * u + corners[c + 8] * v,
      x * scale,
      y * scale,
      z * scale,
    )
    this.lift(t, u, v)

    const look = (this.look = materials[looks[t]])
    this.red = look.color[0]
    this.green = look.color[1]
    this.blue = look.color[2]
    if (look.picture < 0) return true
    this.readColor(t, look.picture, u, v)
    this.red *= this.texelX
    this.green *= this.texelY
    this.blue *= this.texelZ
    if (look.relief && hasRelief) this.bend(t, look.picture, look.relief, u, v)
    return true
  }

  /** The colour of a picture that shines by itself, as the one behind the windows. */
  readPicture(t: number, u: number, v: number) {
    const { looks, materials } = this.scene
    const { color, picture } = materials[looks[t]]
    this.texelX = this.texelY = this.texelZ = 1
    if (picture >= 0) this.readColor(t, picture, u, v)
    this.red = color[0] * this.texelX
    this.green = color[1] * this.texelY
    this.blue = color[2] * this.texelZ
  }

  /** Takes a direction, or the opposite one: whichever lies on the visible side of the triangle, whose own one follows. */
  private turn(x: number, y: number, z: number, flatX: number, flatY: number, flatZ: number) {
    const length = Math.sqrt(x * x + y * y + z * z)
    if (length > 1e-6) {
      const scale = (x * flatX + y * flatY + z * flatZ < 0 ? -1 : 1) / length
      this.x = x * scale
      this.y = y * scale
      this.z = z * scale
    } else {
      this.x = flatX
      this.y = flatY
      this.z = flatZ
    }
    this.smoothX = this.x
    this.smoothY = this.y
    this.smoothZ = this.z
  }

  /** Each corner has a plane of its own, and the smooth surface lies between the three. */
  private lift(t: number, u: number, v: number) {
    const { triangles, corners } = this.scene
    const e = t * 9
    const px = triangles[e + 3] * u + triangles[e + 6] * v
    const py = triangles[e + 4] * u + triangles[e + 7] * v
    const pz = triangles[e + 5] * u + triangles[e + 8] * v
    this.liftX = this.liftY = this.liftZ = this.acrossX = this.acrossY = this.acrossZ = 0
    for (let k = 0; k < 3; k++) {
      const c = t * 15 + k * 3
      const nx = corners[c]
      const ny = corners[c + 1]
      const nz = corners[c + 2]
      const way = nx * this.x + ny * this.y + nz * this.z < 0 ? -1 : 1
      const x = k ? px - triangles[e + k * 3] : px
      const y = k ? py - triangles[e + k * 3 + 1] : py
      const z = k ? pz - triangles[e + k * 3 + 2] : pz
      const below = -(x * nx + y * ny + z * nz) * way
      const share = (k === 0 ? 1 - u - v : k === 1 ? u : v) * Math.min(highest, Math.max(-highest, below)) * way
      if (below > 0) {
        this.liftX += nx * share
        this.liftY += ny * share
        this.liftZ += nz * share
      }
      this.acrossX -= nx * Math.abs(share) * way
      this.acrossY -= ny * Math.abs(share) * way
      this.acrossZ -= nz * Math.abs(share) * way
    }
    // The round lower edge of a bathtub or a leg would bulge through the floor, and shine with the sky below the house.
    const height = triangles[e + 1] + py
    if (this.liftY >= 0 || height < 0 || height + this.liftY > overFloor) return
    const share = Math.max(0, (overFloor - height) / this.liftY)
    this.liftX *= share
    this.liftY *= share
    this.liftZ *= share
  }

  /** The pixel of a texture at a place. It is chosen at random among neighbours, which mixes them over all samples. */
  private pixelAt(t: number, { size, metres }: Picture, u: number, v: number) {
    const { corners } = this.scene
    let level = 0
    for (let seen = ((this.spread / metres) * size) / 2; seen > 1 + pair[0] && size > 1; seen /= 2) {
      level += size * size * 4
      size >>= 1
    }
    const o = t * 15 + 9
    const w = 1 - u - v
    const a = (corners[o] * w + corners[o + 2] * u + corners[o + 4] * v) * size + pair[0] - 0.5
    const b = (corners[o + 1] * w + corners[o + 3] * u + corners[o + 5] * v) * size + pair[1] - 0.5
    return level + ((Math.floor(b) & (size - 1)) * size + (Math.floor(a) & (size - 1))) * 4
  }

  private readColor(t: number, picture: number, u: number, v: number) {
    const { pictures } = this.scene
    const { color } = pictures[picture]
    const at = this.pixelAt(t, pictures[picture], u, v)
    this.texelX = toLight[color[at]]
    this.texelY = toLight[color[at + 1]]
    this.texelZ = toLight[color[at + 2]]
  }

  /** Turns the direction by the texture's relief, along the way in which the texture runs over the triangle. */
  private bend(t: number, picture: number, relief: number, u: number, v: number) {
    const { triangles, corners, pictures } = this.scene
    const { normal } = pictures[picture]
    const at = this.pixelAt(t, pictures[picture], u, v)
    const right = (normal[at] / 127.5 - 1) * relief
    const up = (normal[at + 1] / 127.5 - 1) * relief
    const out = Math.max(0.1, normal[at + 2] / 127.5 - 1)

    const e = t * 9
    const c = t * 15
    const u1 = corners[c + 11] - corners[c + 9]
    const v1 = corners[c + 12] - corners[c + 10]
    const u2 = corners[c + 13] - corners[c + 9]
    const v2 = corners[c + 14] - corners[c + 10]
    const way = u1 * v2 - u2 * v1 < 0 ? -1 : 1
    let ax = (triangles[e + 3] * v2 - triangles[e + 6] * v1) * way
    let ay = (triangles[e + 4] * v2 - triangles[e + 7] * v1) * way
    let az = (triangles[e + 5] * v2 - triangles[e + 8] * v1) * way
    const along = ax * this.x + ay * this.y + az * this.z
    ax -= this.x * along
    ay -= this.y * along
    az -= this.z * along
    const al = Math.sqrt(ax * ax + ay * ay + az * az)
    if (al < 1e-12) return
    // A texture's first row is on top: up is against its v.
    const bx = (triangles[e + 6] * u1 - triangles[e + 3] * u2) * -way
    const by = (triangles[e + 7] * u1 - triangles[e + 4] * u2) * -way
    const bz = (triangles[e + 8] * u1 - triangles[e + 5] * u2) * -way
    const bl = Math.sqrt(bx * bx + by * by + bz * bz) || 1
    const x = (ax / al) * right + (bx / bl) * up + this.x * out
    const y = (ay / al) * right + (by / bl) * up + this.y * out
    const z = (az / al) * right + (bz / bl) * up + this.z * out
    const length = Math.sqrt(x * x + y * y + z * z)
    this.x = x / length
    this.y = y / length
    this.z = z / length
  }
}
