// @ts-nocheck
/* eslint-disable */
/**
 * AssemblyScript, a TypeScript for processors: rays against four boxes or four triangles at a time, see boxes.ts.
 * The compiled file lies beside it:
 *   npx -p assemblyscript asc rays.as.ts -o rays.wasm -O3 --enable simd --runtime stub --noAssert --importMemory
 */
let boxes: usize = 0,
  blocks: usize = 0,
  opacities: usize = 0
/** Bytes: the answer, a moment's notes, and the boxes that wait. The scene follows at 65536. */
const out: usize = 0,
  scratch: usize = 64,
  stack: usize = 1024

export function place(b: usize, q: usize, o: usize): void {
  boxes = b
  blocks = q
  opacities = o
}

export function first(ox: f32, oy: f32, oz: f32, dx: f32, dy: f32, dz: f32): i32 {
  const ix = f32x4.splat(1 / dx),
    iy = f32x4.splat(1 / dy),
    iz = f32x4.splat(1 / dz)
  const x = f32x4.splat(ox),
    y = f32x4.splat(oy),
    z = f32x4.splat(oz)
  const vx = f32x4.splat(dx),
    vy = f32x4.splat(dy),
    vz = f32x4.splat(dz)
  const nx: usize = dx < 0 ? 48 : 0,
    ny: usize = dy < 0 ? 64 : 16,
    nz: usize = dz < 0 ? 80 : 32
  const fx: usize = 48 - nx,
    fy: usize = 80 - ny,
    fz: usize = 112 - nz
  const zero = f32x4.splat(0),
    one = f32x4.splat(1),
    tiny = f32x4.splat(1e-6)
  let far: f32 = Infinity,
    found: i32 = -1,
    u: f32 = 0,
    v: f32 = 0
  let top: usize = stack,
    node: i32 = 0
  while (true) {
    if (node >= 0) {
      const at = boxes + ((<usize>node) << 7)
      const near = f32x4.pmax(
        f32x4.pmax(
          f32x4.pmax(zero, f32x4.mul(f32x4.sub(v128.load(at + nx), x), ix)),
          f32x4.mul(f32x4.sub(v128.load(at + ny), y), iy),
        ),
        f32x4.mul(f32x4.sub(v128.load(at + nz), z), iz),
      )
      const away = f32x4.pmin(
        f32x4.pmin(
          f32x4.pmin(f32x4.splat(far), f32x4.mul(f32x4.sub(v128.load(at + fx), x), ix)),
          f32x4.mul(f32x4.sub(v128.load(at + fy), y), iy),
        ),
        f32x4.mul(f32x4.sub(v128.load(at + fz), z), iz),
      )
      let mask = i32x4.bitmask(f32x4.le(near, away))
      if (mask) {
        v128.store(scratch, near)
        const base = top
        while (mask) {
          const i = <usize>ctz(mask)
          mask &= mask - 1
          const d = load<f32>(scratch + (i << 2)),
            child = load<i32>(at + 96 + (i << 2))
          let j = top
          while (j > base && load<f32>(j - 8) < d) {
            store<u64>(j, load<u64>(j - 8))
            j -= 8
          }
          store<f32>(j, d)
          store<i32>(j, child, 4)
          top += 8
        }
      }
    } else {
      const code = ~node,
        end = blocks + <usize>((code >> 3) + (code & 7)) * 160
      for (let at = blocks + <usize>(code >> 3) * 160; at <= end; at += 160) {
        const ax = v128.load(at + 48),
          ay = v128.load(at + 64),
          az = v128.load(at + 80),
          cx = v128.load(at + 96),
          cy = v128.load(at + 112),
          cz = v128.load(at + 128)
        const px = f32x4.sub(f32x4.mul(vy, cz), f32x4.mul(vz, cy)),
          py = f32x4.sub(f32x4.mul(vz, cx), f32x4.mul(vx, cz)),
          pz = f32x4.sub(f32x4.mul(vx, cy), f32x4.mul(vy, cx))
        const inv = f32x4.div(one, f32x4.add(f32x4.mul(ax, px), f32x4.add(f32x4.mul(ay, py), f32x4.mul(az, pz))))
        const sx = f32x4.sub(x, v128.load(at)),
          sy = f32x4.sub(y, v128.load(at + 16)),
          sz = f32x4.sub(z, v128.load(at + 32))
        const uu = f32x4.mul(f32x4.add(f32x4.mul(sx, px), f32x4.add(f32x4.mul(sy, py), f32x4.mul(sz, pz))), inv)
        const qx = f32x4.sub(f32x4.mul(sy, az), f32x4.mul(sz, ay)),
          qy = f32x4.sub(f32x4.mul(sz, ax), f32x4.mul(sx, az)),
          qz = f32x4.sub(f32x4.mul(sx, ay), f32x4.mul(sy, ax))
        const vv = f32x4.mul(f32x4.add(f32x4.mul(vx, qx), f32x4.add(f32x4.mul(vy, qy), f32x4.mul(vz, qz))), inv)
        const d = f32x4.mul(f32x4.add(f32x4.mul(cx, qx), f32x4.add(f32x4.mul(cy, qy), f32x4.mul(cz, qz))), inv)
        let mask = i32x4.bitmask(
          v128.and(
            v128.and(f32x4.ge(uu, zero), f32x4.ge(vv, zero)),
            v128.and(f32x4.le(f32x4.add(uu, vv), one), v128.and(f32x4.gt(d, tiny), f32x4.lt(d, f32x4.splat(far)))),
          ),
        )
        if (mask) {
          v128.store(scratch, d)
          v128.store(scratch + 16, uu)
          v128.store(scratch + 32, vv)
          while (mask) {
            const i = (<usize>ctz(mask)) << 2
            mask &= mask - 1
            const t = load<f32>(scratch + i)
            if (t < far) {
              far = t
              u = load<f32>(scratch + 16 + i)
              v = load<f32>(scratch + 32 + i)
              found = load<i32>(at + 144 + i)
            }
          }
        }
      }
    }
    while (true) {
      if (top == stack) {
        store<f32>(out, far)
        store<f32>(out, u, 4)
        store<f32>(out, v, 8)
        return found
      }
      top -= 8
      if (load<f32>(top) < far) break
    }
    node = load<i32>(top, 4)
  }
}

