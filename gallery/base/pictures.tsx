/*
 * Demos of the components that show pictures: local and remote images, placeholders, stills of
 * videos and QR codes. Remote ones are given the address of a bundled picture, or a path that
 * leads nowhere, so success and failure can both be seen without a server. Most examples share one
 * frame, which makes their results easy to compare.
 */
import { View } from 'react-native'

import { images } from '@/assets/images'
import {
  AssetImage,
  IImage,
  NetworkImage,
  PagePlaceholder,
  Placeholder,
  PlaceholderFade,
  TText,
  VideoPreview,
} from '@/components'
import { QRCode } from '@/components/pictures/QRCode'
import { BlackColor, useThemedColors, WhiteColor } from '@/theme'

import type { Family } from '../families'
import { Example, Group } from '../parts'

// The address of a picture of the app, which stands in for one from the network.
const address = (picture: unknown) => (picture as { uri?: string }).uri ?? null
/**
 * Both QR codes hold this same text, so they differ only in their sizes.
 */
const INVITATION = 'https://www.example.test/en/project/emma/riverside-flat'
const FRAME = { width: 160, height: 110, borderRadius: 7 }

/**
 * Shows the four ends a load can come to: loaded, failed with a fallback, failed without one, and
 * no address at all. The last passes null, where the failed ones pass a path that cannot be
 * loaded.
 */
function NetworkImageDemo() {
  const { placeholder1, placeholder2 } = useThemedColors()
  // Fills whatever frame it is put in. It serves as the placeholder of the first example and as
  // the fallback of the last.
  const shimmer = (
    <Placeholder
      reverse
      colors={[placeholder1, placeholder2, placeholder1]}
      style={{ width: '100%', height: '100%' }}
    />
  )
  return (
    <Group>
      <Example note="loaded">
        <NetworkImage uri={address(images.imageCatalogLivingRoom.src)} placeholder={shimmer} style={FRAME} />
      </Example>
      <Example note="failed, with a fallback">
        <NetworkImage
          uri="/missing.jpg"
          fallback={
            <TText color={BlackColor} style={{ padding: 8 }}>
              No picture
            </TText>
          }
          style={FRAME}
        />
      </Example>
      <Example note="failed, without">
        <NetworkImage uri="/missing.jpg" style={FRAME} />
      </Example>
      <Example note="no address">
        <NetworkImage uri={null} fallback={shimmer} style={FRAME} />
      </Example>
    </Group>
  )
}

/**
 * In the rows of three, `index` gives each placeholder its place and `nbItems` the length of the
 * row, so both must match the list. A changed row length has to be changed in both spots.
 */
function PlaceholderDemo() {
  const { placeholder1, placeholder2 } = useThemedColors()
  // The width of 96 is written after the spread, so it replaces the 160 of the frame while the
  // height of 110 stays.
  return (
    <>
      <Group title="Alone">
        <Placeholder style={FRAME} />
        <Placeholder reverse colors={[placeholder1, placeholder2, placeholder1]} style={FRAME} />
        <PagePlaceholder style={FRAME} />
      </Group>
      <Group title="One after the other">
        {[0, 1, 2].map(index => (
          <Placeholder key={index} index={index} nbItems={3} duration={2000} style={{ ...FRAME, width: 96 }} />
        ))}
      </Group>
      <Group title="PlaceholderFade">
        {[0, 1, 2].map(index => (
          <PlaceholderFade key={index} index={index} nbItems={3} duration={1500} style={{ ...FRAME, width: 96 }} />
        ))}
      </Group>
    </>
  )
}

/**
 * All four modes draw the same source at the same size, and the background colour shows where the
 * picture leaves its box uncovered. The assets then go through the three ways of giving a size:
 * left out, one number, and a pair. The last one also has a child drawn over it.
 */
function ImageDemo() {
  const { card, text } = useThemedColors()
  const source = images.imageCatalogLivingRoom.src
  return (
    <>
      <Group title="IImage">
        {(['contain', 'cover', 'stretch', 'center'] as const).map(mode => (
          <Example key={mode} note={mode}>
            <IImage source={source} size={[120, 160]} resizeMode={mode} backgroundColor={card} />
          </Example>
        ))}
      </Group>
      <Group title="AssetImage">
        <AssetImage asset="House" tintColor={text} />
        <AssetImage asset="Renovation" size={48} tintColor={text} />
        <AssetImage asset="RenderProcessing" size={[160, 110]} resizeMode="cover">
          <View style={{ flex: 1, justifyContent: 'flex-end' }}>
            <TText category="desc" color={WhiteColor}>
              Drawn over it
            </TText>
          </View>
        </AssetImage>
      </Group>
    </>
  )
}

/**
 * `address` can give null, which is turned into an empty string for `uri`. The second example has
 * a path without a video, so that the fallback is seen.
 */
const VideoPreviewDemo = () => (
  <Group>
    <Example note="a picture's address">
      <VideoPreview uri={address(images.imageCatalogKitchen.src) ?? ''} style={FRAME} />
    </Example>
    <Example note="a video that is not there">
      <VideoPreview
        uri="/missing.mp4"
        fallback={
          <TText color={BlackColor} style={{ padding: 8 }}>
            No still
          </TText>
        }
        style={FRAME}
      />
    </Example>
  </Group>
)

/**
 * The logo takes 30 of 100 in the small code and 60 of 250, or 24%, in the large one. It hides a
 * part of the code, so after a change of either number the result should still be tried with a
 * reader.
 */
const QRCodeDemo = () => (
  <Group>
    <Example note="to be made larger">
      <QRCode text={INVITATION} size={100} logoSize={30} />
    </Example>
    <Example note="to be read from a screen">
      <QRCode text={INVITATION} size={250} logoSize={60} />
    </Example>
  </Group>
)

/**
 * The order here is the order in the gallery's list, and differs from that of the components
 * above.
 */
export const pictures: Family = {
  title: 'Pictures',
  entries: [
    { name: 'IImage and AssetImage', Demo: ImageDemo },
    { name: 'NetworkImage', Demo: NetworkImageDemo },
    { name: 'Placeholder', Demo: PlaceholderDemo },
    { name: 'VideoPreview', Demo: VideoPreviewDemo },
    { name: 'QRCode', Demo: QRCodeDemo },
  ],
}
