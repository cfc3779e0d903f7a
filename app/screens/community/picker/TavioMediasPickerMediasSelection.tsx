/*
 * Shows the chosen project's plan and medias as a grid of cards and collects the user's picks.
 * `Selection` owns the list of picks, and the cards, the select-all button and the share button
 * are all drawn from it. A press on a card goes up through `toggle`, which makes a new list, and
 * the new positions come back down as each card's `order`. The share button then passes the picks
 * to the upload step as route params.
 */
import { type NavigationProp, type RouteProp, useNavigation } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { FlatList, StyleSheet } from 'react-native'

import {
  ContentBottomBar,
  HeadLine,
  Icon,
  NavigationBar,
  NimoButton,
  PPressable,
  ScreenContainer,
  testProp,
  TText,
  useColumnsLayout,
} from '@/components'
import { translate } from '@/i18n/translate'
import { isComing, type ProjectMedia } from '@/models/projects/ProjectMedia'
import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import { WhenLoaded } from '@/screens/project/WhenLoaded'
import { useOpenedProject } from '@/screens/project/useOpenedProject'
import { Shimmer } from '@/screens/projects/Shimmer'
import { MainColor, useShadow, useThemedColors } from '@/theme'

import { ShareableCard } from './ShareableCard'
import type { PickerRoutes } from './pickerRoutes'

/** A media's id, or the project's plan: the project's id can also be that of a media. */
type Pickable = number | 'plan'

interface Props {
  route: RouteProp<PickerRoutes, 'mediasSelection'>
}

/** The second step: the project's 3D plan and its medias, in the order in which the user picks them. */
export const TavioMediasPickerMediasSelection = observer(function TavioMediasPickerMediasSelection({
  route: { params },
}: Props) {
  // Until the project is there, a shimmer takes its place.
  const { project } = useOpenedProject(params.projectId)
  return project ? <Selection project={project} /> : <Shimmer />
})

/**
 * A component of its own, so that it mounts only with a project and its picks start empty then.
 */
const Selection = observer(function Selection({ project }: { project: ProjectV2 }) {
  const navigation = useNavigation<NavigationProp<PickerRoutes>>()
  const colors = useThemedColors()
  const shadow = useShadow('up')
  const { id: projectId } = project
  // Medias that are still coming are left out, so they can't be picked, not even by selecting all.
  const medias = project.filteredMedias.filter(media => !isComing(media))
  // Selecting all takes this order: the plan becomes 1 and the first media 2.
  const all: Pickable[] = ['plan', ...medias.map(({ id }) => id)]
  // The order of the entries is the order of picking, and gives the numbers on the cards.
  const [selected, select] = useState<Pickable[]>([])
  // Only the lengths are compared, which counts on `selected` holding entries of `all`, each at
  // most once. With three medias, four picks make it true.
  const isAll = selected.length === all.length

  // With three picks the button's title ends in "(3)"; with none, `filter(Boolean)` drops the 0
  // and the button is disabled. The plan travels as `shareProject`, so `mediasIDs` holds only
  // numbers, still in the order of picking.
  return (
    <ScreenContainer
      name="tavioMediasPickerMediaSelectionScreen"
      navBar={
        <NavigationBar
          title={project.name}
          goBack={navigation.goBack}
          rightComponent={<SelectAll isAll={isAll} onPress={() => select(isAll ? [] : all)} />}
        />
      }
      bottomBar={
        <ContentBottomBar
          absolute={false}
          rightComponent={
            <NimoButton
              {...testProp('shareTavioMediaBT')}
              title={[translate('tavio.validateSelection'), selected.length && `(${selected.length})`]
                .filter(Boolean)
                .join(' ')}
              colors={colors}
              disabled={!selected.length}
              onPress={() =>
                navigation.navigate('mediasUpload', {
                  projectId,
                  shareProject: selected.includes('plan'),
                  mediasIDs: selected.filter(one => one !== 'plan'),
                })
              }
            />
          }
          style={[shadow, { backgroundColor: colors.backgroundSelector }]}
        />
      }
      style={{ backgroundColor: colors.background }}
    >
      <WhenLoaded project={project} contents="medias">
        <Shareables
          project={project}
          medias={medias}
          selected={selected}
          toggle={one => select(selected.includes(one) ? selected.filter(other => other !== one) : [...selected, one])}
        />
      </WhenLoaded>
    </ScreenContainer>
  )
})

interface ShareablesProps {
  project: ProjectV2
  medias: ProjectMedia[]
  selected: Pickable[]
  /**
   * Takes a picked entry out or adds a new one at the end. Later picks move up: when the second of
   * three is taken out, the third becomes 2.
   */
  toggle: (one: Pickable) => void
}

const Shareables = observer(function Shareables({ project, medias, selected, toggle }: ShareablesProps) {
  // `key` is given to the list by itself below; when it changes, React builds the list anew.
  const { key, cardStyle, flatlistProps } = useColumnsLayout(grid)
  // What the plan's card and the medias' cards have in common. `indexOf` gives -1 for an entry
  // that isn't picked, so its order becomes 0, and the first pick gets 1. The height follows from
  // 16:9: a width of 320 gives 180.
  const card = (one: Pickable) => ({
    order: selected.indexOf(one) + 1,
    size: [cardStyle.minWidth, (cardStyle.minWidth * 9) / 16] as [number, number],
    style: cardStyle,
    toggle: () => toggle(one),
  })
  // `extraData` makes the list draw its cards again when only the selection changes, as `data`
  // alone wouldn't tell it. The plan's card is part of the header and so scrolls with the medias,
  // whose heading is left out when there are none.
  return (
    <FlatList
      {...flatlistProps}
      key={key}
      data={medias}
      extraData={selected}
      keyExtractor={({ id }) => String(id)}
      renderItem={({ item, index }) => <ShareableCard testID={`media${index}BT`} media={item} {...card(item.id)} />}
      decelerationRate="fast"
      showsVerticalScrollIndicator={false}
      ListHeaderComponent={
        <>
          <Heading text={translate('tavio.share3D')} />
          <ShareableCard testID="project3DBT" name={project.name} thumbnail={project.thumbnailURL} {...card('plan')} />
          {medias.length > 0 && <Heading text={translate('tavio.shareImages')} />}
        </>
      }
    />
  )
})

const Heading = ({ text }: { text: string }) => {
  const colors = useThemedColors()
  return (
    <HeadLine>
      <TText category="h3" color={colors.text} accessibilityRole="header">
        {text}
      </TText>
    </HeadLine>
  )
}

/**
 * Two overlapping checks, coloured when everything is picked. The press itself is decided by
 * `Selection`, which clears a full selection and otherwise picks all.
 */
const SelectAll = ({ isAll, onPress }: { isAll: boolean; onPress: () => void }) => {
  const colors = useThemedColors()
  return (
    <PPressable
      {...testProp('selectAllBT', translate('mediasGallery.all'))}
      accessibilityRole="checkbox"
      aria-checked={isAll}
      onPress={onPress}
      style={styles.selectAll}
    >
      <Icon name="check" size={24} color={isAll ? MainColor : colors.textDisabled} />
      <Icon name="check" size={24} color={isAll ? MainColor : colors.textDisabled} style={styles.second} />
    </PPressable>
  )
}

/**
 * Kept outside the component, so each render passes the same object to `useColumnsLayout`.
 */
const grid = { key: 'shareableMediasGrid', aspectRatio: '16/9', spaceBetween: 16 }
/**
 * The second check is pulled up by 18 of its 24, so it lies 6 below the first.
 */
const styles = StyleSheet.create({
  selectAll: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  second: { marginTop: -18 },
})
