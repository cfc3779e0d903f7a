import { type NavigationProp, useNavigation } from '@react-navigation/core'

import { translate } from '@/i18n/translate'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import { canOpenOverPlanner, type PlannerRoutes } from '@/plannerHost/plannerRoutes'
import { Analytics } from '@/services/analytics/Analytics'

/** Opens the catalogs and sheets over the plan. What is absent isn't built yet: its control hides. */
export function usePlannerScreens(isLevelMode: boolean) {
  const { plannerInputs: inputs, plannerState: state } = usePlannerServices()
  const navigation = useNavigation<NavigationProp<PlannerRoutes>>()

  const opener = (route: keyof PlannerRoutes, open: () => void) => (canOpenOverPlanner(route) ? open : undefined)
  const catalog = (type: 'furniture' | 'build' | 'material', route: keyof PlannerRoutes, open: () => void) =>
    opener(route, () => {
      Analytics()?.track('open_catalog', { type })
      open()
    })

  return {
    openCatalog: catalog('furniture', 'catalogForAddition', () =>
      navigation.navigate('catalogForAddition', {
        productType: 'furniture',
        isReplace: false,
        showAutoFurnish: !isLevelMode,
      }),
    ),
    openBuildCatalog: catalog('build', 'buildCatalog', () => navigation.navigate('buildCatalog')),
    openMaterialCatalog: catalog('material', 'materialCatalog', () =>
      navigation.navigate('materialCatalog', { title: translate('planner.applyMaterial') }),
    ),
    openSettings: opener('editSettings', () =>
      navigation.navigate('editSettings', {
        isLevelMode,
        readonly: state.record.readonly,
        viewMode: state.viewMode,
      }),
    ),
    openHelp: opener('helpSettings', () => navigation.navigate('helpSettings')),
    openDiscussion: opener('plannerTavioDm', () =>
      navigation.navigate('plannerTavioDm', {
        dm_uri: inputs.projectConvId ?? 0,
        sharedProjectId: inputs.SCMode ? (inputs.projectID ?? null) : null,
      }),
    ),
  }
}
