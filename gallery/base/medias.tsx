/*
 * Demos of the cards and viewers for pictures and films, fed with the app's own assets so that
 * they need no server. The cards report presses into one line of text at the top of their demo;
 * the viewers are shown at fixed sizes. An address that leads to no picture plays the part of a
 * media still being made.
 */
import { Asset } from 'expo-asset'
import { useState } from 'react'
import { View } from 'react-native'

import { images } from '@/assets/images'
import { TText } from '@/components'
import { translate } from '@/i18n/translate'
import { ImageCard } from '@/screens/media/sized/ImageCard'
import { ImageViewer } from '@/screens/media/sized/ImageViewer'
import { MediaContainer } from '@/screens/media/sized/MediaContainer'
import { VideoCard } from '@/screens/media/sized/VideoCard'
import { useThemedColors, WhiteColor } from '@/theme'

import type { Family } from '../families'
import { Example, Group } from '../parts'

/**
 * `as const` keeps 'cover' as a literal type, which the image props ask for.
 */
const picture = { source: images.imageCatalogLivingRoom.src, resizeMode: 'cover' } as const
/**
 * Nothing is expected at this path, so the load fails and the card shows what it has for that
 * case. Putting a file there would spoil two of the examples.
 */
const missing = { source: { uri: '/missing.jpg' }, resizeMode: 'cover' } as const
/**
 * Reads the address from an asset that is an object with a `uri`. An asset given as a number has
 * none and yields an empty string.
 */
const address = (asset: unknown) => (asset as { uri?: string }).uri ?? ''
/**
 * Turns the bundled film into an address, as `VideoCard` takes a `uri` and not a module. The path
 * in `require` must stay a literal for the bundler to find it, and it is relative to this folder.
 */
const film = Asset.fromModule(
  (require as NodeJS.Require)('../../sandbox/data/videos/bayTable-traditional.mp4') as number,
).uri
const CARD = { width: 240 }

/**
 * The indexes run from 0 to 5 across both groups, so the line at the top tells which card was
 * touched: holding the second picture gives 'held 1'.
 */
function CardsDemo() {
  const colors = useThemedColors()
  const [told, tell] = useState('nothing yet')
  const press = (idx: number | null) => tell(`pressed ${idx}`)
  const hold = (idx: number | null) => tell(`held ${idx}`)
  // Spread into the picture cards only. `VideoCard` names its handler differently, so its props
  // are written out, and it gets none for a long press.
  const cards = { onPressImageCard: press, onLongPressImageCard: hold, style: CARD }
  return (
    <>
      <TText category="normal" color={colors.text}>
        {told}
      </TText>
      <Group title="ImageCard">
        <Example note="a picture">
          <ImageCard {...cards} image={picture} accessibilityLabel="Card 0" idxImageCard={0} />
        </Example>
        <Example note="with something over it">
          <ImageCard
            {...cards}
            image={picture}
            idxImageCard={1}
            component={
              <TText category="normal" color={WhiteColor} style={{ position: 'absolute', left: 12, bottom: 8 }}>
                Living room
              </TText>
            }
          />
        </Example>
        <Example note="still being made">
          <ImageCard
            {...cards}
            image={missing}
            accessibilityLabel={translate('mediasGallery.computing')}
            idxImageCard={2}
          />
        </Example>
        <Example note="still being made, with a fallback">
          <ImageCard {...cards} image={missing} accessibilityLabel="Card 3" idxImageCard={3} showFallback />
        </Example>
      </Group>
      <Group title="VideoCard">
        <Example note="a film">
          <VideoCard
            uri={film}
            isSuccess
            accessibilityLabel="Card 4"
            idxImageCard={4}
            onPressVideoCard={press}
            style={CARD}
          />
        </Example>
        <Example note="still being made">
          <VideoCard uri={film} isSuccess={false} idxImageCard={5} onPressVideoCard={press} style={CARD} />
        </Example>
      </Group>
    </>
  )
}

/**
 * The same picture is put in a frame of 220 by 360 and in one of 360 by 220, which shows how the
 * viewer fits it when the frame is turned. `MediaContainer` gets a plain box of 120 by 80, to show
 * that its content need not be a picture.
 */
const ViewersDemo = () => (
  <>
    <Group title="ImageViewer">
      <Example note="upright">
        <ImageViewer imageURL={address(images.imageCatalogKitchen.src)} width={220} height={360} />
      </Example>
      <Example note="on its side">
        <ImageViewer imageURL={address(images.imageCatalogKitchen.src)} width={360} height={220} />
      </Example>
      <Example note="still being made">
        <ImageViewer imageURL="/missing.jpg" width={220} height={360} />
      </Example>
    </Group>
    <Group title="MediaContainer">
      <Example note="anything can be enlarged">
        <MediaContainer manipEnable width={220} height={220}>
          <View style={{ width: 120, height: 80, backgroundColor: WhiteColor }} />
        </MediaContainer>
      </Example>
    </Group>
  </>
)

export const medias: Family = {
  title: 'Medias',
  entries: [
    { name: 'ImageCard and VideoCard', Demo: CardsDemo },
    { name: 'MediaContainer and ImageViewer', Demo: ViewersDemo },
  ],
}
