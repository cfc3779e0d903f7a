/** The grid for wide cards, such as those of projects. Only tablets have several columns. */
export const projectsGrid = {
  key: 'projectsGrid',
  columnGap: 12,
  rowGap: 12,
  paddingHorizontal: 20,
  numColumnsPerTarget: { portrait: 1, landscape: 1, tabletPortrait: 2, tabletLandscape: 3 },
}
