/*
 * Puts the picture search on screen: a header that closes it and, below, the view that fits the
 * current state of the search. MediasSelector calls useRoomPictures once and passes the result
 * down, so the field, the grid and the buttons work on the same text, filters and choice. Found
 * turns the state into a landing page, a message or the grid, and Bar gives three of these states
 * their main button. From the results, that button leads on to the computing of proposals.
 */
import { observer } from 'mobx-react-lite'
import { StyleSheet, View } from 'react-native'

import { ContentBottomBar, Header, NimoButton, Spinner, testProp } from '@/components'
import { AutofurnishNoImageIcon } from '@/components/pictures/pictureIcons'
import { translate } from '@/i18n/translate'
import { MainColor, useShadow, useThemedColors } from '@/theme'

import { Landing } from './Landing'
import { PictureGrid } from './PictureGrid'
import { SearchMessage } from './SearchMessage'
import { type RoomPictures, useRoomPictures } from './useRoomPictures'

/** Lets the user find and choose pictures of rooms: theirs will be furnished like them. */
export const MediasSelector = observer(function MediasSelector() {
  const colors = useThemedColors()
  // Calling this hook also starts a search and resets the run when the screen gets focus, so views
  // further down must take its result as a prop and not call it again. The state is worked out
  // during this render, which is why this component is the observer.
  const pictures = useRoomPictures()
  return (
    <View {...testProp('mediasSelector')} style={[styles.screen, { backgroundColor: colors.backgroundPaperPanel }]}>
      <Header title={translate('autoFurnish.selectMedias.header')} onClose={pictures.close} colors={colors} />
      <Found pictures={pictures} />
    </View>
  )
})

/**
 * Needs no observer of its own, since state and chosen arrive ready from the parent's render. The
 * switch has a case for each value that stateOf can return; a new state needs a case here, or
 * nothing is drawn below the header.
 */
function Found({ pictures }: { pictures: RoomPictures }) {
  const colors = useThemedColors()
  const { state, chosen } = pictures
  switch (state) {
    case 'landing':
      return <Landing {...pictures} />
    case 'searching':
      return (
        <SearchMessage
          pictures={pictures}
          title={translate('autoFurnish.selectMedias.loading')}
          subtitle={translate('autoFurnish.selectMedias.loadingDescription')}
        >
          <Spinner size="large" color={MainColor} />
        </SearchMessage>
      )
    // Comes up only after the user has asked for something; before that, a failed search shows the
    // landing page. Retry repeats the text in the field, or the last stored prompt if the field is
    // blank.
    case 'error':
      return (
        <>
          <SearchMessage
            pictures={pictures}
            title={translate('autoFurnish.selectMedias.errorTitle')}
            subtitle={translate('autoFurnish.selectMedias.errorDescription')}
          />
          <Bar id="retrySearchBT" title={translate('autoFurnish.selectMedias.retry')} onPress={pictures.retry} />
        </>
      )
    // The button leaves the screen here. To try other words, the user has the search field within
    // the message.
    case 'noResult':
      return (
        <>
          <SearchMessage
            pictures={pictures}
            picture={AutofurnishNoImageIcon([styles.picture, { tintColor: colors.card }])}
            title={translate('autoFurnish.noImage.title')}
            subtitle={translate('discoverScreen.noresultFiltered')}
          />
          <Bar id="noResultFoundBT" title={translate('autoFurnish.noImage.button')} onPress={pictures.close} />
        </>
      )
    case 'results': {
      // The count is added only when something is chosen: with three pictures the title ends in
      // "(3)", with none it stands alone and the button is disabled.
      const title = translate('autoFurnish.selectMedias.button')
      return (
        <>
          <PictureGrid {...pictures} />
          <Bar
            id="addBT"
            title={chosen.length ? `${title} (${chosen.length})` : title}
            disabled={!chosen.length}
            onPress={pictures.furnish}
          />
        </>
      )
    }
  }
}

/**
 * The id is taken out of the props so that it goes to testProp alone; the rest is spread onto the
 * button. The title doubles as the spoken label, so a count in it is read out too.
 */
function Bar({ id, ...button }: { id: string; title: string; disabled?: boolean; onPress: () => void }) {
  const colors = useThemedColors()
  const shadow = useShadow('up')
  return (
    <ContentBottomBar
      absolute={false}
      leftComponent={<NimoButton {...testProp(id, button.title)} {...button} colors={colors} />}
      style={[shadow, styles.bar, { backgroundColor: colors.backgroundSelector }]}
    />
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  picture: { width: 150, height: 150 },
  bar: { paddingBottom: 16 },
})
