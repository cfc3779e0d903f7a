/**
 * Supplies the Spanish wording for the 2D and 3D planner: drawing rooms, placing openings and
 * furniture, saving and recovering work, reviewing proposed changes, lighting, image quality and
 * imports. The constants hold no logic; screens reach a text by its key path, and double-brace
 * markers receive their values at display time. Several texts describe an outcome, such as a
 * backup having been made or undo still being possible, so the code that shows them must pick the
 * one that matches what really happened. Line breaks written as \n are part of the layout and
 * should survive an edit.
 */
export const planner = {
  '2D': '2D',
  '3D': '3D',
  addWindow: 'Añadir una ventana',
  editBay: 'Editar',
  replaceBay: 'Reemplazar',
  prepareBay: 'Preparar',
  infosBay: 'Ajusta las dimensiones predeterminadas de la abertura si lo necesitas',
  validBay: 'Usar la abertura con estas dimensiones',
  applyBayDesc:
    'Selecciona las paredes donde quieres añadir una abertura.\nDespués, arrástrala para ajustar su posición.',
  roomCreation: {
    finish: 'Terminar',
    doors: {
      title: 'Añade puertas',
      desc: 'Selecciona las paredes donde quieres añadir una puerta.\nDespués, arrástrala para ajustar su posición.',
    },
    windows: {
      title: 'Añade ventanas',
      desc: 'Selecciona las paredes donde quieres añadir una ventana.\nDespués, arrástrala para ajustar su posición.',
    },
  },
  duplicateBay: 'Duplicar',
  delBay: 'Eliminar',
  addDoor: 'Añadir una puerta',
  addProduct: 'Añadir un producto',
  splitWall: 'Dividir',
  editWall: 'Editar',
  editMaterial: 'Cambiar el material',
  applyMaterial: 'Aplicar un material',
  userProduct: {
    lodSelectorPopin: {
      title: '¿Qué quieres hacer?',
      description: 'Este objeto de la comunidad no está bien optimizado para dispositivos móviles.',
      grayBox: {
        title: 'Mostrar una caja gris en el planificador',
        description: 'El objeto seguirá visible en tus imágenes',
      },
      lod0: {
        title: 'Mostrar el objeto de todos modos',
        description: 'La aplicación puede ralentizarse o incluso cerrarse',
      },
      dontShowAgain: 'No volver a mostrar',
    },
    showHighQuality: 'Mostrar',
    showGrayBoxQuality: 'Fantasma',
    hiddenWarning: 'Por motivos de rendimiento, los productos de la comunidad se muestran ahora como cajas grises.',
  },
  applyMaterialDesc: 'Toca los suelos y las paredes donde quieres aplicar el material seleccionado',
  adjustMaterial: {
    title: 'Ajustar el material',
    orientation: 'Rotación',
    offset: 'Desplazamiento horizontal \ny vertical',
  },
  ruler: 'Regla',
  editFuniture: 'Parámetros del producto',
  editLabelButton: 'Editar',
  validateLabelButton: 'Confirmar',
  exploreButton: 'Explorar',
  width: 'Ancho',
  height: 'Altura',
  thickness: 'Grosor',
  depth: 'Profundidad',
  length: 'Longitud',
  roomHeight: 'Altura de la habitación',
  levelHeight: 'Altura del piso',
  upToCeiling: 'Hasta el techo',
  heightFromFloor: 'Altura desde el suelo',
  wallSideTitle: 'Lado de la pared',
  changeDirection: 'Cambiar el sentido',
  wallSide: 'Cambiar el lado de la pared',
  wallDoorOpening: 'Sentido de apertura',
  genericWindow: 'Ventana',
  genericDoor: 'Puerta',
  'products x': '{{x}} productos',
  merge: {
    instruction: 'Coloca la habitación',
    descRoom: 'Arrastra y gira la habitación antes de confirmar su ubicación final en el piso',
    descExterior: 'Arrastra y gira el exterior antes de confirmar su ubicación final en el piso',
    edit: 'Mover / Quitar',
    moveRoomInstruction: 'Mueve la habitación',
    moveExteriorInstruction: 'Mueve el exterior',
    validateLocation: 'Confirmar la nueva ubicación',
    removeRoom: 'Quitar la habitación',
    removeExterior: 'Quitar el exterior',
  },
  changeDirectionInfo: {
    title: 'Cambiar el sentido',
    desc: 'Elige en qué lado de la pared se aplica el cambio.',
  },
  direction: {
    title: 'Sentido',
    up: 'Arriba',
    down: 'Abajo',
    left: 'A la izquierda',
    right: 'A la derecha',
  },
  furnish: {
    auto: 'Amueblar automáticamente',
    catalog: 'Elegir en el catálogo',
    collection: 'Elegir en mis colecciones',
  },
  slope: {
    a: 'A - Altura',
    b: 'B - Profundidad',
    c: 'C - Altura de la habitación',
    title: 'Crea una pared inclinada',
    subtitle:
      'Puedes crear una pared inclinada si ajustas la altura y la profundidad de tu pared. Cuanto mayor sea la profundidad, más abierto será el ángulo de inclinación.',
    action: 'Pared inclinada',
  },
  unitMeasure: 'Unidad de medida',
  dimensions: 'Dimensiones',
  lights: 'Luces',
  options: 'Opciones',
  style: 'Estilo',
  position: 'Posición',
  replaceNotPossible: {
    title: 'No se puede reemplazar',
    msg: 'Este producto no se puede reemplazar por el que has elegido.',
  },
  changesLost: 'Se perderán tus últimos cambios.',
  quitSavePopinTitle: 'Guardar antes de cerrar',
  quitSavePopinContent: '¿Quieres guardar los cambios antes de cerrar el proyecto?',
  recover: {
    title: '¿Recuperar tus cambios?',
    levelMsg: 'Se guardó una versión de este proyecto: {{date}}.',
    roomMsg: 'Se guardó una versión de esta habitación: {{date}}.',
    versionAvailable: 'Hay una versión guardada disponible',
    questionLevel: '¿Quieres recuperar la última versión guardada de este proyecto?',
    questionRoom: '¿Quieres recuperar la última versión guardada de esta habitación?',
    outdated: 'Este proyecto se ha guardado en otro lugar desde entonces. No se reemplazará nada sin preguntarte.',
  },
  saveError: {
    msg: 'Algo ha salido mal. Comprueba tu conexión e inténtalo de nuevo.\n\nSe ha guardado una copia de tu proyecto en el dispositivo para recuperarlo más tarde si hace falta.',
    withoutBackup:
      'Algo ha salido mal. Comprueba tu conexión e inténtalo de nuevo.\n\nNo se ha podido guardar una copia de tus últimos cambios en el dispositivo: deja tu proyecto abierto hasta que se haya guardado.',
  },
  changedElsewhere: {
    title: 'Modificado en otro lugar',
    msgHome:
      'Este proyecto se guardó en otra ventana o en otro dispositivo después de que lo abrieras.\n\nPuedes conservar tu versión, que reemplazará a la otra donde no se puedan unir, o abrir la otra. Deshacer recuperará entonces tus cambios.',
    msgProposal:
      'Este proyecto se guardó en otra ventana o en otro dispositivo después de que lo abrieras.\n\nPuedes conservar tu versión, que reemplazará a la otra, o abrir la otra. Deshacer recuperará entonces tus cambios.',
    keepMine: 'Conservar mi versión',
    openOther: 'Abrir la otra versión',
  },
  noSpaceToOpen: 'Tu dispositivo no tiene espacio para abrir el planificador. Libera espacio.',
  storageFull:
    'Tu dispositivo no tiene espacio para guardar una copia de tus cambios. Guarda tu proyecto ahora o libera espacio.',
  inputError: {
    title: 'Valor no válido',
    msg: 'Escribe un número válido.',
  },
  unclosedError: {
    title: 'No se puede guardar',
    msg: 'Debe haber al menos una habitación o un exterior cerrado para guardar.\n\nUne tus paredes, cierra tu exterior o toca «Añadir una pared».',
    startCmd: 'Añadir una pared',
  },
  processDidTerminate: {
    msg: 'El sistema ha cerrado el planificador 3D.',
    retry: 'Reintentar',
    exit: 'Salir',
  },
  toolbarHelper: 'Toca de nuevo el elemento para editarlo',
  lightColor: 'Color de la bombilla',
  shouldMerge: {
    title: 'Integrar en el plano',
    desc: 'La habitación se colocará en su piso, donde podrás ajustar su ubicación.',
  },
  focusOn: {
    title: 'Centrarse en una habitación',
    desc: 'Edita las habitaciones de una en una para verlas con más claridad.',
    button: 'Centrarse en esta habitación',
  },
  editMaterialScreen: {
    lastMaterialUsed: 'Últimos materiales usados',
    uploading: 'Importación en curso...',
    errorMessage: 'Se ha producido un error al importar esta imagen, inténtalo más tarde.',
    permissionErrorAction: 'importar contenido',
  },
  progress: {
    prepare: 'Estudio del terreno',
    update: 'Creación de los planos',
    init: 'Colocación de los cimientos',
    loading: 'Construcción de las paredes',
  },
  addBorder: {
    wall: 'Pared',
    separator: 'Separador de habitaciones',
    exterior: 'Exterior',
    wallThickness: 'Grosor de la pared',
    editWallThickness: 'Ajustar el grosor de la pared',
    removeBorder: 'Quitar la selección',
    desc_wall: 'Desliza el dedo por la pantalla para dibujar la pared',
    desc_separator: 'Desliza el dedo por la pantalla para dibujar el separador de habitaciones',
    desc_exterior: 'Desliza el dedo por la pantalla para dibujar el borde del exterior',
    add_wall: 'Dibujar una pared',
    add_separator: 'Dibujar un separador de habitaciones',
    add_exterior: 'Dibujar un exterior',
    cornerizeTangent: 'Redondear en tangente',
    cornerizeConcentric: 'Redondear de forma concéntrica',
  },
  shareAndCollab: {
    chooseThumbnail: {
      title: 'Muestra tus cambios',
      description:
        'Comprueba que tu imagen está bien encuadrada. \nLos demás usuarios la verán y descubrirán tus cambios de un vistazo.',
      buttonText: 'Hacer la foto',
    },
    commentChanges: {
      title: 'Describe tus cambios',
      descriptionInputLabel: 'Añade más detalles',
      descriptionInputPlaceholder: 'Escribe aquí tu texto (obligatorio)',
      validateBT: 'Enviar los cambios',
      sent: 'Tus modificaciones se han enviado al propietario del proyecto',
    },
    reviewChanges: {
      title: 'Explica tu decisión',
      titleInputLabel: 'Explica por qué rechazas estos cambios',
      checkboxLabel: 'Permitir nuevas sugerencias',
      send: 'Enviar',
      sendWithoutComment: 'Enviar sin comentario',
    },
    acceptOrRefuseChanges: {
      reject: 'Rechazar',
      accept: 'Aceptar',
      changed: 'Esta habitación se modificó después de que la abrieras. Mira cómo está ahora antes de decidir.',
      noPlace:
        'Esta habitación no cabe en el plano tal como está ahora: sustituiría a otra. Recházala y di qué debería cambiar.',
      openWalls: 'Las paredes de esta habitación están abiertas en tu plano. Ciérralas y después acepta este cambio.',
      otherWalls:
        'Has cambiado las paredes de esta habitación y esta propuesta no encaja con ellas: solo puede quedar una de las dos versiones. Deja las paredes como estaban, o rechaza este cambio y pide uno nuevo.',
      refusedAlready: 'Ya has rechazado esta propuesta. Su autor puede cambiarla y enviarla de nuevo.',
    },
    originalModifiedSwitch: {
      original: 'Original',
      modified: 'Modificada',
      errorTitle: '¡Vaya!',
      errorMessage: 'No se encuentra la habitación modificada en el proyecto. Puede que se haya eliminado...',
    },
  },
  onboarding: {
    askToStartModal: {
      title: 'Da tus primeros pasos',
      description: 'Déjate llevar por la guía interactiva del planificador de Rovelle. ¡Es fácil!',
      show: 'Ver el tutorial',
      skip: 'Quizá más tarde',
    },
    askToCloseModal: {
      title: '¿Seguro que quieres cerrar el tutorial?',
      description: 'No te preocupes, lo encontrarás en los ajustes del planificador.',
      yes: 'Sí, cerrar',
      no: 'Continuar el tutorial',
    },
    launchOnboardingFromHelp: 'Iniciar el tutorial',
  },
  askToLogin: {
    title: '¿Quieres ir más allá?',
    description: 'Inicia sesión en Rovelle para desbloquear todas las funciones.',
    skip: 'Continuar sin iniciar sesión',
    inProgress: 'Cargando, espera un momento...',
  },
  errors: {
    project_not_exist: 'Parece que el propietario ha eliminado el proyecto.',
    account_full: 'Guardas demasiado en tu cuenta. Elimina los proyectos que ya no necesites.',
    plan_damaged:
      'El plano guardado está dañado y no se puede abrir. Si todavía está abierto en otro dispositivo, vuelve a guardarlo allí.',
    plan_refused:
      'El plano no se puede guardar así: contiene demasiado o algo en él está dañado. Deshaz tus últimos cambios y vuelve a guardar.',
    not_invited:
      'Ya no participas en este proyecto, así que tus cambios no se pueden enviar. Pide a su propietario que te invite de nuevo.',
    too_many_proposals:
      'Demasiadas propuestas tuyas esperan una respuesta del propietario de este proyecto. Elimina una que ya no necesites y vuelve a guardar.',
  },
  timeout: 'La aplicación está tardando en responder.\nComprueba tu conexión a internet e inténtalo de nuevo.',
  switchToLevel: {
    title: 'Función no disponible para una sola habitación',
    description: 'Esta función solo está disponible al editar el proyecto completo.\n¿Pasar a la edición del piso?',
    switchBT: 'Pasar al piso',
  },
  materials: 'Materiales',
  wall: 'Pared',
}

