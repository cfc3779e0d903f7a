/**
 * Supplies the French wording around the user's account: home and first-launch screens, sign-in,
 * profile settings, data-sharing consent and app updates. The exports are constant objects read by
 * key path, and the user is addressed formally (vous). Typographic apostrophes (’) keep the
 * single-quoted strings valid without escaping. On the home screen, the i18nText keys must be used
 * exactly as written: story and medias have both a desc and a Discover text, while the shopping
 * list and the boards have just a desc.
 */
export const homeScreen = {
  header: 'Rovelle',
  welcome: 'Bienvenue dans Rovelle',
  createproject: 'Créer un projet',
  story: 'Histoires',
  i18nTextstorydesc: 'Voyez comment d’autres ont imaginé leur intérieur, du premier mur au dernier coussin.',
  i18nTextstoryDiscover: 'Lire les histoires',
  medias: 'Inspiration',
  i18nTextmediasdesc: 'Parcourez des photos de pièces imaginées par notre communauté.',
  i18nTextmediasDiscover: 'Parcourir les photos',
  shoppinglist: 'Liste d’achats',
  i18nTextshoplistdesc: 'Tous les produits de vos projets dans une seule liste.',
  board: 'Planches d’ambiance',
  i18nTextboarddesc: 'Réunissez les idées qui vous plaisent et retrouvez-les au moment de meubler.',
}

/**
 * The first three slides pair a title with a text, but slide4 replaces the text with routes, the
 * three ways into the app. A loop that reads text from every slide would get undefined on the last
 * one.
 */
export const onBoardingScreen = {
  slide1: {
    title: 'Imaginez votre future maison !',
    text: 'Avec Rovelle, visualisez votre futur logement avant de vous y installer.',
  },
  slide2: {
    title: 'Trouvez l’inspiration déco',
    text: 'Retrouvez les dernières tendances dans les images de nos utilisateurs pour décorer votre intérieur.',
  },
  slide3: {
    title: 'Vos projets toujours à portée de main',
    text: 'Accédez aux détails de vos projets à tout moment, où que vous soyez.',
  },
  slide4: {
    title: 'Bienvenue dans Rovelle',
    routes: {
      inspiration: 'S’inspirer',
      project: 'Commencer un projet',
      login: 'Retrouver mes projets',
    },
  },
  alreadyMember: 'Déjà membre ?',
}

/**
 * The sign-in prompt has two versions, since the tab for shared projects promises other people's
 * projects rather than the user's own. In retrievePopin, messageNetworkError reassures the user
 * that the project is stored on the device and can be retrieved once the connection returns;
 * messageError makes no such promise, so it suits other failures.
 */
export const welcomeScreen = {
  title: 'Bienvenue dans Rovelle',
  createProject: 'Créer un projet',
  or: 'OU',
  wouldYouLike: 'Que souhaitez-vous faire ?',
  shouldSignin: 'Connectez-vous pour retrouver vos projets sur tous vos appareils.',
  shouldSigninSharedProjectsTab: 'Connectez-vous pour voir les projets que d’autres partagent avec vous.',
  noProject: 'Vous n’avez pas encore de projet.',
  retrievePopin: {
    title: 'Récupération du projet',
    action: 'Envoi des projets de cet appareil',
    messageError: 'Une erreur s’est produite pendant la récupération du projet de cet appareil.',
    messageNetworkError:
      'Votre projet a été enregistré sur votre appareil.\nAttendez le retour de la connexion pour le récupérer.',
  },
}

/**
 * signinfailed is the heading and signinfailedmsg its body, which asks the user to check both the
 * identifier and the password without saying which was wrong. pageBlocked concerns a browser that
 * stopped the sign-in window from opening, a different failure that correct credentials don't
 * solve.
 */
