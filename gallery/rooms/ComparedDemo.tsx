/*
 * Lines up three pictures of each room, under the room's name. `compared` gathers the files by
 * name when the page renders, and `Picture` draws each with its caption. The photographs decide
 * which rooms appear.
 */
import type {} from 'expo/types'

import { StyleSheet, useWindowDimensions, View } from 'react-native'

import { IImage, TText } from '@/components'
import { useThemedColors } from '@/theme'

import { Group } from '../parts'

/**
 * One room three times: photographed, live and ordered. After a change of the light in one of them, this shows whether
 * they still look alike.
 */
export default function ComparedDemo() {
  // From 800 on, the three pictures stand side by side; below that they are stacked.
  const isWide = useWindowDimensions().width >= 800
  return compared().map(({ name, photograph, live, ordered }) => (
    <Group key={name} title={name}>
      <View style={[styles.pictures, isWide && styles.row]}>
        <Picture source={photograph} caption="Photograph" isWide={isWide} />
        <Picture source={live} caption="On foot in the planner" isWide={isWide} />
        <Picture source={ordered} caption="Ordered from there" isWide={isWide} />
      </View>
    </Group>
  ))
}

function Picture({ source, caption, isWide }: { source: number; caption: string; isWide: boolean }) {
  const colors = useThemedColors()
  // Sharing the width equally makes sense only in a row, so the flexible column style is left out
  // when the pictures are stacked.
  return (
    <View style={isWide && styles.column}>
      <IImage source={source} resizeMode="cover" style={styles.picture} />
      <TText category="detail" color={colors.grey700}>
        {caption}
      </TText>
    </View>
  )
}

function compared() {
  // The bundler resolves both folders at build time, so their paths and patterns must remain
  // literals. Subfolders are left out.
  const taken = (require as NodeJS.Require).context('./compared', false, /\.webp$/)
  const photographs = (require as NodeJS.Require).context('../../sandbox/data/homes', false, /\.webp$/)
  // Keys look like "./loft.webp": cutting two characters in front and five behind leaves "loft".
  // The partners are then looked up as "./loft-live.webp" and "./loft-ordered.webp", so every
  // photograph needs both.
  return photographs.keys().map(file => ({
    name: file.slice(2, -'.webp'.length),
    photograph: photographs<number>(file),
    live: taken<number>(file.replace('.webp', '-live.webp')),
    ordered: taken<number>(file.replace('.webp', '-ordered.webp')),
  }))
}

const styles = StyleSheet.create({
  pictures: { width: '100%', gap: 12 },
  row: { flexDirection: 'row' },
  column: { flex: 1 },
  picture: { width: '100%', aspectRatio: 16 / 9, borderRadius: 3 },
})
