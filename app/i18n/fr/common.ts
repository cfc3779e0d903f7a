/**
 * Supplies the French wording shared across the app: general words, errors, notifications, button
 * labels, status messages and relative dates. It consists of plain exported objects of strings, so
 * a text is reached through its export and key path, and renaming a key changes that path. Names
 * in double braces are tokens, not French: they stay literal until a caller substitutes a value,
 * so a limit of 5 in atLeast gives "Au moins 5". Translate around a token, but keep its spelling.
 */
export const common = {
  back: 'Retour',
  cancel: 'Annuler',
  close: 'Fermer',
  description: 'Description',
  name: 'Nom',
  no: 'Non',
  ok: 'Ok',
  selectAll: 'Tout sélectionner',
  type: 'Type',
  unSelectAll: 'Tout désélectionner',
  yes: 'Oui',
  continue: 'Continuer',
  preferences: 'Paramètres',
  reframe: 'Recadrer',
  change: 'Changer',
  reset: 'Réinitialiser',
  accept: 'Accepter',
  warning: 'Attention',
  reject: 'Refuser',
  open: 'Ouvrir',
  left: 'Gauche',
  right: 'Droite',
  copyLink: 'Copier le lien',
  linkCopied: 'Lien copié',
  atLeast: 'Au moins {{limit}}',
  atMost: 'Au plus {{limit}}',
  limitedTo: 'Limité à {{limit}}',
  raisedTo: 'Porté à {{limit}}',
}

/**
 * French "connexion" covers both network and account, so the entries must not be swapped:
 * noNetwork, offline and connectionLost concern the Internet, while notConnected concerns signing
 * in, saving, or both. The connectionLost text states that the project was saved on the device, so
 * it is only true after a local save has succeeded. In permission.desc, the action must be an
 * infinitive phrase: "Appareil photo" and "importer des médias" give "L’autorisation d’accès
 * (Appareil photo) est nécessaire pour importer des médias."
 */
export const errors = {
  invalidEmail: 'Adresse e-mail non valide.',
  noNetwork: {
    title: 'Aucune connexion Internet',
    desc: 'Il semble que vous n’ayez pas de connexion Internet.',
  },
  storageFull: {
    title: 'Stockage plein',
    desc: 'Votre appareil n’a plus de place. Libérez de l’espace, sinon vos dernières modifications pourraient disparaître au redémarrage.',
  },
  offline: {
    title: 'Vous n’avez pas de connexion Internet',
    desc: 'Vérifiez votre connexion pour effectuer cette action',
  },
  notConnected: {
    title: 'Vous n’êtes pas connecté',
    desc: 'Connectez-vous pour accéder à cette fonctionnalité',
    saveDesc: 'Enregistrez votre projet pour accéder à cette fonctionnalité',
    saveAndLoginDesc: 'Connectez-vous et enregistrez votre projet pour accéder à cette fonctionnalité',
    button: 'Connexion / Inscription',
  },
  connectionLost: {
    title: 'Connexion Internet perdue',
    desc: 'Votre projet a été enregistré sur votre appareil.\n\nAttendez le retour de la connexion ou revenez plus tard avec une connexion Internet pour retrouver vos modifications en cours.',
  },
  unavailability: {
    title: 'Application en travaux',
    desc: 'Rovelle est en maintenance pour améliorer votre expérience et sera bientôt de nouveau disponible.',
  },
  permission: {
    desc: 'L’autorisation d’accès ({{permission}}) est nécessaire pour {{action}}.\nVeuillez autoriser Rovelle dans les réglages',
    button: 'Autoriser l’accès',
    camera: 'Appareil photo',
    library: 'Photos',
  },
  timeout: {
    desc: 'Vérifiez votre connexion Internet et réessayez.',
  },
}

/**
 * Some texts presuppose a project state. The furnish text says the walls are already in place,
 * whereas needlayout tells the user to begin with them, so the two suit opposite stages of a
 * project.
 */
export const notifications = {
  discover: {
    title: 'Trouvez l’inspiration',
    desc: 'Parcourez des milliers de photos d’intérieurs et gardez celles que vous aimez.',
  },
  addcollaborator: {
    title: 'Collaborez',
    desc: 'Invitez votre famille, vos amis ou un professionnel à travailler avec vous sur votre projet.',
  },
  furnish: {
    title: 'Meublez vos pièces',
    desc: 'Vos murs sont en place. Choisissez maintenant les meubles qui iront entre eux.',
  },
  needlayout: {
    title: 'Dessinez vos pièces',
    desc: 'Commencez par les murs : votre projet prend vie dès la première pièce.',
  },
  signin: {
    title: 'Synchronisez votre projet',
    desc: 'Connectez-vous pour retrouver votre projet sur tous vos appareils.',
  },
}

/**
 * Several labels say something other than their key suggests, so check the value before reusing
 * one: start reads "Voir mon projet" and trytorestore reads "Réessayer". The pair delete and
 * remove keeps "Supprimer" apart from "Retirer". The logInOrSignUp label has the same wording as
 * errors.notConnected.button, and the two need changing together to stay alike.
 */
