import { action, observable } from 'mobx'

import type { ParameterValue } from '@/models/catalog/ParameterStore'

const KEPT = 3
const used = observable.array<ParameterValue>([], { deep: false })

/** Those that the user chose in this run of the app, the newest first. */
export const lastUsedMaterials = (): readonly ParameterValue[] => used

/** One that is among them keeps its place. */
export const materialUsed = action((material: ParameterValue) => {
  if (!used.some(({ dbId }) => dbId === material.dbId)) used.replace([material, ...used].slice(0, KEPT))
})

export const forgetMaterial = action(({ dbId }: ParameterValue) => {
  used.replace(used.filter(material => material.dbId !== dbId))
})
