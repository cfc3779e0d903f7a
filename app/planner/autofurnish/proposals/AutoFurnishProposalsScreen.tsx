/*
 * Shows the proposals that are ready, followed by the pictures still waiting for theirs, and a
 * last card that leads back to the pictures. The data comes from the furnishing run, which the
 * planner's other screens share. As an observer, this screen follows the run: a picture moves from
 * waiting to ready as proposals arrive. A tap goes to the run's choose, and the button below opens
 * the adjustments of the selected proposal.
 */
import { type NavigationProp, useNavigation } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'

import { FullScreenLoaderActivity, NimoButton, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import { useThemedColors } from '@/theme'

import { type ChosenPicture, furnishingOf } from '../FurnishingRun'
import { trackFurnishing } from '../trackFurnishing'
import { CardRow } from './CardRow'
import { MoreItem } from './MoreItem'
import { PanelTitle } from './PanelTitle'
import { ToolbarAutofurnishItem } from './ToolbarAutofurnishItem'
import type { PanelRoutes } from './panelRoutes'
import { panelStyles } from './panelStyles'

/** The proposals: a tap puts one into the room. */
export const AutoFurnishProposalsScreen = observer(function AutoFurnishProposalsScreen() {
  const colors = useThemedColors()
  const navigation = useNavigation<NavigationProp<PanelRoutes>>()
  const planner = usePlannerServices()
  const run = furnishingOf(planner)
  const { status, proposals, selected, choose } = run
  // Until the first proposal arrives there is only the loader. This return has to stay below the
  // hooks, which must run in the same order on every render.
  if (!proposals.length) return <FullScreenLoaderActivity style={{ backgroundColor: colors.backgroundSelector }} />

  // Pictures are compared as objects, not by id, so proposals must hold the very objects that are
  // in images. With images A, B and C and a proposal for A, the row shows A, B, C, and B and C are
  // waiting. Once the run is completed, pictures that got no proposal drop out of the row.
  const waiting =
    status === 'completed' ? [] : planner.plannerTemp.autoFurnish.images.filter(image => !proposals.includes(image))
  const select = (image: ChosenPicture) => {
    choose(image)
    trackFurnishing('cta', 'replace_layout')
  }
  const showPictures = () => {
    run.chooseAgain()
    trackFurnishing('cta', 'back_to_media_selection')
  }
  // Takes the proposal's own index, not its place in the row; the options screen reads it from the
  // route to load the right parts.
  const adjust = (proposalIndex: number) => {
    navigation.navigate('optionsForProposal', { proposalIndex })
    trackFurnishing('navigation', 'adjust_layout')
  }
  const title = translate('autoFurnish.chooseLayout.button')
  // An index is tested against undefined because 0 is an index too: a plain truth test would leave
  // that proposal inactive and its button disabled. The button also stays disabled while nothing
  // is selected.
  return (
    <View style={[panelStyles.screen, { backgroundColor: colors.backgroundSelector }]}>
      <PanelTitle>{translate('autoFurnish.chooseLayout.choose')}</PanelTitle>
      <CardRow
        items={[...proposals, ...waiting]}
        keyOf={({ id }) => String(id)}
        renderCard={(image, style) => (
          <ToolbarAutofurnishItem
            item={image}
            isActive={image.index !== undefined}
            isSelected={image === selected}
            onSelect={select}
            style={style}
          />
        )}
        renderLast={style => <MoreItem onMore={showPictures} style={style} />}
      />
      <View style={panelStyles.actions}>
        <NimoButton
          {...testProp('adjustProposalBT', title)}
          title={title}
          tailIcon="chevronRight"
          flex
          disabled={selected?.index === undefined}
          colors={colors}
          onPress={() => selected?.index !== undefined && adjust(selected.index)}
        />
      </View>
    </View>
  )
})
