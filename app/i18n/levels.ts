import { type TextKey, translate, translateWithVars } from './translate'

const named: Record<number, TextKey> = {
  0: 'taxonomy.level.groundFloor',
  1: 'taxonomy.level.firstFloor',
  2: 'taxonomy.level.secondFloor',
  3: 'taxonomy.level.thirdFloor',
}

/** The name of a level: 0 is the ground floor, negative numbers are basements. */
export function getLevelNameFromNumber(level: number): string {
  if (level < 0) return translateWithVars('taxonomy.level.basement x', { x: -level })
  return named[level] ? translate(named[level]) : translateWithVars('taxonomy.level.floor x', { x: level })
}

/** The same in a few letters: GF, 1st, B2. */
export function getLevelTitleFromNumber(level: number): string {
  const words = getLevelNameFromNumber(level).split(/[ -]/)
  return level > 0 ? (words[0] ?? '') : words.map(word => word.charAt(0).toLocaleUpperCase()).join('')
}

export const getNbLevelTranslation = (count: number): string =>
  `${count} ${translate(count > 1 ? 'project.floors' : 'project.floor')}`
export const getNbRoomTranslation = (count: number): string =>
  `${count} ${translate(count > 1 ? 'project.rooms' : 'project.room')}`
