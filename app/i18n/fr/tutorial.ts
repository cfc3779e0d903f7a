/**
 * Holds the French texts of a guided tour of the planner, from picking a wall in 2D to saving the
 * plan. The wording fixes the order: `openingAdded` announces that furnishing comes next, so it
 * belongs before the floor and product steps, and `addRooms` begins with "Et celle-ci", which
 * makes sense only right after `levels`. Steps usually pair a title with a description, but
 * `levels` and `addRooms` have no title and `leave` is a bare string, so code that reads a step
 * can't count on both fields. `selectFloor` and `changeFloor` share a title because they are two
 * halves of one action.
 */
export const plannerTutorial = {
  selectWall: {
    title: 'Sélectionnez un mur',
    description: 'Sélectionnez le mur sur lequel vous voulez agir (en 2D).',
  },
  moveWall: { title: 'Déplacer un mur', description: 'Faites glisser la sélection pour déplacer le mur.' },
  addOpening: {
    title: 'Ajouter une porte ou une fenêtre',
    description: 'Touchez cette icône dans la barre d’outils ou en bas de votre écran',
  },
  openingAdded: {
    title: 'Bravo !',
    description: 'Vous avez ajouté votre première ouverture. Passons maintenant à l’aménagement',
  },
  selectFloor: { title: 'Changer le revêtement de sol', description: 'Commencez par sélectionner le sol.' },
  changeFloor: {
    title: 'Changer le revêtement de sol',
    description: 'Touchez cette icône dans la barre d’outils ou en bas de votre écran',
  },
  addProduct: {
    title: 'Ajouter un produit',
    description: 'Ouvrez le catalogue depuis la barre d’outils ou avec l’icône en bas de votre écran.',
  },
  moveProduct: {
    title: 'Déplacer un produit',
    description: 'Faites glisser l’objet sur le plan, puis tournez-le avec la poignée.',
  },
  switchTo3D: { title: 'Passer en 3D', description: 'Changez de vue en haut de votre écran.' },
  save: {
    title: 'Enregistrez votre projet',
    description: 'Touchez cette icône en haut de votre écran pour enregistrer votre plan.',
  },
  basicsMastered: {
    title: 'Bravo !',
    description: 'Vous maîtrisez les bases ! Bien d’autres fonctionnalités restent à découvrir.',
  },
  levels: { description: 'Une fois connecté, cette icône vous permet d’ajouter des étages et d’en changer.' },
  addRooms: { description: 'Et celle-ci d’ajouter des murs, des pièces, des extérieurs...' },
  drawFirstWall: {
    title: 'Dessinez votre premier mur',
    description: 'Aidez-vous de votre plan pour dessiner vos pièces',
  },
  leave: 'Quitter',
}