/**
 * The 1 MB limit is written into sizeError rather than passed in as a value, so changing the real
 * limit means editing this sentence too. Of the two uploadError bodies, message suggests trying
 * the same file again, while unreadable tells the user to switch to a JPG or PNG, which only helps
 * when the file itself can't be read. The scale texts follow the order of the task: the intro asks
 * for a reference measure, changeDesc has the user put two points on a known length, and desc
 * labels the distance between them.
 */
export const floorPlan = {
  upload: {
    title: 'Importa tu plano 2D',
    desc: 'Importa tu plano 2D como fondo y dibuja la estructura de tu proyecto',
    formats: 'Formatos',
    uploadBT: 'Importar un plano 2D de fondo',
    optionTitle: 'Selecciona una opción',
    sizeError: 'Tu documento supera el tamaño máximo de 1 MB. Selecciona otro.',
    uploadError: {
      title: 'Error al importar el plano 2D',
      message: 'No se ha podido procesar el archivo, inténtalo de nuevo.',
      unreadable:
        'No se puede leer este archivo. Importa en su lugar una imagen de tu plano en JPG o PNG, por ejemplo una captura de pantalla.',
    },
  },
  title: 'Plano 2D',
  displayBackground: 'Plano 2D de fondo',
  displayBackgroundDesc: 'Muestra el plano importado debajo del proyecto',
  changeOpacity: 'Ajustar la opacidad',
  opacity: 'Opacidad',
  scale: {
    title: 'Escala',
    setup: 'Ajustar el plano 2D',
    change: 'Ajustar la escala',
    changeDesc: 'Coloca los dos puntos sobre una longitud que conozcas.',
    desc: 'Distancia entre los puntos',
    intro: {
      title: 'Define tu escala',
      desc: 'Indica una medida de referencia en tu plano 2D para que las proporciones y dimensiones de tu diseño sean exactas',
    },
  },
}

