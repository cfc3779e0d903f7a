/*
 * Lays out the icons, the small pictures and the colours of the app as sheets to look through. The
 * sheets are built from the keys of the glyph, picture and colour collections, so a new drawing or
 * colour appears without a change here. `Sheet` handles the names and the grid and leaves the
 * drawing to a callback, while `Swatches` does the same work for colours.
 */
import { useState, type ReactNode } from 'react'
import { View } from 'react-native'

import { Check, Icon, IImage, type IconName } from '@/components'
import { glyphs } from '@/components/pictures/glyphs'
import { DarkTheme, LightTheme, useThemedColors } from '@/theme'
import * as named from '@/theme/colors'
import { pictures } from '@/theme/icons/pictures'
import { plannerPictures } from '@/theme/icons/plannerPictures'

import type { Family } from '../families'
import { Example, Group } from '../parts'

/** Lets a long name break before each of its words. */
const breakable = (name: string) => name.replace(/([a-z\d])([A-Z])|([_-])/g, '$1$3\u200b$2')

/**
 * All drawings on one sheet. The names can be hidden, to see whether each drawing can be told from its picture alone.
 */
function Sheet({ names, draw }: { names: string[]; draw: (name: string) => ReactNode }) {
  const [isNamed, setNamed] = useState(true)
  // A name such as 'arrowLeft' gets an invisible break before 'Left', and one with an underscore
  // gets it after the underscore, so long names wrap within the narrow cell. Hiding the names
  // swaps the wrapper's type, so React mounts every drawing anew.
  return (
    <>
      <Check text="Names" state={isNamed} toggle={() => setNamed(!isNamed)} />
      <Group style={GRID}>
        {names.map(name =>
          isNamed ? (
            <Example key={name} note={breakable(name)} style={CELL}>
              {draw(name)}
            </Example>
          ) : (
            <View key={name} style={BARE}>
              {draw(name)}
            </View>
          ),
        )}
      </Group>
    </>
  )
}

/**
 * Draws each glyph at 32 and at 18, since a shape that is clear when large can blur when small.
 * The cast is needed because `Object.keys` returns plain strings.
 */
function GlyphsDemo() {
  const { text } = useThemedColors()
  return (
    <Sheet
      names={Object.keys(glyphs)}
      draw={name => (
        <View style={PAIR}>
          <Icon name={name as IconName} size={32} color={text} />
          <Icon name={name as IconName} size={18} color={text} />
        </View>
      )}
    />
  )
}

/**
 * On a name found in both collections the planner's picture wins, being spread last, and the other
 * is not shown.
 */
const allPictures: Record<string, number> = { ...pictures, ...plannerPictures }

function PicturesDemo() {
  const { text } = useThemedColors()
  // Sorting touches only the fresh array of keys. The default order puts capitals before small
  // letters.
  return (
    <Sheet
      names={Object.keys(allPictures).sort()}
      draw={name => <IImage source={allPictures[name]} size={32} tintColor={text} />}
    />
  )
}

/**
 * Drops every value that is not a string, such as a nested group of colours. The border keeps a
 * swatch visible when its colour equals the background.
 */
const Swatches = ({ colors }: { colors: Record<string, unknown> }) => (
  <Group style={GRID}>
    {Object.entries(colors)
      .filter(([, color]) => typeof color === 'string')
      .map(([name, color]) => (
        <Example key={name} note={name} style={CELL}>
          <View
            style={{
              width: 56,
              height: 36,
              borderRadius: 7,
              borderWidth: 1,
              borderColor: named.GreyColor,
              backgroundColor: String(color),
            }}
          />
        </Example>
      ))}
  </Group>
)

/**
 * These constants stand below the components that use them, which works because they are read at
 * render, after the module has run.
 */
const GRID = { gap: 4, alignItems: 'flex-start' } as const
const CELL = { width: 92, paddingVertical: 8, paddingHorizontal: 2 }
const BARE = { padding: 7 }
const PAIR = { flexDirection: 'row', alignItems: 'center', gap: 4 } as const

export const drawings: Family = {
  title: 'Icons and colours',
  entries: [
    { name: 'Icons of the font', Demo: GlyphsDemo },
    { name: 'Small pictures', Demo: PicturesDemo },
    { name: 'Colours, light', Demo: () => <Swatches colors={LightTheme.colors} /> },
    { name: 'Colours, dark', Demo: () => <Swatches colors={DarkTheme.colors} /> },
    {
      name: 'Named colours',
      // `GreyColors` is a collection, so the first sheet filters it out and it needs a sheet of
      // its own.
      Demo: () => (
        <>
          <Swatches colors={named} />
          <Swatches colors={named.GreyColors} />
        </>
      ),
    },
  ],
}
