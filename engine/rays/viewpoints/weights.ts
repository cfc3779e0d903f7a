/** What a photographer wants to see, what they mind, and how much. */
export const weights = {
  // ---- What things are worth, for each metre of their width ----

  /** Whatever tells what the room is for comes first, … */
  purpose: 2,
  /** … then all other furniture. */
  furniture: 1,
  /** Rugs are as plain as the floor, and cupboards as walls. */
  background: 0.2,

  // ---- And what some are worth however large they are ----

  /** Pictures, lamps, curtains and plants. */
  ornament: 0.15,
  /** It tells a place to wash or to leave from a mere wall. */
  mirror: 0.6,
  /** Whoever has selected a thing looks for that. */
  selected: 5,

  // ---- Backs ----

  /** The part of a bed, sofa or chair that is worth showing from behind. */
  fromBehind: 0.3,
  /** Such a back is in the way from further off, too: a high one, as of an armchair, hides the room, … */
  highBack: 2,
  /** … that of a chair less so. */
  lowBack: 0.36,
  /** High is the back of whatever loses more than this of its worth when it is seen from behind. */
  lostByHighBack: 0.5,

  // ---- What spoils a picture ----

  /** What stands near is in the way, … */
  near: 1.5,
  /** … walls and the cupboards along them less so: in a narrow room, nobody can keep away from them. */
  nearWall: 1.2,
  /** A thing cut at the lower edge loses its feet, which is worse than at another edge. */
  feetCut: 2,
  /** A row of cupboards leads out of the picture like a wall: cutting it is only so bad. */
  rowCut: 0.5,
  /** Cutting a thing at all is as bad as so many more cells of it at the edge, times its worth. */
  notWhole: 1.5,
  /** A picture whose whole edge cuts things would be worse than an empty one: it looks like a mistake. */
  cut: 1.05,
  /** A calm wall is welcome: only a picture with hardly a thing in it is empty. */
  empty: 0.65,
}