/**
 * The title covers the lights as a group, and the marker in desc takes the number that are on, not
 * the total: with 8 lights of which 3 are lit, lights = 3 gives "3 luces están encendidas."
 */
export const levelLights = {
  title: 'Cambiar el estado de todas las luces',
  desc: '{{lights}} luces están encendidas.',
}

/**
 * The missing text covers two situations, a project with no lights and one whose lights are
 * switched off, which is why it offers both adding one and turning on the existing ones. It speaks
 * of a night image, so it would mislead for a daytime one. switchOff and switchOn are states
 * ("APAGADA", "ENCENDIDA"), not commands, so they describe how the light is now. They and the
 * colour words are feminine singular to agree with "luz"; reusing them for a masculine noun would
 * need new wording.
 */
export const lights = {
  missing: {
    title: 'Problema de iluminación',
    desc: 'Parece que intentas crear una imagen realista de noche sin ninguna iluminación...\n\nAñade al menos una luz a tu proyecto (o enciende las que ya tiene) para conseguir una imagen realista nocturna perfecta.',
  },
  warm: 'Cálida',
  cold: 'Fría',
  switchOff: 'APAGADA',
  switchOn: 'ENCENDIDA',
}

/**
 * Both levels have the same shape, so one component can render either from title, desc and desc2.
 * The first line states the trade-off between detail and memory, and the second gives the advice:
 * high warns against weaker devices, low is recommended for performance. Keep the two opposed when
 * editing. "Alta" and "Baja" are feminine because they qualify "calidad".
 */
