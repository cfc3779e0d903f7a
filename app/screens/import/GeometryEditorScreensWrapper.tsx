import { useNavigation } from '@react-navigation/core'
import { createContext, type ReactNode, useContext, useMemo, useState } from 'react'

import { GeometryEditorModel } from '@/models/import/GeometryEditorModel'
import { useUserStore } from '@/models/stores'
import { showPageError } from '@/plannerHost/launchApp'
import type { MessageBridge } from '@/plannerHost/page/MessageBridge'
import type { PlannerPageProps } from '@/plannerHost/page/PlannerPage'
import { usePlannerManager } from '@/plannerHost/page/usePlannerManager'

interface Services {
  /** The connection to the page that shows the model. */
  bridge: MessageBridge
  /** Null until the page can be loaded. */
  plannerProps: PlannerPageProps | null
  /** The address under which the page finds a file of the device. */
  getServerURL: (path: string) => string
  /** Whether the model was made by filming an object. */
  isVolumo: boolean
}

// The empty record is never used, as the screens of an import are always inside the wrapper.
const ServicesContext = createContext({} as Services)
const GeometryEditorModelContext = createContext({} as GeometryEditorModel)

export const useGeometryEditorServices = (): Services => useContext(ServicesContext)
export const useGeometryEditorModel = (): GeometryEditorModel => useContext(GeometryEditorModelContext)

/** Shares the page with the 3D model, and what is known of the model, among the screens of an import. */
export function GeometryEditorScreensWrapper({ isVolumo, children }: { isVolumo: boolean; children: ReactNode }) {
  const { api } = useUserStore().environment
  const [model] = useState(() => new GeometryEditorModel(api))
  const { goBack } = useNavigation()
  const { bridge, plannerProps, getServerURL } = usePlannerManager(goBack, () => showPageError('NetworkError', goBack))
  const services = useMemo(
    () => ({ bridge, plannerProps, getServerURL, isVolumo }),
    [bridge, plannerProps, getServerURL, isVolumo],
  )
  return (
    <ServicesContext value={services}>
      <GeometryEditorModelContext value={model}>{children}</GeometryEditorModelContext>
    </ServicesContext>
  )
}
