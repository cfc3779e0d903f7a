import { PerspectiveCamera, Vector3 } from 'three'
import { expect, it } from 'vitest'

import type { Eye } from './Eye'
import type { House } from './House'
import { OnFoot } from './OnFoot'

it('follows a finger that looks around, and runs on the same way once it has left', () => {
  const camera = new PerspectiveCamera(70, 390 / 844)
  const onFoot = new OnFoot({ camera, size: { width: 390, height: 844 } } as Eye, {} as House)
  const look = () => camera.getWorldDirection(new Vector3())
  for (const [x, y] of [
    [60, 0],
    [0, 60],
    [-60, -60],
  ]) {
    const first = look()
    onFoot.turn(x, y)
    const followed = look().sub(first)
    const left = look()
    onFoot.letGo({ x: x * 10, y: y * 10 }, 1)
    for (let frame = 0; frame < 6; frame++) onFoot.run(1 / 60)
    expect(look().sub(left).angleTo(followed), `after a swipe by ${x} ${y}`).toBeLessThan(0.3)
    onFoot.stop()
  }
})