export const assetQuality = {
  title: 'Calidad de visualización',
  high: {
    title: 'Alta',
    desc: 'Visualización realista, pero con un consumo de memoria muy alto',
    desc2: 'No recomendada para dispositivos poco potentes',
  },
  low: {
    title: 'Baja',
    desc: 'Visualización algo menos detallada, con un consumo de memoria bajo',
    desc2: 'Recomendada para un mejor rendimiento',
  },
}

/**
 * The from_ keys name the sources an import can come from, while remove is a full confirmation
 * question and not a button label. upload_error_title, upload_error and upload_error_cta form one
 * message: title, body and retry button, tied by prefix instead of nesting. The body says the
 * content seems to break the terms of use and asks for different content, so it suits a refusal;
 * for an import that merely failed, planner.editMaterialScreen.errorMessage asks the user to try
 * later instead.
 */
export const upload = {
  from_library: 'Desde la galería',
  from_camera: 'Desde la cámara',
  from_file: 'Desde un archivo',
  upload_material: 'Importar mi contenido',
  remove: '¿Quieres quitar este contenido?',
  upload_error_title: 'Error',
  upload_error:
    'Parece que tu contenido no respeta nuestras condiciones de uso y no se ha podido añadir. Importa otro contenido.',
  upload_error_cta: 'Intentar de nuevo',
}
