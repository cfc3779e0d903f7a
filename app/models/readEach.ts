import { Logger } from '@/services/Logger'

/** Reads the records of a list. One that can't be read is reported and left out. */
export function readEach<Row, Item>(context: string, rows: readonly Row[], read: (row: Row) => Item): Item[] {
  return rows.flatMap(row => {
    try {
      return [read(row)]
    } catch (error) {
      Logger.captureException(`${context} : ${error instanceof Error ? error.message.slice(0, 200) : ''}`, error)
      return []
    }
  })
}

/** Dates arrive as ISO text or as milliseconds. */
export function readDate(value: string | number): Date {
  const date = new Date(value)
  if (Number.isNaN(date.getTime())) throw new Error('Invalid date')
  return date
}
