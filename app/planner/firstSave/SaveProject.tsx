/*
 * Shows a form with a name field and two groups of cards, and hands what was entered to
 * useProjectCreation, which makes the project. The form's values live in this component's state
 * and go to the hook on every render, so the hook always works with the current ones. Its save
 * either creates the project or, for a user who isn't signed in, starts the sign-in first and
 * creates it afterwards. While that runs, isBusy blocks the button. The hook also leaves the
 * screen after a success; after a failure the form stays open with its values.
 */
import type { NavigationProp } from '@react-navigation/core'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import {
  type AssetName,
  NavigationBar,
  NimoButton,
  ScrollableScreenContainer,
  TabBar,
  testProp,
  TextInput,
  TText,
} from '@/components'
import { KeptClear } from '@/components/banners/KeptClear'
import { translate } from '@/i18n/translate'
import { HousingType, LONGEST_PROJECT_NAME, ProjectType } from '@/models/projects/ProjectModelV2'
import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'
import { device } from '@/platform/device'
import { Analytics } from '@/services/analytics/Analytics'
import { Style, TABLET_MAX_WIDTH, useThemedColors } from '@/theme'

import { TypeCards } from './TypeCards'
import { useProjectCreation } from './useProjectCreation'

/**
 * The cards appear in this order. TypeCards also builds each card's test ID from the icon, such as
 * HouseBT, so another icon changes that ID too.
 */
const homeTypes: readonly { type: HousingType; icon: AssetName }[] = [
  { type: HousingType.House, icon: 'House' },
  { type: HousingType.Apartment, icon: 'Flat' },
  { type: HousingType.Other, icon: 'OtherHousingType' },
]
/**
 * The last icon differs from the one for other homes: both groups are on one screen, and their
 * test IDs come from the icons.
 */
const projectTypes: readonly { type: ProjectType; icon: AssetName }[] = [
  { type: ProjectType.Renovation, icon: 'Renovation' },
  { type: ProjectType.NewConstruction, icon: 'Construction' },
  { type: ProjectType.DreamedProject, icon: 'Dream' },
  { type: ProjectType.Other, icon: 'OtherProjectType' },
]
/**
 * The enum's value becomes part of the translation key, so a new kind of home needs a text under
 * taxonomy.building_kind before it gets a card.
 */
const homeName = (type: HousingType) => translate(`taxonomy.building_kind.${type}`)
const projectName = (type: ProjectType) => translate(`taxonomy.project_kind.${type}`)

/** Asks for the name and the type of a new project. */
export function SaveProject({
  route: { params },
  navigation,
}: {
  route: { params: PlannerRoutes['saveProject'] }
  navigation: NavigationProp<PlannerRoutes>
}) {
  const colors = useThemedColors()
  const [name, setName] = useState('')
  const [homeType, setHomeType] = useState(HousingType.House)
  const [projectType, setProjectType] = useState(ProjectType.Renovation)
  // The project itself gets the enum values; the lower-cased labels in kinds go to the statistics
  // alone. After a sign-in the hook creates the project from the latest render's values, not from
  // those at the time of the press.
  const { isAuthenticated, isBusy, save } = useProjectCreation(
    {
      name,
      homeType,
      projectType,
      kinds: {
        type: projectName(projectType).toLowerCase(),
        housing_category: homeName(homeType).toLowerCase(),
      },
    },
    params.closeAfterSave,
  )
  // Trimming matters for this test alone: a name of three spaces can't be saved, while " Loft" can
  // and is passed on as typed.
  const canSave = !isBusy && name.trim() !== ''
  // A name that is already too long can only be shortened.
  const changeName = (text: string) => {
    // With a limit of 40, for example, a change from 40 to 41 characters is dropped and the field
    // keeps its old value. A name of 45 could still become 44, which the first condition alone
    // would refuse, leaving the user stuck.
    if (text.length <= LONGEST_PROJECT_NAME || text.length < name.length) setName(text)
  }
  // Goes back without calling save, so the plan stays open and closeAfterSave has no effect here.
  const close = () => {
    Analytics()?.track('close_button', { screen_name: 'save_project_page' })
    navigation.goBack()
  }
  return (
    <ScrollableScreenContainer
      name="saveProjectScreen"
      navBar={
        <NavigationBar
          title={translate('project.dialogSave.saveProject')}
          close={close}
          style={{ backgroundColor: colors.backgroundSelector }}
        />
      }
      bottomBar={
        <TabBar backgroundColor={colors.backgroundSelector}>
          <View style={styles.bar}>
            {!isAuthenticated && (
              <TText category="desc" textAlign="center" color={colors.text}>
                {translate('project.save.loginSave')}
              </TText>
            )}
            <NimoButton
              {...testProp('saveProjectBT', translate('project.save.save'))}
              title={translate('project.save.save')}
              isLoading={isBusy}
              disabled={!canSave}
              colors={colors}
              onPress={() => void save()}
            />
          </View>
        </TabBar>
      }
      centerContent={false}
      style={{ backgroundColor: colors.backgroundPaperPanel }}
    >
      <View style={styles.content}>
        <KeptClear />
        <TextInput
          {...testProp('projectNameInput', translate('project.save.nameProject'))}
          title={translate('project.save.nameProject')}
          value={name}
          onChangeText={changeName}
          maxLength={LONGEST_PROJECT_NAME}
          textContentType="name"
          autoCapitalize="sentences"
          returnKeyType="next"
          // On a screen keyboard, Enter leads to the choices below.
          onSubmitEditing={device.hasScreenKeyboard || !canSave ? undefined : () => void save()}
        />
        <TypeCards
          title={translate('project.save.homeType')}
          types={homeTypes}
          nameOf={homeName}
          selected={homeType}
          select={setHomeType}
        />
        <TypeCards
          title={translate('project.save.projectType')}
          types={projectTypes}
          nameOf={projectName}
          selected={projectType}
          select={setProjectType}
        />
      </View>
    </ScrollableScreenContainer>
  )
}

const { small, medium } = Style.spacing
/**
 * The bar fills a phone's width; on wider screens it stops at TABLET_MAX_WIDTH and is centred.
 */
const styles = StyleSheet.create({
  content: { gap: medium.x12, paddingTop: medium.x12 },
  bar: { width: '100%', maxWidth: TABLET_MAX_WIDTH, alignSelf: 'center', gap: small.x6, padding: medium.x8 },
})
