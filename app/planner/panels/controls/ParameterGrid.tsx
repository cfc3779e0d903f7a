/*
 * Shows the store's entries for some parameter types in four columns and has the store fetch more
 * as the end comes near. The entries live in the store; this component holds just the state of its
 * own loading, which decides between spinner, error and plain end. Choosing is left to the caller,
 * who gets the id and type of the touched card and passes the chosen value back in.
 */
import { observer } from 'mobx-react-lite'
import { type ReactElement, useCallback, useEffect, useRef, useState } from 'react'
import { StyleSheet } from 'react-native'

import { GridItem, ListError, ProgressiveStaticFlatList, Spinner, testProp, useColumnsLayout } from '@/components'
import { translate } from '@/i18n/translate'
import { type ParameterType, type ParameterValue, useParameterStore } from '@/models/catalog/ParameterStore'
import { MainColor, TransparentColor, useThemedColors } from '@/theme'

/**
 * Serves both as the number of cards at the start and as the size of each further slice.
 */
const SHOWN_AT_ONCE = 40

interface ParameterGridProps {
  name: string
  /** In the order in which they are fetched. */
  types: readonly ParameterType[]
  tagIds?: readonly number[]
  dbIds?: readonly string[]
  chosen: ParameterValue | undefined
  /** Shown as marked, for example while the user is asked whether to delete it. */
  marked?: ParameterValue
  header?: ReactElement | null
  onChoose: (value: ParameterValue) => void
  onLongPress?: (value: ParameterValue) => void
}

/** Pictures of all values of a parameter, loaded while the user scrolls. */
export const ParameterGrid = observer(function ParameterGrid({
  name,
  types,
  tagIds,
  dbIds,
  chosen,
  marked,
  header,
  onChoose,
  onLongPress,
}: ParameterGridProps) {
  const colors = useThemedColors()
  const store = useParameterStore()
  const [state, setState] = useState<'loading' | 'complete' | 'failed'>('loading')
  const { key, cardStyle, flatlistProps } = useColumnsLayout({ key: name, numColumns: 4, spaceBetween: 8 })
  const choices = store.getParameters(types, tagIds, dbIds)

  /** Whether this list loads a page. The store's own status would include other lists, and hold up the next page. */
  const isUnderWay = useRef(false)
  // Goes through the types in order and stops at the first whose fetch reports success; the state
  // then stays 'loading', as more may follow. A failed type doesn't end the loop: if the first of
  // two fails and the second succeeds, the outcome is 'loading', not 'failed'. If none succeeds
  // and none fails, the list is complete.
  const load = useCallback(async () => {
    // The end of the list can be reported again during a fetch; such calls are dropped. A ref
    // takes effect at once, where state would wait for the next render.
    if (isUnderWay.current) return
    isUnderWay.current = true
    let outcome: typeof state = 'complete'
    for (const type of types) {
      if (await store.fetchParameters(type, tagIds, dbIds)) {
        outcome = 'loading'
        break
      }
      if (store.status === 'error') outcome = 'failed'
    }
    isUnderWay.current = false
    setState(outcome)
  }, [store, types, tagIds, dbIds])
  // Loads at the start and again whenever load changes, which happens with a new array for types,
  // tagIds or dbIds. Callers must therefore keep these arrays stable: one built inline would start
  // a load after each render.
  useEffect(() => void load(), [load])

  const failure = state === 'failed' && (
    <ListError
      retry={() => {
        // Set before loading, so that the error gives way to the spinner and scrolling may load
        // again.
        setState('loading')
        void load()
      }}
      style={styles.clear}
    />
  )

  // With loading over and nothing to show, the list is left out, but the header stays, with the
  // error below it after a failure.
  if (state !== 'loading' && !choices.length)
    return (
      <>
        {header}
        {failure}
      </>
    )
  return (
    <ProgressiveStaticFlatList
      key={key}
      {...flatlistProps}
      data={choices}
      extraData={[chosen, marked]}
      ListHeaderComponent={header}
      forceHeaderComponent
      keyExtractor={({ dbId, type }) => `${dbId}${type}`}
      showsVerticalScrollIndicator={false}
      nbItemToShowAtStart={SHOWN_AT_ONCE}
      slice={SHOWN_AT_ONCE}
      onEndReached={() => state !== 'failed' && void load()}
      onEndReachedThreshold={0.6}
      ListFooterComponent={failure || (state === 'loading' ? <Spinner size="small" /> : null)}
      renderItem={({ item: { dbId, type, mediumThumbnail, name: title }, index }) => {
        // Compares the same pair that makes up the card's key, since an id may occur under two
        // types.
        const isIt = (value: ParameterValue | undefined) => dbId === value?.dbId && type === value.type
        return (
          <GridItem
            {...testProp(`${name}${index}BT`, title ?? `${translate('spoken.picture')} ${index + 1}`)}
            aria-pressed={isIt(chosen)}
            source={{ uri: mediumThumbnail }}
            colors={colors}
            onPress={() => onChoose({ dbId, type })}
            onLongPress={onLongPress && (() => onLongPress({ dbId, type }))}
            style={[
              cardStyle,
              styles.card,
              { borderColor: colors.backgroundPaperPanel },
              isIt(chosen) && styles.chosen,
              isIt(marked) && [styles.chosen, { borderColor: colors.errorMain }],
            ]}
          />
        )
      }}
    />
  )
})

/**
 * Later styles win: a chosen card replaces the thin border, and a marked one then takes the error
 * colour over the main colour.
 */
const styles = StyleSheet.create({
  clear: { backgroundColor: TransparentColor },
  card: { aspectRatio: 1, borderWidth: 1, borderRadius: 8, overflow: 'hidden' },
  chosen: { borderWidth: 3, borderColor: MainColor },
})
