import { BufferGeometry, GridHelper, Group, Mesh, MeshBasicMaterial, Vector3, type Box3 } from 'three'

import { dark, light } from '../flat/palette'
import { footGeometry } from '../plan/built/solids'
import type { Level } from '../plan/types'

/** The grid reaches this far (m) beyond the walls of the neighbouring storey. */
const margin = 2

/** Shows a level that has no walls yet: a grid of metres, and the walls of the neighbouring storey. */
export class Plot {
  readonly group = new Group()
  private readonly walls = new Mesh(
    new BufferGeometry(),
    new MeshBasicMaterial({ transparent: true, opacity: 0.25, depthWrite: false }),
  )
  private grid?: GridHelper

  follow(isEmpty: boolean, neighbour: Level | undefined, bounds: Box3) {
    this.dispose()
    this.group.clear()
    this.grid = undefined
    if (!isEmpty) return
    const { x, z } = bounds.getSize(new Vector3())
    const size = 2 * Math.ceil(Math.max(x, z) / 2 + margin)
    this.grid = new GridHelper(size, size)
    this.grid.position.copy(bounds.getCenter(new Vector3()).round().setY(0))
    Object.assign(this.grid.material, { vertexColors: false, transparent: true, opacity: 0.12, depthWrite: false })
    this.group.add(this.grid)
    if (!neighbour) return
    this.walls.geometry = footGeometry(neighbour)
    this.group.add(this.walls)
  }

  show(isInside: boolean, isDark: boolean) {
    this.group.visible = !isInside
    for (const part of [this.walls, this.grid]) part?.material.color.set((isDark ? dark : light).wall)
  }

  dispose() {
    this.walls.geometry.dispose()
    this.grid?.dispose()
  }
}
