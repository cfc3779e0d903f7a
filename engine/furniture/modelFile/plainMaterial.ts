import type { Material } from '../types'

/** The material of users' models where their file says nothing else. */
export const plainMaterial: Material = {
  key: 'plain',
  color: 0xcfcac2,
  relief: 0,
  roughness: 0.7,
  metalness: 0,
  sheen: 0,
  // Scans and drawn models often lack the back of their surfaces.
  thin: 0.01,
  opacity: 1,
  glow: 0,
}