export const loginscreen = {
  welcome: 'Bon retour parmi nous',
  logout: 'Se déconnecter',
  signin: 'Connectez-vous avec votre compte Nimo',
  signup: 'Nouveau sur Rovelle ? Inscrivez-vous',
  userID: 'Identifiant ou e-mail',
  pwd: 'Mot de passe',
  forgotpwd: 'Mot de passe oublié ?',
  connectwith: 'Ou continuer avec',
  signinfailed: 'Échec de la connexion',
  signinfailedmsg: 'Vérifiez votre identifiant et votre mot de passe.',
  pageBlocked:
    'Votre navigateur a bloqué la page de connexion. Autorisez ce site à ouvrir des fenêtres, puis réessayez.',
  inProgress: 'Chargement en cours...',
}

/**
 * Contains the notice for an expired session, not a token. It asks the user to sign in again to
 * get back to projects and collections.
 */
export const refreshToken = {
  title: 'Vous avez été déconnecté',
  msg: 'Votre session a expiré.\nReconnectez-vous pour retrouver vos projets et vos collections.',
}

/**
 * The blank line made by \n\n separates what has happened, the e-mail being sent, from what the
 * user must do. The last words send the user back to the same screen, so it should still be
 * reachable after the validation.
 */
export const emailVerif = {
  title: 'Votre adresse e-mail doit être vérifiée',
  description:
    'Un e-mail de vérification vous a été envoyé.\n\nSuivez la procédure de validation, puis revenez sur cet écran.',
}

/**
 * The description says that the configuration seems incorrect, which covers wrong values as well
 * as absent ones.
 */
export const missingConfig = {
  title: 'Erreur de connexion à Keyfold',
  description: 'La configuration de Keyfold semble incorrecte',
}

/**
 * Groups the profile page by section, with category as the section heading in several of them.
 * Notification levels pair a label with a _desc text, so notif_user goes with notif_user_desc. In
 * delete, the snake_case keys from duplicate_account to privacy_concern, plus other, are the
 * reasons offered for leaving; they sit beside headings and warnings, so the reasons can't be
 * obtained by listing the object's keys. licenses also occurs twice: a menu label under
 * appSettings and an object of detail texts at the top level.
 */
export const myAccount = {
  title: 'Profil',
  needToComplete: 'Veuillez compléter votre profil',
  appSettings: {
    category: 'Paramètres de l’application',
    unit: 'Système d’unités',
    metric: 'Métrique (m)',
    imperial: 'Impérial (ft)',
    theme: 'Apparence',
    light: 'Clair',
    dark: 'Sombre',
    system: 'Système',
    systemDesc: 'L’apparence suit les réglages de votre appareil.',
    settings: 'Paramètres',
    licenses: 'Licences open source',
    notifs: 'Notifications',
    notif_all: 'Toutes les notifications',
    notif_all_desc:
      'Recevez les notifications de service (nouvelles images, messages...) et les notifications marketing (nouvelles fonctionnalités, nouveautés du catalogue et promotions).',
    notif_user: 'Notifications de service',
    notif_user_desc: 'Recevez uniquement les notifications de service (nouvelles images, nouveaux messages...)',
    notif_none: 'Aucune notification',
    notif_none_desc: 'Ne recevez aucune nouvelle de Rovelle',
    notif_settings: 'Gérer les notifications',
    notif_settings_desc: 'Cette action se fait dans les réglages de l’application Rovelle',
    notif_settings_button: 'Ouvrir les réglages',
  },
  privacy: {
    category: 'Confidentialité',
    manageCookies: 'Gérer les données partagées',
  },
  help: {
    category: 'Aide',
    faq: 'FAQ',
    plannerTutorial: 'Tutoriel du planificateur',
    contact: 'Contacter l’assistance',
    rating: 'Noter l’application',
  },
  delete: {
    category: 'Supprimer mon compte',
    warning:
      'La suppression de votre compte est définitive : il ne pourra pas être restauré.\n\nVos projets, images réalistes, images 360° et commentaires ne seront plus liés à votre compte.\n\nLes contenus indexés par les moteurs de recherche peuvent rester visibles en ligne pendant un certain temps, sans votre identité.',
    tellUs: 'Dites-nous pourquoi vous fermez votre compte',
    feedbacks: 'Votre avis compte. Souhaitez-vous nous dire autre chose ?',
    duplicate_account: 'J’ai un compte en double',
    many_emails: 'Je reçois trop d’e-mails',
    any_value: 'Mon inscription ne m’apporte rien',
    privacy_concern: 'Je m’inquiète pour ma vie privée',
    other: 'Autre',
    actionIrreversible: 'Attention, cette action est irréversible.',
    haveRead: 'J’ai lu et j’accepte que mon compte soit effacé sans possibilité de le restaurer.',
  },
  latestNews: {
    title: 'Nouveautés de l’application',
    currentVersion: 'Version actuelle',
    empty:
      'Rien à voir pour le moment... Revenez plus tard pour découvrir les nouveautés de l’application et les tutoriels de nos nouvelles fonctionnalités !',
  },
  account: {
    category: 'Compte',
  },
  licenses: {
    license: 'Licence',
    author: 'Auteur',
    notFound: 'Aucune information de licence pour cette bibliothèque.',
    noLicenseText: 'Aucun texte de licence disponible.',
    noMetadata: 'Aucune métadonnée disponible',
  },
}

