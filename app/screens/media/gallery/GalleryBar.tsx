/*
 * Draws the half-transparent strip over the gallery: the way back, the position and date of the
 * media in front, and the buttons that act on it. The screen passes in the list and the index, and
 * the single media picked from them decides what the middle and the right side show.
 * useGalleryActions supplies what the buttons do, and also whether posting is offered. Until a
 * page has reported its index, only the way back is there.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native'

import { NimoAppIconButton, SafeContainer, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import type { ProjectMedia } from '@/models/projects/ProjectMedia'
import { isTablet } from '@/navigation/orientation'
import { GreyColors, useThemedColors, WhiteColor } from '@/theme'

import { useGalleryActions } from './useGalleryActions'

interface Props {
  projectID: string | number
  medias: readonly ProjectMedia[]
  /** Undefined until the first page shows. */
  index: number | undefined
  goBack: () => void
}

/** The number of the media in front, and its actions. */
export function GalleryBar({ projectID, medias, index, goBack }: Props) {
  const colors = useThemedColors()
  const { width, height } = useWindowDimensions()
  // Undefined too if the index lies past the end of the list, so that text and buttons vanish
  // together. Index 0 of 12 medias reads 1/12.
  const media = index === undefined ? undefined : medias[index]
  const { isSaving, save, share, post } = useGalleryActions(projectID, media)
  // A phone on its side loses the post button. A square window counts as on its side, since 400 >
  // 400 is false.
  const hasRoom = height > width || isTablet
  return (
    <SafeContainer edges={EDGES} style={styles.bar}>
      <View style={styles.side}>
        <NimoAppIconButton
          {...testProp('backBT', translate('common.back'))}
          icon="chevronLeft"
          colors={colors}
          onPress={goBack}
        />
      </View>
      <View style={styles.centre}>
        <TText category="h2" color={WhiteColor}>
          {media && index !== undefined ? `${index + 1}/${medias.length}` : ''}
        </TText>
        <TText category="detail" color={GreyColors._200} textAlign="center">
          {media?.displayCreationDate}
        </TText>
      </View>
      <View style={[styles.side, styles.right]}>
        {media && (
          <>
            <NimoAppIconButton
              {...testProp('saveBT', translate('studio.choices.save'))}
              icon="save"
              colors={colors}
              disabled={isSaving}
              isLoading={isSaving}
              onPress={save}
            />
            {hasRoom && post && (
              <NimoAppIconButton
                {...testProp('shareTavioBT', translate('tavio.share'))}
                icon="tavio"
                colors={colors}
                onPress={post}
              />
            )}
            <NimoAppIconButton
              {...testProp('shareBT', translate('discoverScreen.share'))}
              icon="share"
              colors={colors}
              onPress={share}
            />
          </>
        )}
      </View>
    </SafeContainer>
  )
}

/**
 * The bottom edge is left out because the bar is pinned to the top of the screen.
 */
const EDGES = ['left', 'top', 'right'] as const
const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    flexDirection: 'row',
    alignItems: 'center',
    padding: 8,
    backgroundColor: 'rgba(0, 0, 0, 0.5)',
  },
  // Both sides are as wide as the three buttons of one, so that the text between them is centred.
  side: { flexGrow: 1, flexBasis: 3 * 44, flexShrink: 0, flexDirection: 'row' },
  right: { justifyContent: 'flex-end' },
  centre: { flexShrink: 1, alignItems: 'center' },
})
