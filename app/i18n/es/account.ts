/**
 * Provides the Spanish text for the home and welcome screens, signing in, the profile and its
 * settings, data sharing choices and app updates. These are plain constants without logic, and the
 * calling code picks a string by its key path, so keys stay untranslated and a renamed key breaks
 * its lookup. The texts address the user informally, with 'tú', and new wording should keep that
 * form. Placeholders in double braces have to survive translation unchanged.
 */
export const homeScreen = {
  header: 'Rovelle',
  welcome: 'Te damos la bienvenida a Rovelle',
  createproject: 'Crear un proyecto',
  story: 'Historias',
  i18nTextstorydesc: 'Mira cómo otras personas han diseñado su casa, desde la primera pared hasta el último cojín.',
  i18nTextstoryDiscover: 'Leer las historias',
  medias: 'Inspiración',
  i18nTextmediasdesc: 'Explora fotos de habitaciones diseñadas por nuestra comunidad.',
  i18nTextmediasDiscover: 'Explorar las fotos',
  shoppinglist: 'Lista de la compra',
  i18nTextshoplistdesc: 'Todos los productos de tus proyectos en una sola lista.',
  board: 'Paneles de ideas',
  i18nTextboarddesc: 'Reúne las ideas que te gustan y recupéralas cuando vayas a amueblar.',
}

/**
 * The slides do not share one shape. The first three have a title and a text, while slide4 has a
 * title and a routes object with three destinations and no text. Code that treats the slides alike
 * would read undefined for slide4.text.
 */
export const onBoardingScreen = {
  slide1: {
    title: '¡Imagina tu futuro hogar!',
    text: 'Con Rovelle, visualiza tu futuro hogar antes de instalarte.',
  },
  slide2: {
    title: 'Inspírate para decorar',
    text: 'Descubre las últimas tendencias en las imágenes de nuestros usuarios para decorar tu casa.',
  },
  slide3: {
    title: 'Tus proyectos, siempre a mano',
    text: 'Consulta los detalles de tus proyectos cuando quieras y donde quieras.',
  },
  slide4: {
    title: 'Te damos la bienvenida a Rovelle',
    routes: {
      inspiration: 'Inspirarme',
      project: 'Empezar un proyecto',
      login: 'Recuperar mis proyectos',
    },
  },
  alreadyMember: '¿Ya tienes una cuenta?',
}

/**
 * Two sign-in hints serve different lists: one speaks of finding your own projects on your
 * devices, the other of seeing projects shared by other people. In retrievePopin, messageError
 * reports a failed recovery, while messageNetworkError reassures the user that the project is kept
 * on the device until the connection returns, so it must not be shown for other failures.
 */
export const welcomeScreen = {
  title: 'Te damos la bienvenida a Rovelle',
  createProject: 'Crear un proyecto',
  or: 'O',
  wouldYouLike: '¿Qué quieres hacer?',
  shouldSignin: 'Inicia sesión para encontrar tus proyectos en todos tus dispositivos.',
  shouldSigninSharedProjectsTab: 'Inicia sesión para ver los proyectos que otras personas comparten contigo.',
  noProject: 'Todavía no tienes ningún proyecto.',
  retrievePopin: {
    title: 'Recuperación del proyecto',
    action: 'Subiendo los proyectos de este dispositivo',
    messageError: 'Se ha producido un error al recuperar el proyecto de este dispositivo.',
    messageNetworkError:
      'Tu proyecto se ha guardado en el dispositivo.\nEspera a recuperar la conexión para volver a él.',
  },
}

/**
 * pageBlocked is separate from signinfailed because the credentials are not at fault: the browser
 * stopped the sign-in window, and trying again helps only once pop-ups are permitted for the site.
 * signinfailedmsg, by contrast, sends the user back to the name and password.
 */
