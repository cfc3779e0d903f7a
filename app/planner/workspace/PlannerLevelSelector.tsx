/*
 * Lists the project's levels in a popover and sends the page the commands to open, add or remove
 * one. Each command answers with the new list, which goes to the parent through setLevels and
 * comes back as a prop. Commands run one after another, and a level's position is looked up only
 * when its command starts, because the one before may have moved it.
 */
import { Fragment, useRef } from 'react'
import { StyleSheet, View } from 'react-native'

import { NimoButton, TText } from '@/components'
import { getLevelNameFromNumber } from '@/i18n/levels'
import { translate } from '@/i18n/translate'
import type { Layout } from '@/plannerHost/PlannerState'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import { Logger } from '@/services/Logger'
import { handleError } from '@/services/api/handleError'
import type { PlannerLevelEntry } from '@/services/planner/vocabulary'
import { useLiveRef } from '@/services/useLiveRef'
import { GreyColor, useThemedColors } from '@/theme'

import { ItemHeight, PlannerSelector } from './PlannerSelector'
import { SwipeToDelete } from './SwipeToDelete'
import type { PlannerSelectorAnchor } from './selectors'

interface PlannerLevelSelectorProps {
  plannerSelectorAnchor: PlannerSelectorAnchor
  plannerLayout: Layout
  /** From the lowest to the highest, as the page keeps them. */
  levels: PlannerLevelEntry[]
  setLevels: (levels: PlannerLevelEntry[]) => void
  /**
   * Without it the levels can still be opened, but not added or removed.
   */
  isEdit: boolean
  close: () => void
}

/** The levels of the project: opens, adds and removes them. */
export function PlannerLevelSelector({
  plannerSelectorAnchor,
  plannerLayout,
  levels,
  setLevels,
  isEdit,
  close,
}: PlannerLevelSelectorProps) {
  const colors = useThemedColors()
  const send = useLevelCommand(levels, setLevels)
  // After a failure the popover stays open, so the user can try again.
  const closeWhenDone = (isDone: boolean) => {
    if (isDone) close()
  }
  const add = (command: 'addFloor' | 'addBasement') =>
    void send('Fail to add level', () => [command]).then(closeWhenDone)
  const load = ({ levelNumber }: PlannerLevelEntry) =>
    void send('Fail to load level', placeOf => ['loadFloor', placeOf(levelNumber)]).then(closeWhenDone)
  // Doesn't close the popover, so that several levels can be removed in a row.
  const remove = ({ levelNumber }: PlannerLevelEntry) =>
    void send('Fail to remove level', placeOf => ['removeFloor', placeOf(levelNumber)])

  const separator = <View style={[styles.separator, { backgroundColor: colors.border }]} />
  const addButton = (command: 'addFloor' | 'addBasement', corners: object) => (
    <NimoButton
      testID={`${command}BT`}
      variant="text"
      title={`+ ${translate(`taxonomy.level.${command}`)}`}
      colors={colors}
      onPress={() => add(command)}
      style={corners}
    />
  )
  // The highest level stands on top: levels -1, 0 and 1 show as 1, 0, -1. The button for a floor
  // therefore sits above the list and the one for a basement below it.
  return (
    <PlannerSelector
      plannerSelectorAnchor={plannerSelectorAnchor}
      plannerLayout={plannerLayout}
      backgroundColor={colors.backgroundPaperPanel}
      close={close}
    >
      {isEdit && (
        <>
          {addButton('addFloor', styles.squareBelow)}
          {separator}
        </>
      )}
      {levels.toReversed().map(entry => {
        const { index, name, levelNumber, isCurrent } = entry
        // A sole level can be neither opened nor removed. With several, the current one is
        // disabled. The lowest level, the first of the list, is shown last and has no line below
        // it.
        const isOnly = levels.length === 1
        return (
          <Fragment key={`${name} ${levelNumber} ${isCurrent}`}>
            <View style={isOnly && styles.untouchable}>
              <SwipeToDelete
                testID={`floor${index}Item`}
                index={index}
                onPress={() => load(entry)}
                onDelete={() => remove(entry)}
                disabled={!isEdit || isCurrent}
              >
                <View style={[styles.item, { backgroundColor: colors.backgroundPaperPanel }]}>
                  <TText category="desc" color={isCurrent ? colors.primaryMain : GreyColor} style={styles.name}>
                    {getLevelNameFromNumber(levelNumber)}
                    {isCurrent && ' ✓'}
                  </TText>
                </View>
              </SwipeToDelete>
            </View>
            {entry !== levels[0] && (
              <View style={[styles.separator, styles.short, { backgroundColor: colors.border }]} />
            )}
          </Fragment>
        )
      })}
      {isEdit && (
        <>
          {separator}
          {addButton('addBasement', styles.squareAbove)}
        </>
      )}
    </PlannerSelector>
  )
}

