/*
 * Shows the cover picture on black first, then the form for name and description. Once the picture
 * has loaded, the form replaces it, the thumbnail's place is measured one frame later, and
 * flyPicture is given the start and the end. A picture that fails to load leads to the form
 * without a flight. The form writes each change straight into the shared model, and going on
 * requires a name.
 */
import type { NavigationProp, RouteProp } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { type RefObject, useRef, useState } from 'react'
import { ScrollView, StyleSheet, type TextInput as Field, useWindowDimensions, View } from 'react-native'
import Animated, { FadeIn } from 'react-native-reanimated'

import { IImage, NimoButton, testProp, TextInput } from '@/components'
import { flyPicture } from '@/components/pictures/FlyingPicture'
import { translate } from '@/i18n/translate'
import { AboveKeyboard } from '@/platform/AboveKeyboard'
import { GlobalStyles, Style, TABLET_MAX_WIDTH, useThemedColors } from '@/theme'

import { useGeometryEditorModel } from './GeometryEditorScreensWrapper'
import { PropertyStep } from './PropertyStep'
import type { ImportRoutes } from './importRoutes'
import { useCoverPicture } from './useCoverPicture'

/**
 * Counted in UTF-16 units, as both maxLength and slice do, so one emoji can use up two or more.
 * The slice applies the limit again before the text reaches the model.
 */
const MOST_LETTERS = 300

interface Props {
  route: RouteProp<ImportRoutes, 'geometryEditorProperties'>
  navigation: NavigationProp<ImportRoutes>
}

/** Asks for the name of the model. The cover picture that was just taken flies to its place here. */
export const GeometryEditorDetailsProperties = observer(function GeometryEditorDetailsProperties({
  route,
  navigation,
}: Props) {
  const cover = useCoverPicture(navigation)
  // Owned here because both phases need it: the form attaches it to its thumbnail, and the
  // picture's callback reads it after the picture itself has been removed.
  const thumbnail = useRef<View>(null)
  // Goes only from false to true, so a later change of the cover doesn't bring the first phase
  // back. Until there is a cover, only the black ground shows.
  const [isTaken, setTaken] = useState(false)
  return (
    <View style={[GlobalStyles.flex, styles.dark]}>
      {isTaken ? (
        <Animated.View entering={FadeIn} style={GlobalStyles.flex}>
          <Details navigation={navigation} thumbnail={thumbnail} />
        </Animated.View>
      ) : (
        cover && (
          <TakenPicture
            uri={cover}
            aspectRatio={route.params?.aspectRatio ?? 1}
            thumbnail={thumbnail}
            onTaken={() => setTaken(true)}
          />
        )
      )}
    </View>
  )
})

interface TakenProps {
  uri: string
  aspectRatio: number
  thumbnail: RefObject<View | null>
  onTaken: () => void
}

function TakenPicture({ uri, aspectRatio, thumbnail, onTaken }: TakenProps) {
  const window = useWindowDimensions()
  // The largest size of this ratio that fits the window, centred. For 390 by 844 and ratio 1 it is
  // 390 by 390 at y = 227, where a square frame filling the same window would lie, so the picture
  // seems to stay in place.
  const width = Math.min(window.width, window.height * aspectRatio)
  const height = width / aspectRatio
  const from = { x: (window.width - width) / 2, y: (window.height - height) / 2, width, height }
  // Calling onTaken first mounts the form, which fills the thumbnail's ref. Measuring before that
  // would find no view, and the optional call would skip the flight.
  const fly = () => {
    onTaken()
    // One frame later, as the step below must be drawn first.
    requestAnimationFrame(() =>
      thumbnail.current?.measureInWindow((x, y, w, h) => flyPicture({ uri, from, to: { x, y, width: w, height: h } })),
    )
  }
  return (
    <IImage
      source={{ uri }}
      onLoad={fly}
      onError={onTaken}
      style={[styles.picture, { left: from.x, top: from.y, width, height }]}
    />
  )
}

/**
 * Reads the name and description inside its own observer, so changes to them redraw the form as
 * the user types.
 */
const Details = observer(function Details({
  navigation,
  thumbnail,
}: Pick<Props, 'navigation'> & Pick<TakenProps, 'thumbnail'>) {
  const colors = useThemedColors()
  const model = useGeometryEditorModel()
  // Lets the return key of the name field move on to the description. That field only submits and
  // doesn't blur, so the keyboard can stay open.
  const description = useRef<Field>(null)
  const { name } = model
  // Checks the name itself because submitting the description also calls it, and the disabled
  // button doesn't cover that way.
  const goOn = () => {
    if (name) navigation.navigate('geometryEditorCategoryProperty')
  }
  return (
    <PropertyStep
      name="geometryEditorDetailsScreen"
      step={1}
      title="geometryEditor.details"
      thumbnail={thumbnail}
      buttons={
        <>
          <NimoButton
            {...testProp('cancelBT')}
            title={translate('common.cancel')}
            variant="outlined"
            colors={colors}
            onPress={() => navigation.goBack()}
          />
          <NimoButton
            {...testProp('continueBT')}
            title={translate('common.continue')}
            tailIcon="chevronRight"
            flex
            disabled={!name}
            colors={colors}
            onPress={goOn}
          />
        </>
      }
    >
      <AboveKeyboard>
        <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.form}>
          <TextInput
            {...testProp('productNameInput', translate('common.name'))}
            title={translate('common.name')}
            isRequired
            placeholder={translate('geometryEditor.name')}
            textContentType="name"
            autoCapitalize="sentences"
            returnKeyType="next"
            submitBehavior="submit"
            value={name ?? ''}
            onChangeText={model.setName}
            onSubmitEditing={() => description.current?.focus()}
          />
          <TextInput
            {...testProp('productDescriptionInput', translate('common.description'))}
            ref={description}
            title={translate('common.description')}
            placeholder={translate('geometryEditor.description')}
            autoCapitalize="sentences"
            returnKeyType={name ? 'default' : 'done'}
            multiline
            numberOfLines={7}
            maxLength={MOST_LETTERS}
            value={model.description ?? ''}
            onChangeText={text => model.setDescription(text.slice(0, MOST_LETTERS))}
            onSubmitEditing={goOn}
          />
        </ScrollView>
      </AboveKeyboard>
    </PropertyStep>
  )
})

const styles = StyleSheet.create({
  dark: { backgroundColor: 'black' },
  picture: { position: 'absolute', pointerEvents: 'none' },
  form: {
    gap: Style.spacing.medium.x8,
    width: '100%',
    maxWidth: TABLET_MAX_WIDTH,
    alignSelf: 'center',
    padding: Style.spacing.medium.x8,
  },
})
