/*
 * Shows a bottom sheet with two steps, switched by `isNaming`: the list of collections and the
 * field for a new name. One `useAddition` serves both, so its `target` holds back the buttons of
 * either step while something is being added. The sheet's header and footer follow the step, while
 * `Choices` loads the collections and shows an error, a loader or the cards. The addition gets
 * `close`, which does nothing once the sheet has lost focus.
 */
import type { NavigationProp, RouteProp } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import {
  FullScreenLoaderActivity,
  ListError,
  NimoBottomSheet,
  type NimoBottomSheetProps,
  useColumnsLayoutV2,
} from '@/components'
import { translate } from '@/i18n/translate'
import { useFavoritesListsStore } from '@/models/collections/FavoritesListsStore'
import { useNeeded } from '@/models/useNeeded'
import type { RootRoutes } from '@/navigation/routes'
import { GlobalStyles, TransparentColor, useThemedColors } from '@/theme'

import { CollectionChoice } from './CollectionChoice'
import { CollectionNameField } from './CollectionNameField'
import { useAddition } from './useAddition'

/** The routes of the app's stack, or of the catalog's over the planner. */
type Props = {
  route: RouteProp<RootRoutes, 'addToFavorite'>
  navigation: Pick<NavigationProp<RootRoutes>, 'isFocused' | 'goBack'>
}
type Addition = ReturnType<typeof useAddition>

/** Lets the user choose the collection for a product or a picture, or name a new one for it. */
export function AddToFavoriteScreen({ route, navigation }: Props) {
  const [isNaming, setNaming] = useState(false)
  // Kept here and not in the field, so going back to the list and returning doesn't lose the typed
  // name.
  const [name, setName] = useState('')
  // The user may have closed the sheet before the server answered.
  const close = () => {
    if (navigation.isFocused()) navigation.goBack()
  }
  const addition = useAddition(route.params, close)

  // The button that validates needs more than spaces in the name, and shows as loading while
  // `target` is set. The way back from naming leads to the list, the way back from the list closes
  // the sheet.
  const sheet: Pick<NimoBottomSheetProps, 'headerProps' | 'footerProps'> = isNaming
    ? {
        headerProps: {
          variant: 'section',
          leftBT: { key: 'back', title: translate('common.back'), onPress: () => setNaming(false) },
        },
        footerProps: {
          buttons: [
            {
              testID: 'validateCollectionNameBT',
              title: translate('button.validate'),
              disabled: !name.trim(),
              isLoading: addition.target !== undefined,
              onPress: () => void addition.addToNew(name),
            },
          ],
        },
      }
    : {
        headerProps: {
          variant: 'section',
          leftBT: {
            key: 'addToCollection',
            title: translate('catalog.addNewCollection'),
            label: translate('common.back'),
            onPress: close,
          },
        },
        footerProps: {
          buttons: [
            {
              testID: 'addToNewCollectionBT',
              title: translate('catalog.addNewCollection'),
              disabled: addition.target !== undefined,
              onPress: () => setNaming(true),
            },
          ],
        },
      }
  return (
    <NimoBottomSheet colors={useThemedColors()} close={close} {...sheet}>
      {isNaming ? (
        <CollectionNameField name={name} onChange={setName} submit={() => void addition.addToNew(name)} />
      ) : (
        <Choices {...addition} />
      )}
    </NimoBottomSheet>
  )
}

/**
 * An observer of its own, as the screen around it isn't one: reading the store here makes the list
 * follow it.
 */
const Choices = observer(function Choices({ add, isIn, target }: Addition) {
  const store = useFavoritesListsStore()
  const { cardStyle, onLayout } = useColumnsLayoutV2(grid)
  const { hasFailed, retry } = useNeeded(
    () => store.firstFetchNeeded,
    () => store.fetchFavoritesList(),
  )
  // Without the user's collections only the default one would show, and adding to it would create a second one with its
  // name.
  if (store.firstFetchNeeded && hasFailed) return <ListError retry={retry} style={styles.clear} />
  // Comes after the check for failure: `firstFetchNeeded` is still true then, and the loader would
  // hide the retry.
  if (store.firstFetchNeeded || store.isFetching) return <FullScreenLoaderActivity style={styles.clear} />
  // While one collection is being filled, each card is busy but only that one shows progress; it
  // is recognized by identity, not by its ID.
  return (
    <ScrollView showsVerticalScrollIndicator={false} bounces={false} style={GlobalStyles.flex}>
      <View onLayout={onLayout} style={styles.cards}>
        {store.userFavoritesList.map((collection, index) => (
          <CollectionChoice
            key={collection.id}
            collection={collection}
            index={index}
            isIn={isIn(collection)}
            isBusy={target !== undefined}
            isAdding={target === collection}
            onPress={() => void add(collection)}
            style={cardStyle}
          />
        ))}
      </View>
    </ScrollView>
  )
})

const GAP = 12
/**
 * The gaps equal those of `cards`, so that the columns are worked out with the spacing they are
 * laid out with. Only landscape tablets get two columns.
 */
const grid = {
  key: 'addToFavoritesList',
  columnGap: GAP,
  rowGap: GAP,
  numColumnsPerTarget: { portrait: 1, landscape: 1, tabletPortrait: 1, tabletLandscape: 2 },
}
const styles = StyleSheet.create({
  clear: { backgroundColor: TransparentColor },
  cards: { flexDirection: 'row', flexWrap: 'wrap', gap: GAP, paddingBottom: GAP },
})