export const loginscreen = {
  welcome: 'Nos alegra verte de nuevo',
  logout: 'Cerrar sesión',
  signin: 'Inicia sesión con tu cuenta de Nimo',
  signup: '¿Primera vez en Rovelle? Regístrate',
  userID: 'Nombre de usuario o correo',
  pwd: 'Contraseña',
  forgotpwd: '¿Has olvidado tu contraseña?',
  connectwith: 'O continuar con',
  signinfailed: 'No se ha podido iniciar sesión',
  signinfailedmsg: 'Comprueba tu nombre de usuario y tu contraseña.',
  pageBlocked:
    'Tu navegador ha bloqueado la página de inicio de sesión. Permite que este sitio abra ventanas e inténtalo de nuevo.',
  inProgress: 'Cargando...',
}

/**
 * Despite the key, nothing here speaks of a renewal. The text says that the session has already
 * expired and that the user has to sign in again, so it fits only once the session cannot be
 * continued.
 */
export const refreshToken = {
  title: 'Se ha cerrado tu sesión',
  msg: 'Tu sesión ha caducado.\nVuelve a iniciar sesión para recuperar tus proyectos y tus colecciones.',
}

/**
 * The user has to follow the steps in the email and then come back to this screen, which is why
 * the description ends with that instruction. The double \n leaves a blank line between the two
 * parts.
 */
export const emailVerif = {
  title: 'Debes verificar tu correo electrónico.',
  description:
    'Te hemos enviado un correo de verificación.\n\nSigue los pasos que se indican y vuelve a esta pantalla.',
}

/**
 * Describes a faulty setup of the sign-in service, which the user cannot cure by typing other
 * credentials. That keeps it apart from loginscreen.signinfailedmsg.
 */
export const missingConfig = {
  title: 'Error de conexión con Keyfold',
  description: 'La configuración de Keyfold parece incorrecta',
}

/**
 * The notif_ keys form three levels, each with a _desc: notif_all covers service and commercial
 * messages, notif_user service messages alone, and notif_none neither. A new kind of message
 * therefore has to be reflected in these descriptions. Under delete, warning is split into three
 * paragraphs by \n\n and states what is lost and what may stay visible; haveRead is the user's own
 * statement of consent, written in the first person, so it cannot stand in for actionIrreversible,
 * which addresses the user.
 */
export const myAccount = {
  title: 'Perfil',
  needToComplete: 'Completa tu perfil',
  appSettings: {
    category: 'Ajustes de la aplicación',
    unit: 'Sistema de unidades',
    metric: 'Métrico (m)',
    imperial: 'Imperial (ft)',
    theme: 'Appearance',
    light: 'Claro',
    dark: 'Oscuro',
    system: 'Sistema',
    systemDesc: 'El aspecto seguirá los ajustes de tu dispositivo.',
    settings: 'Ajustes',
    licenses: 'Licencias de código abierto',
    notifs: 'Notificaciones',
    notif_all: 'Todas las notificaciones',
    notif_all_desc:
      'Recibe las notificaciones de servicio (nuevas imágenes, mensajes...) y las comerciales (nuevas funciones, novedades del catálogo y descuentos).',
    notif_user: 'Notificaciones de servicio',
    notif_user_desc: 'Recibe solo las notificaciones de servicio (nuevas imágenes, nuevos mensajes...)',
    notif_none: 'Ninguna notificación',
    notif_none_desc: 'No recibas ninguna novedad de Rovelle',
    notif_settings: 'Gestionar las notificaciones',
    notif_settings_desc: 'Esta acción se hace en los ajustes de la aplicación Rovelle',
    notif_settings_button: 'Ir a los ajustes',
  },
  privacy: {
    category: 'Privacidad',
    manageCookies: 'Gestionar los datos compartidos',
  },
  help: {
    category: 'Ayuda',
    faq: 'FAQ',
    plannerTutorial: 'Tutorial del planificador',
    contact: 'Contactar con el soporte',
    rating: 'Valorar la aplicación',
  },
  delete: {
    category: 'Eliminar mi cuenta',
    warning:
      'La eliminación de tu cuenta es definitiva: no se podrá recuperar.\n\nTus proyectos, imágenes realistas, imágenes 360° y comentarios dejarán de estar vinculados a tu cuenta.\n\nEl contenido indexado por los buscadores puede seguir visible en internet durante un tiempo, sin tu identidad.',
    tellUs: 'Dinos por qué cierras tu cuenta',
    feedbacks: 'Tu opinión cuenta. ¿Quieres decirnos algo más?',
    duplicate_account: 'Tengo una cuenta duplicada',
    many_emails: 'Recibo demasiados correos',
    any_value: 'Mi cuenta no me aporta nada',
    privacy_concern: 'Me preocupa mi privacidad',
    other: 'Otro motivo',
    actionIrreversible: 'Ten en cuenta que esta acción es irreversible.',
    haveRead: 'He leído y acepto que mi cuenta se eliminará y no habrá forma de recuperarla.',
  },
  latestNews: {
    title: 'Novedades de la aplicación',
    currentVersion: 'Versión actual',
    empty:
      'Nada que ver por ahora... Vuelve más adelante para descubrir las novedades de la aplicación y los tutoriales de nuestras nuevas funciones.',
  },
  account: {
    category: 'Cuenta',
  },
  licenses: {
    license: 'Licencia',
    author: 'Autor',
    notFound: 'No hay información de licencia para esta biblioteca.',
    noLicenseText: 'El texto de la licencia no está disponible.',
    noMetadata: 'No hay metadatos disponibles',
  },
}