/**
 * Adding needs no position; the other two name the level by its index in the page's list, not by
 * its level number.
 */
type Command = ['addFloor' | 'addBasement'] | ['loadFloor' | 'removeFloor', position: number]

/**
 * Sends the commands for levels one at a time, as each changes the positions of the levels. While one runs, a second
 * press is ignored as a slip, except for removals: two rows may well be swiped away together.
 */
function useLevelCommand(levels: PlannerLevelEntry[], setLevels: (levels: PlannerLevelEntry[]) => void) {
  const { runAndWait } = usePlannerServices()
  // Also written to directly after each answer, so that a waiting removal sees the new list
  // without depending on a render in between.
  const newest = useLiveRef(levels)
  const running = useRef<Promise<boolean>>(undefined)

  const carryOut = async (context: string, commandFor: (placeOf: (levelNumber: number) => number) => Command) => {
    try {
      // Say levels 0, 1 and 2 stand at positions 0, 1 and 2, and the first two are swiped away. If
      // the first answer lists 1 and 2, level 1 is now at position 0, and that is what the second
      // command sends.
      const [name, position] = commandFor(levelNumber =>
        newest.current.findIndex(entry => entry.levelNumber === levelNumber),
      )
      // The level is gone from the list, so nothing is sent. For an added level the position is
      // undefined, which passes.
      if (position === -1) return false
      newest.current = await (position === undefined ? runAndWait(name) : runAndWait(name, position))
      setLevels(newest.current)
      return true
    } catch (error) {
      // The error is logged, shown and turned into false. As the promise thus doesn't reject, a
      // removal waiting behind it still runs.
      Logger.captureException(context, error)
      handleError({ message: error })
      return false
    }
  }
  return async (context: string, commandFor: Parameters<typeof carryOut>[1]): Promise<boolean> => {
    // The context text decides here, not the command: it must contain "remove" for a removal to be
    // queued, so rewording it changes the behaviour.
    if (running.current && !context.includes('remove')) return false
    // With nothing running this starts at once; otherwise it waits for the command before it.
    const command = Promise.resolve(running.current).then(() => carryOut(context, commandFor))
    // Set before the first await, so that a second press in the meantime already finds it.
    running.current = command
    const isDone = await command
    // Clears the slot only if no later command has taken it. When the first of two removals ends,
    // the slot holds the second and has to stay, or a press could start a command beside it.
    if (running.current === command) running.current = undefined
    return isDone
  }
}

const styles = StyleSheet.create({
  separator: { height: 1, width: '100%' },
  short: { width: '80%', alignSelf: 'center' },
  item: { height: ItemHeight, alignItems: 'center', justifyContent: 'center' },
  name: { fontWeight: '500' },
  untouchable: { pointerEvents: 'none' },
  squareBelow: { borderBottomLeftRadius: 0, borderBottomRightRadius: 0 },
  squareAbove: { borderTopLeftRadius: 0, borderTopRightRadius: 0 },
})
