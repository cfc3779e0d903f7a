/**
 * Supplies the Spanish wording for working with rooms: placing products and rooms, creating or
 * copying a room, scanning one with the camera, searching for furniture by photo and furnishing
 * automatically. The exports are plain constant objects without logic, so a caller reaches a text
 * by its key path, such as success.title, and a renamed key breaks that path. Tokens in double
 * braces, like {{x}} here, are filled in by the caller and must keep their exact spelling. The
 * user is addressed informally (tú), and \n inside a string is a deliberate line break.
 */
export const addProductToRoom = {
  title: 'Añadir a {{x}}',
  subtitle: 'Selecciona la habitación donde quieres añadir este producto',
  question: '¿Para qué habitación es este producto?',
  baseline: 'Elige una habitación',
  success: {
    title: 'Listo',
    message: 'Tu producto se ha añadido a tu habitación',
  },
  noRoom: 'Este proyecto todavía no tiene habitaciones',
  notDrawn: 'Esta habitación todavía no está dibujada',
}

/**
 * Has the same keys as addProductToRoom except notDrawn, with the floor as the target in place of
 * the room. noRoom differs in scope too: here it says that the floor has no rooms, there that the
 * whole project has none, so the two texts can't be swapped.
 */
export const addRoomToLevel = {
  title: 'Añadir a {{x}}',
  subtitle: 'Selecciona el piso donde quieres añadir esta habitación',
  question: '¿En qué piso está esta habitación?',
  baseline: 'Elige un piso',
  success: {
    title: 'Listo',
    message: 'Tu habitación se ha añadido a tu piso',
  },
  noRoom: 'Este piso todavía no tiene habitaciones',
}

/**
 * Saving a room into a project is worded as a copy, which is why the error text speaks of copying.
 * The two message pairs cover different moments: projectNeed applies when there is no project to
 * save into and tells the user to create one first, while failedToCopy reports an unexpected
 * problem during the copy.
 */
export const userRoom = {
  startWith: 'Usar como modelo',
  longPress3D: 'Mantén pulsado para ver en 3D',
  viewRoom: 'Ver en 3D',
  saveRoomInProject: 'Guardar esta habitación en un proyecto',
  projectNeed: {
    title: 'Ningún proyecto',
    msg: 'Crea primero un proyecto para guardar en él esta habitación.',
  },
  failedToCopy: {
    title: 'Error',
    msg: 'Lo sentimos, ha surgido un problema inesperado al copiar esta habitación en tu proyecto',
  },
}

/**
 * The numbers in the keys carry the meaning, so texts must not be reordered: surface1 to surface5
 * run from very small to very large, and shape1 to shape3 are square, L-shaped and chamfered.
 * step11 sits between step1 and step2 and asks how to create the room; it is not an eleventh step.
 * step3 names its heading title2, so a lookup of step3.title finds nothing. step1 keeps two
 * refusals apart: one for a user who is not signed in, one for a user who doesn't own the project.
 */
export const createRoom = {
  step1: {
    title: '¿Qué quieres crear?',
    exteriors: 'Exteriores',
    new: 'Nueva habitación',
    notAuthenticatedError: 'Inicia sesión para añadir una habitación a este proyecto.',
    notProjectOwnerError: 'Solo el propietario de este proyecto puede añadir una habitación.',
  },
  step11: {
    title: '¿Cómo quieres crear tu habitación?',
    manualAll: 'Dibujarla desde cero',
    manualWithoutType: 'Partir de una forma',
  },
  step2: {
    title: '¿Qué forma tiene tu habitación?',
    shape1: 'Cuadrada',
    shape2: 'En L',
    shape3: 'En chaflán',
    closedRoom: 'Habitación cerrada',
    openRoom: 'Habitación abierta',
  },
  step3: {
    title2: '¿Qué tamaño tiene tu habitación?',
    surface1: 'Muy pequeña',
    surface2: 'Pequeña',
    surface3: 'Mediana',
    surface4: 'Grande',
    surface5: 'Muy grande',
  },
}

/**
 * Reads the same as addProductToRoom.baseline but is a separate text, so a change to one leaves
 * the other as it was. autoFurnish has its own nested roomSelector with a different question.
 */
export const roomSelector = {
  title: 'Elige una habitación',
}

/**
 * Follows a scan from the instructions to its end, which is either finish or finishWithError. In
 * furnishSelector, yes and no describe the result of the choice rather than label a button, and
 * offlineQuestion asks about adding the products once the connection is back. The offline texts
 * make opposite promises: desc says the scan has been saved and can be continued from the
 * projects, descShareAndCollab says that it can't be saved because the project is shared. Mixing
 * them up would mislead the user about whether the scan still exists.
 */
