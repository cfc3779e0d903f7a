/**
 * Supplies the Spanish wording shared across the app: short labels, connection and permission
 * errors, notification texts, relative dates and last-resort error screens. The objects are
 * independent constants with no logic, so a text is reached by its key path and a renamed key
 * breaks whoever reads it. Values in double braces are filled in at display time. For a field with
 * a range of 10 to 300, an entry of 500 fits limitedTo ("Limitado a 300") and an entry of 5 fits
 * raisedTo ("Aumentado a 10").
 */
export const common = {
  back: 'Volver',
  cancel: 'Cancelar',
  close: 'Cerrar',
  description: 'Descripción',
  name: 'Nombre',
  no: 'No',
  ok: 'Ok',
  selectAll: 'Seleccionar todo',
  type: 'Tipo',
  unSelectAll: 'Deseleccionar todo',
  yes: 'Sí',
  continue: 'Continuar',
  preferences: 'Ajustes',
  reframe: 'Reencuadrar',
  change: 'Cambiar',
  reset: 'Restablecer',
  accept: 'Aceptar',
  warning: 'Atención',
  reject: 'Rechazar',
  open: 'Abrir',
  left: 'Izquierda',
  right: 'Derecha',
  copyLink: 'Copiar enlace',
  linkCopied: 'Enlace copiado',
  atLeast: 'Como mínimo {{limit}}',
  atMost: 'Como máximo {{limit}}',
  limitedTo: 'Limitado a {{limit}}',
  raisedTo: 'Aumentado a {{limit}}',
}

/**
 * Branches differ in shape: timeout has no title, and notConnected has three descriptions
 * depending on whether the user must sign in, save, or do both. In permission.desc the first
 * marker takes a name such as camera or library, and the second follows "para", so it must be an
 * infinitive: "Se necesita permiso de acceso (Fotos) para importar contenido." connectionLost
 * tells the user the project is already stored on the device, so it only holds true after that
 * copy is made.
 */
export const errors = {
  invalidEmail: 'Correo electrónico no válido.',
  noNetwork: {
    title: 'Sin conexión a internet',
    desc: 'Parece que no tienes conexión a internet.',
  },
  storageFull: {
    title: 'Almacenamiento lleno',
    desc: 'Tu dispositivo no tiene espacio. Libera espacio o tus últimos cambios podrían perderse al reiniciar.',
  },
  offline: {
    title: 'No tienes conexión a internet',
    desc: 'Comprueba tu conexión para realizar esta acción',
  },
  notConnected: {
    title: 'No has iniciado sesión',
    desc: 'Inicia sesión para acceder a esta función',
    saveDesc: 'Guarda tu proyecto para acceder a esta función',
    saveAndLoginDesc: 'Inicia sesión y guarda tu proyecto para acceder a esta función',
    button: 'Iniciar sesión / Registrarse',
  },
  connectionLost: {
    title: 'Se ha perdido la conexión a internet',
    desc: 'Tu proyecto se ha guardado en el dispositivo.\n\nEspera a recuperar la conexión o vuelve más tarde con conexión a internet para recuperar los cambios en curso.',
  },
  unavailability: {
    title: 'Aplicación en obras',
    desc: 'Rovelle está en mantenimiento para mejorar tu experiencia y volverá a estar disponible pronto.',
  },
  permission: {
    desc: 'Se necesita permiso de acceso ({{permission}}) para {{action}}.\nAutoriza a Rovelle en los ajustes',
    button: 'Autorizar el acceso',
    camera: 'Cámara',
    library: 'Fotos',
  },
  timeout: {
    desc: 'Comprueba tu conexión a internet e inténtalo de nuevo.',
  },
}

/**
 * furnish and needlayout suit opposite states of a project: the first says the walls are ready,
 * the second asks the user to draw them. Swapping them would give advice that can't be followed.
 */
export const notifications = {
  discover: {
    title: 'Encuentra inspiración',
    desc: 'Explora miles de fotos de casas y guarda las que más te gusten.',
  },
  addcollaborator: {
    title: 'Colabora',
    desc: 'Invita a tu familia, a tus amigos o a un profesional a trabajar contigo en tu proyecto.',
  },
  furnish: {
    title: 'Amuebla tus habitaciones',
    desc: 'Tus paredes ya están listas. Es hora de elegir los muebles.',
  },
  needlayout: {
    title: 'Dibuja tus habitaciones',
    desc: 'Empieza por las paredes: tu proyecto cobra vida con la primera habitación.',
  },
  signin: {
    title: 'Sincroniza tu proyecto',
    desc: 'Inicia sesión para encontrar tu proyecto en todos tus dispositivos.',
  },
}

/**
 * remove ("Quitar") takes something out of its place, while delete ("Eliminar") destroys it, the
 * same split the collection texts use. logInOrSignUp has the same wording as
 * errors.notConnected.button, so change both together.
 */
