import { types } from 'mobx-state-tree'

const read = (value: unknown): Date => new Date(value as string | number)

/** A date that is ISO text in snapshots. Also reads milliseconds, which older projects and medias carry. */
export const IsoDate = types.custom<string | number, Date>({
  name: 'IsoDate',
  fromSnapshot(value) {
    const date = read(value)
    if (Number.isNaN(date.getTime())) throw new Error('Invalid date')
    return date
  },
  toSnapshot: date => date.toISOString(),
  isTargetType: value => value instanceof Date,
  getValidationMessage: value => (Number.isNaN(read(value).getTime()) ? 'Invalid date' : ''),
})