export const scanRoom = {
  title: 'Escaneo de la habitación',
  plannerTitle: 'Escanear una habitación',
  intro1: 'Se necesita acceso a la cámara para usar esta función.',
  intro2: 'Escanea tu habitación de día, con las puertas y las ventanas cerradas, y ordénala todo lo posible.',
  intro3:
    'Para escanear tu habitación, apunta el dispositivo a todas las paredes, ventanas, puertas y muebles hasta completar el escaneo.\nHay que escanear todas las paredes.',
  intro4:
    'En la parte inferior de la pantalla verás una vista previa en 3D del escaneo para comprobar que es correcto.\nSe recomienda escanear las habitaciones de una en una.',
  furnishSelector: {
    title: 'Amueblar la habitación',
    yes: 'Se añadirán los productos identificados en el escaneo',
    no: 'No se añadirán los productos identificados en el escaneo',
    offlineQuestion: '¿Añadir los productos identificados en el escaneo cuando recuperes la conexión?',
  },
  exit: {
    title: '¿Salir?',
    msg: 'Si sales, tendrás que empezar el escaneo de nuevo.',
  },
  incompleteRoom: {
    title: 'Captura de la habitación incompleta',
    msg: 'Parece que faltan paredes en la habitación capturada. ',
  },
  allowCam: 'Permitir el acceso a la cámara',
  start: 'Empezar ahora',
  permission: {
    title: 'Falta un permiso',
    msg: 'Permite que la aplicación Rovelle acceda a la cámara para usar esta función.',
    button: 'Autorizar el acceso',
  },
  finish: {
    title: 'Has terminado 🎉',
    msg: 'Tu habitación está lista para generarse.\nSi no te convence, puedes repetir el escaneo.',
    restart: 'Repetir la captura',
    surfaceArea: 'Superficie estimada',
    roomType: 'Tipo de habitación',
    selectFromList: 'Seleccionar en la lista',
  },
  finishWithError: {
    title: 'Se ha interrumpido la captura de la habitación',
    worldTrackingError:
      'Se ha producido un error durante el escaneo.\nComprueba que la habitación tiene suficiente luz e inténtalo de nuevo.',
    button: 'Intentar de nuevo',
  },
  offline: {
    title: 'Necesitas conexión a internet para continuar',
    desc: 'El escaneo de tu habitación se ha guardado. Ve a tus proyectos para continuar cuando recuperes la conexión.',
    descShareAndCollab:
      'Este proyecto está compartido contigo, no se puede guardar el escaneo. Inténtalo de nuevo cuando recuperes la conexión.',
    card: 'Tu escaneo está esperando una conexión a internet',
    retryLater: 'Reintentar más tarde',
    stillOffline: 'Sigues sin conexión. Comprueba tu conexión a internet e inténtalo de nuevo.',
    saveError: 'Se ha producido un error al guardar tu escaneo. Inténtalo de nuevo.',
  },
}

/**
 * Covers scans kept for later, the situation that scanRoom.offline.desc announces. Deleting and
 * continuing fail with separate texts, since the first error concerns removing the scan and the
 * second loading it. The deletion message must keep its warning that the action can't be undone.
 * delete is a reserved word, which is allowed as a property name but could not be the name of an
 * exported constant.
 */
export const pendingScans = {
  title: 'Escaneos pendientes',
  scannedOn: 'Fecha del escaneo',
  continue: 'Continuar',
  hasFurniture: 'Con muebles',
  delete: {
    title: 'Eliminar el escaneo',
    message: '¿Seguro que quieres eliminar este escaneo? Esta acción no se puede deshacer.',
    error: 'Se ha producido un error al eliminar el escaneo. Inténtalo de nuevo.',
  },
  continueError: {
    title: 'No se puede continuar el escaneo',
    message: 'Se ha producido un error al cargar tu escaneo. Inténtalo de nuevo.',
  },
}

/**
 * The error texts separate three causes: title means that no furniture was found in the photo,
 * permissions that access rights are lacking, and unreadable that the image itself can't be read.
 * The last one names JPG and PNG as formats to save in, so it has to stay in line with what the
 * image reader accepts.
 */
