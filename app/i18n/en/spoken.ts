/** What screen readers say of controls that show only an icon. */
export const spoken = {
  atEyeHeight: 'First-person view',
  backToTop: 'Back to top',
  doorsAndWindows: 'Doors and windows',
  freehand: 'Freehand lines',
  fromAbove: 'View from above',
  fullScreen: 'Full screen',
  inSpace: '3D view',
  loading: 'Loading',
  more: 'More',
  picture: 'Picture',
  playVideo: 'Play video',
  redo: 'Redo',
  searchByPicture: 'Search with a picture',
  stars: '{{x}} of 5 stars',
  straightLines: 'Straight lines',
  undo: 'Undo',
}
