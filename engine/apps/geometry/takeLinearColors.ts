import { type Color, type Material, Mesh, type Object3D } from 'three'

/** Blender writes how much light a colour reflects. The library takes that for how bright a screen shows it: too dark. */
export function takeLinearColors(object: Object3D): void {
  const materials = new Set<Material & { color?: Color }>()
  object.traverse(child => {
    if (child instanceof Mesh) for (const material of [child.material].flat()) materials.add(material)
  })
  for (const { color } of materials) color?.convertLinearToSRGB()
}