export const furnitureDetection = {
  command: 'Búsqueda por imagen',
  title: 'Haz una foto de tu mueble y encontraremos artículos similares en Rovelle.',
  category: 'Categoría',
  bottomSheet: {
    cameraButton: 'Hacer una foto',
    galleryButton: 'Abrir la galería',
  },
  explainer: {
    title: 'Ahorra tiempo: encuentra muebles similares a los tuyos con una foto.',
    subtitle: 'La imagen de tu mueble se comparará con los artículos de Rovelle',
    tryit: '¡Pruébalo ahora importando tu primera imagen!',
  },
  error: {
    title: 'No hemos encontrado ningún mueble en tu foto',
    retry: 'Probar con otra foto',
    permissions: 'Faltan permisos',
    unreadable: 'No se puede leer esta imagen. Elige otra o guárdala antes como JPG o PNG.',
  },
}

/**
 * Runs from the room type through the choice of inspiring images to the layout proposals. Empty
 * results have distinct texts: noImage.titleFiltered blames the active filters, noImage.title the
 * room, and noSuggestions the images already chosen. notAvailable exists twice with different
 * shapes, a plain string under roomTypeSelector and an object about kitchens at the top level.
 * filters.surface contains no unit, so the caller's value must bring it: '12 m²' gives
 * 'Superficie: 12 m²'. replaceCurrentLayout warns that the existing furniture will be replaced.
 */
export const autoFurnish = {
  command: 'Amueblado automático',
  title: 'Amueblar la habitación automáticamente',
  question: '¿Quieres amueblar esta habitación automáticamente?',
  roomTypeSelector: {
    question: '¿Qué tipo de habitación es?',
    description: 'Nos ayuda a encontrar propuestas adecuadas para tu habitación.',
    notAvailable: 'No disponible para\nel amueblado automático.',
  },
  onBoarding: {
    slide1: {
      intro:
        'Amuebla tu habitación de forma fácil y automática inspirándote en las creaciones de los usuarios de Rovelle',
    },
    slide2: {
      intro: 'Selecciona todas las imágenes que puedas para descubrir distintas distribuciones de tu habitación',
    },
  },
  selectMedias: {
    header: 'Amuebla tu habitación',
    title: 'Cuéntanos qué te gusta…',
    subtitle: 'Selecciona las imágenes que te inspiren',
    popularInspirations: 'Inspiraciones populares',
    suggestions: {
      modernLivingRoom: 'Salón moderno',
      greyBathroom: 'Baño gris',
      bohemianBedroom: 'Dormitorio bohemio',
      woodenDiningRoom: 'Comedor de madera',
    },
    description: 'Encuentra imágenes para amueblar tu habitación y selecciona las que te inspiren.',
    searchPlaceholder: 'Describe la inspiración que buscas',
    filters: {
      title: 'Filtros activos',
      surface: 'Superficie: {{value}}',
    },
    button: 'Ver las propuestas',
    loading: 'Buscando inspiración…',
    loadingDescription: 'Estamos buscando las habitaciones que coinciden con tu búsqueda.',
    errorTitle: 'Algo ha salido mal',
    errorDescription: 'No hemos podido cargar las inspiraciones. Inténtalo de nuevo.',
    retry: 'Reintentar',
  },
  chooseLayout: {
    choose: 'Prueba las propuestas para tu habitación',
    title: 'Ajusta la propuesta actual',
    loading: 'Estamos buscando propuestas para tu habitación',
    longLoading: 'A veces puede tardar un poco',
    proposal: 'Propuesta',
    subset: 'Conjunto',
    wall: 'Paredes',
    floor: 'Suelo',
    button: 'Ajustar la propuesta',
    backProposal: 'Volver a las propuestas',
    validate: 'Confirmar diseño',
    more: 'Ver más propuestas',
  },
  roomSelector: {
    title: '¿Qué habitación quieres amueblar?',
  },
  notAvailable: {
    title: 'Lo sentimos',
    description: 'Esta función todavía no está disponible para las cocinas.',
    button: 'Entendido',
    info: 'Todavía no es posible generar cocinas, pero esta función llegará pronto.',
  },
  noImage: {
    titleFiltered: 'Ninguna imagen coincide con tus filtros',
    title: 'Ninguna imagen coincide con tu habitación',
    button: 'Entendido',
  },
  noSuggestions: {
    title: 'No hay sugerencias.\n¿Seleccionar más imágenes que te inspiren?',
    description:
      'Lo sentimos, las imágenes elegidas no encajan con tu habitación. Prueba a seleccionar otras que te inspiren.',
    button: 'Seleccionar más imágenes',
  },
  replaceCurrentLayout: {
    title: 'Continuar con esta propuesta',
    description:
      'La nueva distribución reemplazará todos los muebles que hay ahora en tu habitación.\n¿Quieres reemplazar el amueblado actual?',
  },
}
