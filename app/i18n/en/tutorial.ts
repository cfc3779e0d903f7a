/** What the planner's tutorials say, step by step. */
export const plannerTutorial = {
  selectWall: {
    title: 'Select a wall',
    description: 'Select the wall on which you wish to perform an action (in 2D).',
  },
  moveWall: { title: 'Moving a wall', description: 'Drag the selection to move the wall.' },
  addOpening: {
    title: 'Add a door/window',
    description: 'Click on this icon in the toolbar or at the bottom of your screen',
  },
  openingAdded: {
    title: 'Great !',
    description: "You've added your first door/window. Now let's move on to the layout",
  },
  selectFloor: { title: 'Changing the floor covering', description: 'Start by selecting the floor.' },
  changeFloor: {
    title: 'Changing the floor covering',
    description: 'Click on this icon in the toolbar or at the bottom of your screen',
  },
  addProduct: {
    title: 'Add a product',
    description: 'Access the catalog from the toolbar, or via the icon at the bottom of your screen.',
  },
  moveProduct: {
    title: 'Move a product',
    description: 'Drag the object onto the plane, then use the handle to rotate it.',
  },
  switchTo3D: { title: 'Switch to 3D', description: 'Change the view mode at the top of your screen.' },
  save: {
    title: 'Save your project',
    description: 'Click on this icon at the top of your screen to save your plan.',
  },
  basicsMastered: {
    title: 'Great !',
    description: "You've mastered the basics! There are plenty of other features to explore.",
  },
  levels: { description: "When you're logged in, this icon lets you add and change floors." },
  addRooms: { description: 'And this one allows you to add walls, rooms, exteriors, ...' },
  drawFirstWall: { title: 'Draw your first wall', description: 'Use your plan to draw your rooms' },
  leave: 'Leave',
}
