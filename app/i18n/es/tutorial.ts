/**
 * Provides the Spanish steps of the planner's guided tour, from selecting and moving a wall
 * through openings, floor covering and products to 3D and saving. Several descriptions say "este
 * icono" without naming it, so they make sense only while the matching icon is pointed out.
 * addRooms begins with "Y este" and therefore has to come straight after levels. Those two steps
 * have a description but no title, and leave is a plain string, so code that walks through the
 * entries can't expect one shape.
 */
export const plannerTutorial = {
  selectWall: {
    title: 'Selecciona una pared',
    description: 'Selecciona la pared en la que quieres hacer un cambio (en 2D).',
  },
  moveWall: { title: 'Mover una pared', description: 'Arrastra la selección para mover la pared.' },
  addOpening: {
    title: 'Añadir una puerta o ventana',
    description: 'Toca este icono en la barra de herramientas o en la parte inferior de la pantalla',
  },
  openingAdded: {
    title: '¡Genial!',
    description: 'Has añadido tu primera puerta o ventana. Pasemos ahora a la decoración',
  },
  selectFloor: { title: 'Cambiar el revestimiento del suelo', description: 'Empieza por seleccionar el suelo.' },
  changeFloor: {
    title: 'Cambiar el revestimiento del suelo',
    description: 'Toca este icono en la barra de herramientas o en la parte inferior de la pantalla',
  },
  addProduct: {
    title: 'Añadir un producto',
    description: 'Abre el catálogo desde la barra de herramientas o con el icono de la parte inferior de la pantalla.',
  },
  moveProduct: {
    title: 'Mover un producto',
    description: 'Arrastra el objeto por el plano y gíralo con el tirador.',
  },
  switchTo3D: { title: 'Pasar a 3D', description: 'Cambia de vista en la parte superior de la pantalla.' },
  save: {
    title: 'Guarda tu proyecto',
    description: 'Toca este icono en la parte superior de la pantalla para guardar tu plano.',
  },
  basicsMastered: {
    title: '¡Genial!',
    description: '¡Ya dominas lo básico! Hay muchas más funciones por descubrir.',
  },
  levels: { description: 'Cuando has iniciado sesión, este icono te permite añadir pisos y cambiar de uno a otro.' },
  addRooms: { description: 'Y este te permite añadir paredes, habitaciones, exteriores...' },
  drawFirstWall: { title: 'Dibuja tu primera pared', description: 'Usa tu plano para dibujar las habitaciones' },
  leave: 'Salir',
}
