import { action, observable } from 'mobx'

import type { ParameterValue } from '@/models/catalog/ParameterStore'

const KEPT = 3
const used = observable.array<ParameterValue>([], { deep: false })

/** The materials that the user chose in this run of the app, the newest first. */
export const lastUsedMaterials = (): readonly ParameterValue[] => used

/** Remembers a material. One that is in the list already keeps its place. */
export const materialUsed = action((material: ParameterValue) => {
  if (!used.some(({ dbId }) => dbId === material.dbId)) used.replace([material, ...used].slice(0, KEPT))
})

export const forgetMaterial = action(({ dbId }: ParameterValue) => {
  used.replace(used.filter(material => material.dbId !== dbId))
})