export function open(ox: f32, oy: f32, oz: f32, dx: f32, dy: f32, dz: f32, reach: f32): f32 {
  const ix = f32x4.splat(1 / dx),
    iy = f32x4.splat(1 / dy),
    iz = f32x4.splat(1 / dz)
  const x = f32x4.splat(ox),
    y = f32x4.splat(oy),
    z = f32x4.splat(oz)
  const vx = f32x4.splat(dx),
    vy = f32x4.splat(dy),
    vz = f32x4.splat(dz),
    far = f32x4.splat(reach)
  const nx: usize = dx < 0 ? 48 : 0,
    ny: usize = dy < 0 ? 64 : 16,
    nz: usize = dz < 0 ? 80 : 32
  const fx: usize = 48 - nx,
    fy: usize = 80 - ny,
    fz: usize = 112 - nz
  const zero = f32x4.splat(0),
    one = f32x4.splat(1),
    tiny = f32x4.splat(1e-6)
  let light: f32 = 1
  let top: usize = stack,
    node: i32 = 0
  while (true) {
    if (node >= 0) {
      const at = boxes + ((<usize>node) << 7)
      const near = f32x4.pmax(
        f32x4.pmax(
          f32x4.pmax(zero, f32x4.mul(f32x4.sub(v128.load(at + nx), x), ix)),
          f32x4.mul(f32x4.sub(v128.load(at + ny), y), iy),
        ),
        f32x4.mul(f32x4.sub(v128.load(at + nz), z), iz),
      )
      const away = f32x4.pmin(
        f32x4.pmin(
          f32x4.pmin(far, f32x4.mul(f32x4.sub(v128.load(at + fx), x), ix)),
          f32x4.mul(f32x4.sub(v128.load(at + fy), y), iy),
        ),
        f32x4.mul(f32x4.sub(v128.load(at + fz), z), iz),
      )
      let mask = i32x4.bitmask(f32x4.le(near, away))
      while (mask) {
        const i = <usize>ctz(mask)
        mask &= mask - 1
        store<i32>(top, load<i32>(at + 96 + (i << 2)))
        top += 4
      }
    } else {
      const code = ~node,
        end = blocks + <usize>((code >> 3) + (code & 7)) * 160
      for (let at = blocks + <usize>(code >> 3) * 160; at <= end; at += 160) {
        const ax = v128.load(at + 48),
          ay = v128.load(at + 64),
          az = v128.load(at + 80),
          cx = v128.load(at + 96),
          cy = v128.load(at + 112),
          cz = v128.load(at + 128)
        const px = f32x4.sub(f32x4.mul(vy, cz), f32x4.mul(vz, cy)),
          py = f32x4.sub(f32x4.mul(vz, cx), f32x4.mul(vx, cz)),
          pz = f32x4.sub(f32x4.mul(vx, cy), f32x4.mul(vy, cx))
        const inv = f32x4.div(one, f32x4.add(f32x4.mul(ax, px), f32x4.add(f32x4.mul(ay, py), f32x4.mul(az, pz))))
        const sx = f32x4.sub(x, v128.load(at)),
          sy = f32x4.sub(y, v128.load(at + 16)),
          sz = f32x4.sub(z, v128.load(at + 32))
        const uu = f32x4.mul(f32x4.add(f32x4.mul(sx, px), f32x4.add(f32x4.mul(sy, py), f32x4.mul(sz, pz))), inv)
        const qx = f32x4.sub(f32x4.mul(sy, az), f32x4.mul(sz, ay)),
          qy = f32x4.sub(f32x4.mul(sz, ax), f32x4.mul(sx, az)),
          qz = f32x4.sub(f32x4.mul(sx, ay), f32x4.mul(sy, ax))
        const vv = f32x4.mul(f32x4.add(f32x4.mul(vx, qx), f32x4.add(f32x4.mul(vy, qy), f32x4.mul(vz, qz))), inv)
        const d = f32x4.mul(f32x4.add(f32x4.mul(cx, qx), f32x4.add(f32x4.mul(cy, qy), f32x4.mul(cz, qz))), inv)
        let mask = i32x4.bitmask(
          v128.and(
            v128.and(f32x4.ge(uu, zero), f32x4.ge(vv, zero)),
            v128.and(f32x4.le(f32x4.add(uu, vv), one), v128.and(f32x4.gt(d, tiny), f32x4.lt(d, far))),
          ),
        )
        while (mask) {
          const i = (<usize>ctz(mask)) << 2
          mask &= mask - 1
          light *= 1 - load<f32>(opacities + ((<usize>load<i32>(at + 144 + i)) << 2))
          if (light <= 0) return 0
        }
      }
    }
    if (top == stack) return light
    top -= 4
    node = load<i32>(top)
  }
}