/**
 * Distinguishes audience measurement, which can be refused, from the mandatory data described as
 * necessary for the service to work. rejectAll has two wordings: the outer one refuses everything,
 * the one in modal reads as continuing without accepting. modal.link.url is not display text but a
 * path on the French site without a host, so it needs a base address when opened outside that
 * site, and another language needs its own path.
 */
export const trackingPreferences = {
  header:
    'Pour profiter de la meilleure expérience Rovelle, vous pouvez accepter de partager les données anonymes ci-dessous',
  tracking: {
    title: 'Mesure d’audience et amélioration des contenus',
    description:
      'Les données anonymes collectées servent à mesurer l’audience de notre application et à améliorer les contenus et services pour tous les utilisateurs.',
  },
  mandatory: {
    title: 'Données de bon fonctionnement',
    description:
      'Ces données anonymes sont nécessaires au fonctionnement de nos sites et applications. Elles vous permettent d’y naviguer et d’utiliser leurs fonctionnalités de façon optimale et sécurisée.',
  },
  validate: 'Confirmer mes choix',
  rejectAll: 'Tout refuser',
  acceptAll: 'Tout accepter',
  choose: 'Gérer les options',
  modal: {
    link: {
      text: 'Voir la politique de confidentialité de Rovelle',
      url: '/fr/politiques-confidentialite/',
    },
    rejectAll: 'Continuer sans accepter',
    title: 'PROFITEZ D’UNE MEILLEURE EXPÉRIENCE ROVELLE !',
    description:
      'Bienvenue dans Rovelle ! Nous mesurons l’utilisation de l’application pour améliorer votre expérience et corriger les anomalies. Ces données servent à faire fonctionner l’application, à mesurer l’audience et à améliorer nos contenus.',
  },
}

/**
 * needed says that the update is required to go on using the app, while available merely
 * recommends it; both expect latestVersion and share one button label. The whatsNew titles are
 * chosen by the caller, because titleSingular and titlePlural are ordinary keys, not count-based
 * plural forms.
 */
export const versionCheck = {
  needed: {
    title: 'Mise à jour requise',
    desc: 'La version {{latestVersion}} de Rovelle est désormais nécessaire au bon fonctionnement de l’application. Mettez-la à jour pour continuer à l’utiliser.',
  },
  available: {
    title: 'Mettre à jour Rovelle ?',
    desc: 'La version {{latestVersion}} de Rovelle est disponible. Nous vous recommandons de l’installer pour profiter des dernières fonctionnalités et corrections.',
  },
  button: 'Mettre à jour',
  whatsNew: {
    titleSingular: 'Nouvelle fonctionnalité !',
    titlePlural: 'Nouvelles fonctionnalités !',
    label: 'À retrouver dans Profil',
  },
}