export const button = {
  login: 'Iniciar sesión',
  logout: 'Cerrar sesión',
  logInOrSignUp: 'Iniciar sesión / Registrarse',
  signup: 'Registrarse',
  discover: 'Descubrir',
  skip: 'Omitir',
  prev: 'Ant.',
  next: 'Siguiente',
  done: 'Hecho',
  start: 'Ver mi proyecto',
  validate: 'Confirmar',
  cancel: 'Cancelar',
  edit: 'Editar',
  apply: 'Aplicar',
  delete: 'Eliminar',
  duplicate: 'Duplicar',
  remove: 'Quitar',
  trytorestore: 'Intentar de nuevo',
  furnish: 'Amueblar la habitación',
  add: 'Añadir',
  explore: 'Explorar el catálogo',
  exploreImages: 'Explorar las imágenes',
  getStarted: 'Empezar',
  goToProfile: 'Ir al perfil',
  showMore: 'Más información',
}

/**
 * Related texts are tied by key prefix rather than nesting: projectShared is the title,
 * projectSharedMessage the body and projectSharedMessageLink the link. projectChangesMessage
 * speaks to the person receiving changes, whereas the Accepted and Denied texts speak to the one
 * who sent them. outOfBoundsValue reports that dimensions were already adjusted, not refused.
 * furnituresAutoMoveRollback labels the undo that furnituresAutoMove offers.
 */
export const message = {
  titleComplete: 'Listo',
  roomAdded: 'Tu habitación se ha añadido a tu proyecto.',
  roomModified: 'Tu habitación se ha modificado.',
  roomDeleted: 'Tu habitación se ha eliminado.',
  wallNotEditable: 'Puedes amueblar, pero no modificar el plano',
  moreInfo: 'más información',
  bayAdded: 'La abertura se ha añadido a tu habitación',
  furnituresAutoMove: 'Algunos objetos se han movido con tu selección. Puedes deshacer este movimiento si quieres.',
  furnituresAutoMoveRollback: 'Deshacer',
  furnituresSimilarParametersDetected:
    'Hay muebles similares a los que puedes aplicar las opciones que acabas de modificar.',
  furnituresApplySimilarParameters: 'Aplicar',
  outOfBoundsValue: 'Las dimensiones se han ajustado automáticamente a los valores permitidos.',
  furnitureOnly: 'Los materiales se añaden directamente desde el proyecto',
  projectShared: 'Nuevo proyecto compartido',
  projectSharedMessage: '{{username}} acaba de compartir un proyecto contigo.',
  projectSharedMessageLink: 'Haz clic aquí para editar el proyecto.',
  projectChanges: 'Nuevos cambios en tu proyecto',
  projectChangesMessage: '{{username}} ha compartido cambios en tu proyecto {{projectName}}.',
  projectChangesLink: 'Haz clic aquí para ver los cambios.',
  projectChangesAccepted: 'Cambios aprobados',
  projectChangesAcceptedMessage: 'Se han aprobado tus cambios en el proyecto {{projectName}}.',
  projectChangesDenied: 'Cambios rechazados',
  projectChangesDeniedMessage: 'Se han rechazado tus cambios en el proyecto {{projectName}}.',
  projectChangesDeniedMessageLink: 'Haz clic aquí para ver la respuesta del propietario del proyecto.',
  showProject: 'Haz clic aquí para ver el proyecto.',
  signInSuccessTitle: '¡Enhorabuena!',
  signInSuccessMessage: 'Has iniciado sesión.',
  tutorialStoppedTitle: 'Tutorial interrumpido',
  tutorialFinishedTitle: 'Tutorial terminado',
  tutorialReminderMessage: 'Puedes volver al tutorial cuando quieras con el botón Ayuda.',
  saveGallerySuccess: 'El contenido se ha guardado en tu galería',
}

/**
 * Gives no number, so the text stays valid if the required length changes.
 */
export const input = {
  minCharacters: 'Escribe más caracteres',
}

/**
 * Singular units have their own keys without a marker, since Spanish needs "hace un mes" for 1 but
 * "hace {{months}} meses" for 2 or more. The caller must choose the key by count: months = 2 gives
 * "hace 2 meses". There is no unit for weeks, so 14 days are worded in days.
 */
export const date = {
  updated: 'Actualizado',
  yearAgo: 'hace un año',
  yearsAgo: 'hace {{years}} años',
  monthAgo: 'hace un mes',
  monthsAgo: 'hace {{months}} meses',
  dayAgo: 'hace un día',
  daysAgo: 'Hace {{days}} días',
  hourAgo: 'hace una hora',
  hoursAgo: 'hace {{hours}} horas',
  minuteAgo: 'hace un minuto',
  minutesAgo: 'hace {{minutes}} minutos',
  secondsAgo: 'Hace unos segundos',
}

/**
 * Takes no values, so it can be shown even when nothing is known about the error.
 */
export const fallbackErrorJS = {
  title: 'Lo sentimos.',
  subtitle: 'Se ha producido un error.',
}

/**
 * The button offers the website as the way out, because the text says this version of the app
 * can't open the link.
 */
export const deeplinkFallback = {
  title: 'Lo sentimos, algo ha salido mal',
  description: 'Este enlace no se puede abrir en esta versión de la aplicación.',
  button: 'Abrir en el sitio web',
}
