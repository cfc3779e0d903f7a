/*
 * Shows a bottom sheet with what can be done to a collection, and hands the choice back to the
 * collection's screen as the actionToPerform param. Nothing is renamed, shared or deleted here.
 * Deletion goes through a confirmation first, while the other choices navigate at once.
 */
import type { NavigationProp, RouteProp } from '@react-navigation/core'
import { StyleSheet, View } from 'react-native'

import { type IconName, NimoBottomSheet, NimoButton, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import { useFavoritesListsStore } from '@/models/collections/FavoritesListsStore'
import type { CollectionsRoutes } from '@/navigation/catalogRoutes'
import { alert } from '@/platform/alert'
import { useThemedColors } from '@/theme'

type Props = {
  route: RouteProp<CollectionsRoutes, 'collectionDetailsOptions'>
  navigation: NavigationProp<CollectionsRoutes>
}
/**
 * Derived from the param of the details route, so an option the route doesn't know fails to
 * compile.
 */
type Action = NonNullable<CollectionsRoutes['collectionDetails']['actionToPerform']>

/** The options of a collection. The choice is carried out by the collection's screen, right below. */
export function CollectionDetailsOptionsScreen({ route, navigation }: Props) {
  const { collectionId } = route.params
  const colors = useThemedColors()
  const collection = useFavoritesListsStore().favoritesList(collectionId)
  // A collection that the store can't find counts as someone else's, which leaves sharing as the
  // one option shown.
  const isMine = collection?.isMine ?? false

  // With pop, the navigator returns to the collectionDetails screen already in the stack instead
  // of pushing a second one. With merge, that screen keeps its other params, such as plannerMode,
  // next to the new action.
  const perform = (actionToPerform: Action) =>
    navigation.navigate('collectionDetails', { id: collectionId, actionToPerform }, { pop: true, merge: true })
  const askDeletion = () =>
    alert(
      translate('favoriteScreen.deleteFavoriteTitle'),
      translate('favoriteScreen.deleteFavoriteMsg'),
      [
        { text: translate('common.cancel'), style: 'cancel' },
        { text: translate('common.ok'), style: 'destructive', onPress: () => perform('delete') },
      ],
      { cancelable: true },
    )
  // Without a fourth argument the button performs its action directly. Deletion passes askDeletion
  // instead, so perform('delete') runs only from the OK button of the alert. The action also names
  // the test ID: 'share' gives 'shareBT'.
  const option = (action: Action, title: string, icon: IconName, onPress = () => perform(action)) => (
    <NimoButton
      {...testProp(`${action}BT`, title)}
      title={title}
      headIcon={icon}
      variant="text"
      color={action === 'delete' ? 'danger' : 'standard'}
      colors={colors}
      onPress={onPress}
    />
  )
  return (
    <NimoBottomSheet
      {...testProp('collectionEditPanel')}
      variant="sheet"
      colors={colors}
      close={() => {
        // Once a choice has navigated away, this sheet has lost the focus, and a late close would
        // otherwise take another screen off the stack.
        if (navigation.isFocused()) navigation.goBack()
      }}
    >
      <View style={styles.options}>
        {isMine && option('rename', translate('favoriteScreen.rename'), 'edit')}
        {option('share', translate('favoriteScreen.share'), 'share')}
        {isMine && option('delete', translate('button.delete'), 'delete', askDeletion)}
      </View>
    </NimoBottomSheet>
  )
}

const styles = StyleSheet.create({ options: { alignItems: 'flex-start' } })
