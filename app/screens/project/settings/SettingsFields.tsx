/*
 * Edits a project's name, description and two kinds. Values and setters come from the settings
 * hook, so typing changes its edits and not the project. The project itself is read for two
 * things: whether it is fetching, which disables all four inputs, and which kinds are saved, which
 * decides whether "none" is still on offer.
 */
import { observer } from 'mobx-react-lite'
import { useRef } from 'react'

import { AppInfo, TextInput, TextStyles } from '@/components'
import { SelectInput } from '@/components/fields/SelectInput'
import { type TextKey, translate } from '@/i18n/translate'
import { HousingType, LONGEST_PROJECT_NAME, type ProjectV2, ProjectType } from '@/models/projects/ProjectModelV2'
import { Analytics } from '@/services/analytics/Analytics'
import { useThemedColors } from '@/theme'

import { LONGEST_DESCRIPTION, type useProjectSettings } from './useProjectSettings'

interface Props {
  project: ProjectV2
  /**
   * Derived from the hook, so that a setting added or renamed there is known here too.
   */
  settings: ReturnType<typeof useProjectSettings>
}

export const SettingsFields = observer(function SettingsFields({ project, settings }: Props) {
  const colors = useThemedColors()
  const focused = useFirstFocus()
  const disabled = project.isFetching
  return (
    <AppInfo>
      <TextInput
        testID="projectNameInput"
        title={translate('project.parameters.edit.title')}
        textStyle={TextStyles.h3}
        value={settings.title}
        onChangeText={settings.setTitle}
        onFocus={focused('change_title')}
        textContentType="name"
        autoCapitalize="sentences"
        returnKeyType="next"
        maxLength={LONGEST_PROJECT_NAME}
        disabled={disabled}
      />
      <TextInput
        testID="projectDescriptionInput"
        title={translate('project.parameters.edit.description')}
        textStyle={TextStyles.h3}
        value={settings.description}
        onChangeText={settings.setDescription}
        onFocus={focused('change_description')}
        multiline
        autoCapitalize="sentences"
        maxLength={LONGEST_DESCRIPTION}
        disabled={disabled}
      />
      <SelectInput
        testID="buildingTypeInputMenu"
        title={translate('project.parameters.edit.propertyType')}
        {...choice(buildingTypes, project.projectBuildingTypeID, settings.buildingType, settings.setBuildingType)}
        disabled={disabled}
        colors={colors}
      />
      <SelectInput
        testID="projectTypeInputMenu"
        title={translate('project.parameters.edit.category')}
        {...choice(projectTypes, project.projectTypeID, settings.type, settings.setType)}
        disabled={disabled}
        colors={colors}
      />
    </AppInfo>
  )
})

/**
 * `texts` is the beginning of a translation key and an id its end. The order of `ids` is the order
 * in which they are offered.
 */
interface Kinds {
  texts: 'taxonomy.building_kind' | 'taxonomy.project_kind'
  ids: readonly number[]
}
const buildingTypes: Kinds = {
  texts: 'taxonomy.building_kind',
  ids: [HousingType.Apartment, HousingType.House, HousingType.Other],
}
const projectTypes: Kinds = {
  texts: 'taxonomy.project_kind',
  ids: [ProjectType.Renovation, ProjectType.NewConstruction, ProjectType.DreamedProject, ProjectType.Other],
}

/** "None" can only be chosen until another value was saved. */
function choice({ texts, ids }: Kinds, saved: number | null, selected: number, select: (id: number) => void) {
  // The cast is needed as the key is put together from a number, which TypeScript can't match with
  // the known keys.
  const textOf = (id: number) => translate(`${texts}.${id}` as TextKey)
  // Depends on the saved value, not the selected one: with null or 0 saved, the list starts with
  // 0, and it keeps doing so after another kind is picked until the project has that kind.
  const offered = saved ? ids : [0, ...ids]
  return {
    items: offered.map(textOf),
    selectedValue: textOf(selected),
    // The input knows only texts, so the id is found again by its text. If two ids had the same
    // text, the first would be taken; a text that fits none gives 0.
    onChange: (item: string) => select(offered.find(id => textOf(id) === item) ?? 0),
  }
}

/** Reports each field once, when it first gets the focus. */
function useFirstFocus() {
  // A ref keeps the set across renders without causing any. Opening the screen anew starts with an
  // empty one.
  const counted = useRef(new Set<string>()).current
  // Called while rendering, it returns the handler for the focus. Focusing name, description and
  // name again reports two events.
  return (event: string) => () => {
    if (!counted.has(event)) Analytics()?.track(event, { screen_name: 'parameters_project_page' })
    counted.add(event)
  }
}