export const trackingPreferences = {
  header: 'Para disfrutar de la mejor experiencia con Rovelle, puedes aceptar compartir los datos anónimos siguientes',
  tracking: {
    title: 'Medición de audiencia y mejora del contenido',
    description:
      'Los datos anónimos recopilados sirven para medir la audiencia de nuestra aplicación y mejorar el contenido y los servicios para todos los usuarios.',
  },
  mandatory: {
    title: 'Datos de buen funcionamiento',
    description:
      'Estos datos anónimos son necesarios para el funcionamiento de nuestros sitios y aplicaciones. Te permiten navegar por ellos y usar sus funciones de forma óptima y segura.',
  },
  validate: 'Confirmar mi elección',
  rejectAll: 'Rechazar todo',
  acceptAll: 'Aceptar todo',
  choose: 'Gestionar opciones',
  modal: {
    link: {
      text: 'Ver la política de privacidad de Rovelle',
      url: '/es/politica-privacidad/',
    },
    rejectAll: 'Rechazar los datos adicionales',
    title: '¡DISFRUTA DE UNA MEJOR EXPERIENCIA CON ROVELLE!',
    description:
      '¡Te damos la bienvenida a Rovelle! Medimos el uso de la aplicación para mejorar tu experiencia y corregir errores. Estos datos sirven para que la aplicación funcione, medir la audiencia y mejorar nuestro contenido.',
  },
}

/**
 * needed says that the update is required to keep using the app, while available merely recommends
 * it. Both insert latestVersion: '2.0' gives 'La versión 2.0 de Rovelle…'. titleSingular and
 * titlePlural have neither a count placeholder nor a plural suffix, so the choice between them has
 * to be made in code. whatsNew.label names the 'Perfil' screen, whose title is myAccount.title, so
 * the two should change together.
 */
export const versionCheck = {
  needed: {
    title: 'Actualización necesaria',
    desc: 'La versión {{latestVersion}} de Rovelle es ahora necesaria para que la aplicación funcione bien. Actualízala para seguir usándola.',
  },
  available: {
    title: '¿Actualizar Rovelle?',
    desc: 'La versión {{latestVersion}} de Rovelle ya está disponible. Te recomendamos instalarla para disfrutar de las últimas funciones y correcciones.',
  },
  button: 'Actualizar ahora',
  whatsNew: {
    titleSingular: '¡Nueva función!',
    titlePlural: '¡Nuevas funciones!',
    label: 'Lo encontrarás en Perfil',
  },
}
