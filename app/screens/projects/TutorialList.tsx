/*
 * Draws a horizontal row of film tiles and the framed footer that holds it. `TutorialList` makes a
 * tile for each entry of `data`, and a press hands its `url` to `links`. `TutorialFooter` puts
 * that row into a box in the colours of the light or dark theme. It hides the box without
 * unmounting it, so the height of the list around it doesn't jump.
 */
import { StyleSheet, View } from 'react-native'

import { AssetImage, NetworkImage, PPressable, RVLHorizontalList, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import { links } from '@/platform/links'
import {
  BlackColor,
  GlobalStyles,
  GreyColors,
  Style,
  transformAlpha,
  useIsDark,
  useThemedColors,
  WhiteColor,
} from '@/theme'

import type { Tutorial } from './tutorials'

/** Films that explain the planner. They open outside the app. */
export function TutorialList({ data }: { data: readonly Tutorial[] }) {
  const colors = useThemedColors()
  return (
    <RVLHorizontalList
      testID="projectListTutoCaroussel"
      title={translate('project.list.tuto.title')}
      subtitle={translate('project.list.tuto.desc')}
      bounces={false}
      paddingHorizontal={SIDE}
      titleStyle={styles.title}
      colors={colors}
      data={data}
      renderItem={({ item: { name, thumbnail, url }, index }) => (
        <PPressable
          {...testProp(`tutorial${index}BT`, name)}
          accessibilityRole="link"
          onPress={() => void links.open(url)}
          style={styles.tile}
        >
          <View style={styles.picture}>
            <NetworkImage uri={thumbnail} style={GlobalStyles.full} />
            <View style={styles.play}>
              <AssetImage asset="Video" size={36} tintColor={WhiteColor} />
            </View>
          </View>
          <TText category="h3" color={colors.text} numberOfLines={3}>
            {name}
          </TText>
        </PPressable>
      )}
    />
  )
}

/** The films below the user's projects. Their place is kept free while the projects load. */
export function TutorialFooter({ data, isVisible }: { data: readonly Tutorial[]; isVisible: boolean }) {
  // When hidden, the footer is still laid out: `opacity: 0` keeps its height, which returning null
  // would not.
  const look = useIsDark() ? styles.dark : styles.light
  return (
    <View {...(!isVisible && HIDDEN)} style={[styles.footer, look, !isVisible && styles.hidden]}>
      <TutorialList data={data} />
    </View>
  )
}

/**
 * Opacity alone would leave unseen tiles open to presses and screen readers. On the web `inert`
 * stops the first and `aria-hidden` the second.
 */
const HIDDEN = { inert: true, 'aria-hidden': true } as const
/**
 * Used for the row and for its title, so that both keep the same inset.
 */
const SIDE = 20
/**
 * Of a tile's height of 217 the picture takes 155 and the gap 4, which leaves 58 for a name of up
 * to three lines.
 */
const PICTURE = 155
const styles = StyleSheet.create({
  title: { paddingLeft: SIDE, marginBottom: 0 },
  tile: { width: 277, height: 217, gap: 4 },
  picture: {
    width: '100%',
    height: PICTURE,
    borderRadius: Style.borderRadius.x4,
    borderWidth: Style.border.standard,
    borderColor: GreyColors._100,
    overflow: 'hidden',
  },
  play: {
    position: 'absolute',
    top: 0,
    right: 0,
    bottom: 0,
    left: 0,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: transformAlpha(BlackColor, 0.2),
  },
  footer: {
    marginTop: 14,
    marginBottom: 20,
    paddingVertical: 20,
    borderRadius: Style.borderRadius.x3,
    borderWidth: Style.border.standard,
    overflow: 'hidden',
  },
  dark: { backgroundColor: '#020512', borderColor: '#494A4F' },
  light: { backgroundColor: 'white', borderColor: GreyColors._100 },
  hidden: { opacity: 0 },
})
