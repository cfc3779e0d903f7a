/*
 * Turns presses on the planner's controls into navigation to screens over the plan, and counts a
 * catalog just before it opens. The functions read the planner's inputs and state when they are
 * called, so a screen gets the values of that moment.
 */
import { type NavigationProp, useNavigation } from '@react-navigation/core'

import { translate } from '@/i18n/translate'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'
import { Analytics } from '@/services/analytics/Analytics'

/** Opens the catalogs and sheets over the plan. */
export function usePlannerScreens(isLevelMode: boolean) {
  const { plannerInputs: inputs, plannerState: state } = usePlannerServices()
  const navigation = useNavigation<NavigationProp<PlannerRoutes>>()

  // Nothing is counted, and the catalog still opens, when Analytics() gives nothing.
  const countCatalog = (type: 'furniture' | 'build' | 'material') => Analytics()?.track('open_catalog', { type })

  return {
    openCatalog() {
      countCatalog('furniture')
      navigation.navigate('catalogForAddition', {
        productType: 'furniture',
        isReplace: false,
        showAutoFurnish: !isLevelMode,
      })
    },
    openBuildCatalog() {
      countCatalog('build')
      navigation.navigate('buildCatalog')
    },
    openMaterialCatalog() {
      countCatalog('material')
      navigation.navigate('materialCatalog', { title: translate('planner.applyMaterial') })
    },
    openSettings: () =>
      navigation.navigate('editSettings', {
        isLevelMode,
        readonly: state.record.readonly,
        viewMode: state.viewMode,
      }),
    openHelp: () => navigation.navigate('helpSettings'),
    // The project's id goes along only in SCMode or for a readonly plan. It is null otherwise, and
    // also when the plan has no project; without a conversation dm_uri is 0.
    openDiscussion: () =>
      navigation.navigate('plannerTavioDm', {
        dm_uri: inputs.projectConvId ?? 0,
        // Opening the conversation adds a collaborator to it, also one who only looks at the plan.
        sharedProjectId: inputs.SCMode || state.record.readonly ? (inputs.projectID ?? null) : null,
      }),
  }
}
