import { observer } from 'mobx-react-lite'
import { type ReactElement, useCallback, useEffect, useState } from 'react'
import { StyleSheet } from 'react-native'

import { GridItem, ListError, ProgressiveStaticFlatList, Spinner, testProp, useColumnsLayout } from '@/components'
import { translate } from '@/i18n/translate'
import { type ParameterType, type ParameterValue, useParameterStore } from '@/models/catalog/ParameterStore'
import { MainColor, TransparentColor, useThemedColors } from '@/theme'

const SHOWN_AT_ONCE = 40

interface ParameterGridProps {
  name: string
  /** In the order in which they are fetched. */
  types: readonly ParameterType[]
  tagIds?: readonly number[]
  dbIds?: readonly string[]
  chosen: ParameterValue | undefined
  /** Something may be about to happen to it. */
  marked?: ParameterValue
  header?: ReactElement | null
  onChoose: (value: ParameterValue) => void
  onLongPress?: (value: ParameterValue) => void
}

/** Pictures of all that a parameter can be set to, fetched as the user gets to them. */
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

  const load = useCallback(async () => {
    let hasFailed = false
    for (const type of types) {
      if (await store.fetchParameters(type, tagIds, dbIds)) return
      hasFailed ||= store.status === 'error'
    }
    setState(hasFailed ? 'failed' : 'complete')
  }, [store, types, tagIds, dbIds])
  useEffect(() => void load(), [load])

  const failure = state === 'failed' && (
    <ListError
      retry={() => {
        setState('loading')
        void load()
      }}
      style={styles.clear}
    />
  )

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
      onEndReached={() => !store.isFetching && state !== 'failed' && void load()}
      onEndReachedThreshold={0.6}
      ListFooterComponent={failure || (state === 'loading' ? <Spinner size="small" /> : null)}
      renderItem={({ item: { dbId, type, mediumThumbnail, name: title }, index }) => {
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

const styles = StyleSheet.create({
  clear: { backgroundColor: TransparentColor },
  card: { aspectRatio: 1, borderWidth: 1, borderRadius: 8, overflow: 'hidden' },
  chosen: { borderWidth: 3, borderColor: MainColor },
})
