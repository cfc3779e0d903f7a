/*
 * Narrows the options row to a single destructive delete option, which a long swipe runs too, and
 * binds the caller's index to both the press and the deletion.
 */
import { type SwipeOption, SwipeToOptionsView } from './SwipeToOptionsView'

interface SwipeToDeleteProps extends Omit<Parameters<typeof SwipeToOptionsView>[0], 'options' | 'onPress'> {
  index: number
  onPress: (index: number) => void
  onDelete: (index: number) => void
  deleteButtonWidth?: number
}

/** A row that can be swiped away. */
export function SwipeToDelete({ index, onPress, onDelete, deleteButtonWidth = 60, ...row }: SwipeToDeleteProps) {
  const remove: SwipeOption = {
    icon: 'delete',
    backgroundColor: 'rgba(210, 74, 83, 1)',
    color: 'rgba(255, 255, 255, 1)',
    isDestructive: true,
    // A press or a long swipe collapses the row before this runs.
    onPress: () => onDelete(index),
  }
  return (
    <SwipeToOptionsView
      {...row}
      options={[remove]}
      widthPerOption={deleteButtonWidth}
      swipeOnLast
      onPress={() => onPress(index)}
    />
  )
}