export const button = {
  login: 'Se connecter',
  logout: 'Se déconnecter',
  logInOrSignUp: 'Connexion / Inscription',
  signup: 'S’inscrire',
  discover: 'Découvrir',
  skip: 'Passer',
  prev: 'Préc.',
  next: 'Suivant',
  done: 'Terminé',
  start: 'Voir mon projet',
  validate: 'Valider',
  cancel: 'Annuler',
  edit: 'Modifier',
  apply: 'Appliquer',
  delete: 'Supprimer',
  duplicate: 'Dupliquer',
  remove: 'Retirer',
  trytorestore: 'Réessayer',
  furnish: 'Meubler la pièce',
  add: 'Ajouter',
  explore: 'Explorer le catalogue',
  exploreImages: 'Explorer les images',
  getStarted: 'Commencer',
  goToProfile: 'Aller au profil',
  showMore: 'En savoir plus',
}

/**
 * Related texts share a key prefix, with Title, Message or Link added for the separate parts.
 * Tokens differ within a family: projectChangesMessage needs both username and projectName, while
 * the accepted and denied messages need only projectName. With "Loft" the accepted one reads "Vos
 * modifications du projet Loft ont été approuvées." The outOfBoundsValue text reports an
 * adjustment already made, so it belongs after the value has been corrected.
 */
export const message = {
  titleComplete: 'Terminé',
  roomAdded: 'Votre pièce a été ajoutée à votre projet.',
  roomModified: 'Votre pièce a été modifiée.',
  roomDeleted: 'Votre pièce a été supprimée.',
  wallNotEditable: 'Vous pouvez meubler, mais pas modifier le plan',
  moreInfo: 'plus d’infos',
  bayAdded: 'L’ouverture a bien été ajoutée à votre pièce',
  furnituresAutoMove:
    'Certains objets ont été déplacés avec votre sélection. Vous pouvez annuler ce déplacement si vous le souhaitez.',
  furnituresAutoMoveRollback: 'Annuler',
  furnituresSimilarParametersDetected:
    'Certains meubles sont similaires : les options que vous venez de modifier peuvent leur être appliquées.',
  furnituresApplySimilarParameters: 'Appliquer',
  outOfBoundsValue: 'Les dimensions ont été ajustées automatiquement aux valeurs autorisées.',
  furnitureOnly: 'Les matériaux s’ajoutent directement depuis le projet',
  projectShared: 'Nouveau projet partagé',
  projectSharedMessage: '{{username}} vient de partager un projet avec vous.',
  projectSharedMessageLink: 'Cliquez ici pour modifier le projet.',
  projectChanges: 'Nouvelles modifications de votre projet',
  projectChangesMessage: '{{username}} a partagé des modifications de votre projet {{projectName}}.',
  projectChangesLink: 'Cliquez ici pour voir les modifications.',
  projectChangesAccepted: 'Modifications approuvées',
  projectChangesAcceptedMessage: 'Vos modifications du projet {{projectName}} ont été approuvées.',
  projectChangesDenied: 'Modifications refusées',
  projectChangesDeniedMessage: 'Vos modifications du projet {{projectName}} ont été refusées.',
  projectChangesDeniedMessageLink: 'Cliquez ici pour voir la réponse du propriétaire du projet.',
  showProject: 'Cliquez ici pour voir le projet.',
  signInSuccessTitle: 'Félicitations !',
  signInSuccessMessage: 'Vous êtes connecté.',
  tutorialStoppedTitle: 'Tutoriel interrompu',
  tutorialFinishedTitle: 'Tutoriel terminé',
  tutorialReminderMessage: 'Vous pouvez retrouver le tutoriel à tout moment avec le bouton Aide.',
  saveGallerySuccess: 'Votre média a bien été enregistré dans votre galerie',
}

/**
 * The sentence gives no minimum, unlike common.atLeast, which has a token for the number.
 */
export const input = {
  minCharacters: 'Saisissez plus de caractères',
}

/**
 * Singular and plural are separate keys, and the caller has to choose: one year uses yearAgo, "il
 * y a un an", while three years uses yearsAgo and gives "il y a 3 ans". The secondsAgo text takes
 * no number.
 */
export const date = {
  updated: 'Mis à jour',
  yearAgo: 'il y a un an',
  yearsAgo: 'il y a {{years}} ans',
  monthAgo: 'il y a un mois',
  monthsAgo: 'il y a {{months}} mois',
  dayAgo: 'il y a un jour',
  daysAgo: 'il y a {{days}} jours',
  hourAgo: 'il y a une heure',
  hoursAgo: 'il y a {{hours}} heures',
  minuteAgo: 'il y a une minute',
  minutesAgo: 'il y a {{minutes}} minutes',
  secondsAgo: 'il y a quelques secondes',
}

/**
 * The subtitle is in double quotes because it contains a straight apostrophe, which would end a
 * single-quoted string.
 */
export const fallbackErrorJS = {
  title: 'Désolé',
  subtitle: "Une erreur s'est produite.",
}

/**
 * The description blames the installed app version, and the button offers the website as the way
 * out.
 */
export const deeplinkFallback = {
  title: 'Désolé, un problème est survenu',
  description: 'Ce lien ne peut pas être ouvert dans cette version de l’application.',
  button: 'Ouvrir sur le site',
}
