/**
 * Provides the French text for putting products and rooms into a project, creating rooms by hand
 * or by scan, and furnishing them from photos or suggested layouts. The objects are static strings
 * grouped by flow, and the calling code supplies the order of the steps and the values for tokens.
 * Several flows word the same kind of failure differently according to what the user can do next,
 * so the variants are not interchangeable. In this first group, noRoom means the project has no
 * room, while notDrawn means the chosen room exists without a drawing.
 */
export const addProductToRoom = {
  title: 'Ajouter à {{x}}',
  subtitle: 'Sélectionnez la pièce où vous voulez ajouter ce produit',
  question: 'Pour quelle pièce est ce produit ?',
  baseline: 'Choisissez une pièce',
  success: {
    title: 'Terminé',
    message: 'Votre produit a été ajouté à votre pièce',
  },
  noRoom: 'Ce projet n’a pas encore de pièce',
  notDrawn: 'Cette pièce n’est pas encore dessinée',
}

/**
 * Mirrors addProductToRoom one step up: the thing added is a room and the target is a level. The x
 * token follows "Ajouter à" directly, so a bare name such as "Villa" reads well, but one starting
 * with "le" would clash with the preposition.
 */
export const addRoomToLevel = {
  title: 'Ajouter à {{x}}',
  subtitle: 'Sélectionnez l’étage où vous voulez ajouter cette pièce',
  question: 'À quel étage est cette pièce ?',
  baseline: 'Choisissez un étage',
  success: {
    title: 'Terminé',
    message: 'Votre pièce a été ajoutée à votre étage',
  },
  noRoom: 'Cet étage n’a pas encore de pièce',
}

/**
 * The two failures need different reactions. projectNeed is a missing precondition that the user
 * can fix by creating a project, while failedToCopy reports an unexpected problem during the copy
 * itself.
 */
export const userRoom = {
  startWith: 'Utiliser comme modèle',
  longPress3D: 'Appui long pour voir en 3D',
  viewRoom: 'Voir en 3D',
  saveRoomInProject: 'Enregistrer cette pièce dans un projet',
  projectNeed: {
    title: 'Aucun projet',
    msg: 'Créez d’abord un projet pour y enregistrer cette pièce.',
  },
  failedToCopy: {
    title: 'Échec',
    msg: 'Désolé, un problème inattendu est survenu pendant la copie de cette pièce dans votre projet',
  },
}

/**
 * The step11 texts sit between step1 and step2 and ask how to create the room, before shape and
 * size; the key does not mean an eleventh step. The two errors in step1 separate a user who has to
 * sign in from one who is signed in but does not own the project. In step3, surface1 to surface5
 * rise from very small to very large, so their order carries meaning, and no actual area is
 * stated.
 */
export const createRoom = {
  step1: {
    title: 'Que voulez-vous créer ?',
    exteriors: 'Extérieurs',
    new: 'Nouvelle pièce',
    notAuthenticatedError: 'Connectez-vous pour ajouter une pièce à ce projet.',
    notProjectOwnerError: 'Seul le propriétaire de ce projet peut y ajouter une pièce.',
  },
  step11: {
    title: 'Comment voulez-vous créer votre pièce ?',
    manualAll: 'La dessiner de zéro',
    manualWithoutType: 'Partir d’une forme',
  },
  step2: {
    title: 'Quelle est la forme de votre pièce ?',
    shape1: 'Carrée',
    shape2: 'En L',
    shape3: 'Angle coupé',
    closedRoom: 'Pièce fermée',
    openRoom: 'Pièce ouverte',
  },
  step3: {
    title2: 'Quelle est la taille de votre pièce ?',
    surface1: 'Très petite',
    surface2: 'Petite',
    surface3: 'Moyenne',
    surface4: 'Grande',
    surface5: 'Très grande',
  },
}

/**
 * Generic wording for picking a room. The autoFurnish group has its own nested roomSelector, which
 * asks which room to furnish.
 */
export const roomSelector = {
  title: 'Choisissez une pièce',
}

/**
 * The intro texts go from camera access, through preparing the room, to scanning and checking the
 * preview, so their numbering should follow the order shown. In furnishSelector, yes and no are
 * not button words but sentences describing the result of each choice. The offline group makes
 * opposite statements: desc says the scan was saved and can be found later, while
 * descShareAndCollab says a scan for a shared project cannot be saved. Showing the first for a
 * shared project would promise a scan that is not there.
 */
export const scanRoom = {
  title: 'Scan de pièce',
  plannerTitle: 'Scanner une pièce',
  intro1: 'L’accès à l’appareil photo est nécessaire pour utiliser cette fonctionnalité.',
  intro2: 'Scannez votre pièce en plein jour, portes et fenêtres fermées, et rangez-la autant que possible.',
  intro3:
    'Pour scanner votre pièce, pointez votre appareil vers tous les murs, fenêtres, portes et meubles jusqu’à la fin du scan.\nTous les murs doivent être scannés.',
  intro4:
    'Un aperçu 3D de votre scan s’affiche en bas de l’écran pour vous permettre de le vérifier.\nIl est recommandé de ne scanner qu’une pièce à la fois.',
  furnishSelector: {
    title: 'Meubler la pièce',
    yes: 'Les produits identifiés dans le scan seront ajoutés',
    no: 'Les produits identifiés dans le scan ne seront pas ajoutés',
    offlineQuestion: 'Ajouter les produits identifiés dans le scan au retour de la connexion ?',
  },
  exit: {
    title: 'Quitter ?',
    msg: 'Si vous quittez, vous devrez recommencer le scan.',
  },
  incompleteRoom: {
    title: 'Capture incomplète de la pièce',
    msg: 'Il semble manquer des murs dans la pièce capturée. ',
  },
  allowCam: 'Autoriser l’appareil photo',
  start: 'Commencer',
  permission: {
    title: 'Autorisation manquante',
    msg: 'Autorisez l’application Rovelle à accéder à l’appareil photo pour utiliser cette fonctionnalité.',
    button: 'Autoriser l’accès',
  },
  finish: {
    title: 'C’est terminé 🎉',
    msg: 'Votre pièce est prête à être générée.',
    restart: 'Recommencer la capture',
    surfaceArea: 'Surface estimée',
    roomType: 'Type de pièce',
    selectFromList: 'Choisir dans la liste',
  },
  finishWithError: {
    title: 'La capture de la pièce a été interrompue',
    worldTrackingError:
      'Une erreur s’est produite pendant le scan.\nVérifiez que la pièce est assez éclairée et réessayez.',
    button: 'Réessayer',
  },
  offline: {
    title: 'Une connexion Internet est nécessaire pour continuer',
    desc: 'Le scan de votre pièce a été enregistré. Retrouvez-le dans vos projets au retour de la connexion.',
    descShareAndCollab:
      'Ce projet est partagé avec vous, le scan ne peut pas être enregistré. Réessayez au retour de la connexion.',
    card: 'Votre scan attend une connexion Internet',
    retryLater: 'Réessayer plus tard',
    stillOffline: 'Vous êtes toujours hors ligne. Vérifiez votre connexion Internet et réessayez.',
    saveError: 'Une erreur s’est produite pendant l’enregistrement de votre scan. Veuillez réessayer.',
  },
}

/**
 * Covers scans kept for later, such as those saved while offline. Each action has its own error
 * text, because a failed deletion and a failed reload leave the user with different expectations.
 * The deletion message says the action cannot be undone, so it must come before the scan is
 * removed.
 */
export const pendingScans = {
  title: 'Scans en attente',
  scannedOn: 'Date du scan',
  continue: 'Continuer',
  hasFurniture: 'Avec les meubles',
  delete: {
    title: 'Supprimer le scan',
    message: 'Voulez-vous vraiment supprimer ce scan ? Cette action est irréversible.',
    error: 'Une erreur s’est produite pendant la suppression du scan. Veuillez réessayer.',
  },
  continueError: {
    title: 'Impossible de reprendre le scan',
    message: 'Une erreur s’est produite pendant le chargement de votre scan. Veuillez réessayer.',
  },
}

/**
 * The errors separate three causes: a readable photo in which no furniture was found, missing
 * permissions, and an image that cannot be read. Only the last advises saving as JPG or PNG, which
 * would not help when the photo simply shows no furniture.
 */
export const furnitureDetection = {
  command: 'Recherche par image',
  title: 'Prenez votre meuble en photo et nous trouverons des articles similaires dans Rovelle.',
  category: 'Catégorie',
  bottomSheet: {
    cameraButton: 'Faire une photo',
    galleryButton: 'Ouvrir la galerie',
  },
  explainer: {
    title: 'Gagnez du temps : trouvez des meubles similaires aux vôtres à partir d’une photo.',
    subtitle: 'La photo de votre meuble sera comparée aux articles de Rovelle',
    tryit: 'Essayez dès maintenant en important votre première image !',
  },
  error: {
    title: 'Nous n’avons trouvé aucun meuble sur votre photo',
    retry: 'Essayer avec une autre photo',
    permissions: 'Autorisations manquantes',
    unreadable: 'Cette image est illisible. Veuillez en choisir une autre, ou l’enregistrer d’abord en JPG ou PNG.',
  },
}

/**
 * The texts follow the flow from room type, to chosen images, to proposals and final confirmation.
 * The surface filter contains no unit, so the value must bring it: "20 m²" gives "Surface : 20
 * m²". An empty image list has two titles, and titleFiltered fits only when filters are active.
 * The notAvailable texts name kitchens explicitly, so excluding another room type would need new
 * wording. The replaceCurrentLayout text warns that all furniture in the room will be replaced, so
 * it has to appear before the new layout is applied.
 */
export const autoFurnish = {
  command: 'Ameublement auto',
  title: 'Meubler la pièce automatiquement',
  question: 'Voulez-vous meubler cette pièce automatiquement ?',
  roomTypeSelector: {
    question: 'Quel est le type de votre pièce ?',
    description: 'Cela nous aide à trouver des propositions adaptées à votre pièce.',
    notAvailable: 'Indisponible pour\nl’ameublement automatique.',
  },
  onBoarding: {
    slide1: {
      intro:
        'Meublez votre pièce facilement et automatiquement en vous inspirant des créations des utilisateurs de Rovelle',
    },
    slide2: {
      intro: 'Sélectionnez un maximum d’images pour découvrir différents agencements de votre pièce',
    },
  },
  selectMedias: {
    header: 'Meublez votre pièce',
    title: 'Dites-nous ce que vous aimez…',
    subtitle: 'Sélectionnez les images qui vous inspirent',
    popularInspirations: 'Inspirations populaires',
    suggestions: {
      modernLivingRoom: 'Salon moderne',
      greyBathroom: 'Salle de bain grise',
      bohemianBedroom: 'Chambre bohème',
      woodenDiningRoom: 'Salle à manger en bois',
    },
    description: 'Trouvez des images pour meubler votre pièce et sélectionnez celles qui vous inspirent.',
    searchPlaceholder: 'Décrivez l’inspiration que vous cherchez',
    filters: {
      title: 'Filtres actifs',
      surface: 'Surface : {{value}}',
    },
    button: 'Voir les propositions',
    loading: 'Recherche d’inspirations…',
    loadingDescription: 'Nous cherchons les pièces qui correspondent à votre recherche.',
    errorTitle: 'Un problème est survenu',
    errorDescription: 'Les inspirations n’ont pas pu être chargées. Veuillez réessayer.',
    retry: 'Réessayer',
  },
  chooseLayout: {
    choose: 'Essayez les propositions adaptées à votre pièce',
    title: 'Ajustez la proposition actuelle',
    loading: 'Nous cherchons des propositions pour votre pièce',
    longLoading: 'Cela peut prendre un peu de temps',
    proposal: 'Proposition',
    subset: 'Ensemble',
    wall: 'Revêtements muraux',
    floor: 'Revêtement de sol',
    button: 'Ajuster la proposition',
    backProposal: 'Retour aux propositions',
    validate: 'Valider ce choix',
    more: 'Voir plus de propositions',
  },
  roomSelector: {
    title: 'Quelle pièce voulez-vous meubler ?',
  },
  notAvailable: {
    title: 'Désolé',
    description: 'Cette fonctionnalité n’est pas encore disponible pour les cuisines.',
    button: 'Ok',
    info: 'Il n’est pas encore possible de générer des cuisines, mais cela arrive bientôt !',
  },
  noImage: {
    titleFiltered: 'Aucune image ne correspond à vos filtres',
    title: 'Aucune image ne correspond à votre pièce',
    button: 'Ok',
  },
  noSuggestions: {
    title: 'Aucune suggestion trouvée.\nSélectionner d’autres images qui vous inspirent ?',
    description:
      'Désolé, les images choisies ne correspondent pas à votre pièce. Essayez d’en sélectionner d’autres qui vous inspirent.',
    button: 'Sélectionner d’autres images',
  },
  replaceCurrentLayout: {
    title: 'Continuer avec cette proposition',
    description:
      'Le nouvel agencement remplacera tous les meubles actuellement dans votre pièce.\nVoulez-vous remplacer votre ameublement actuel ?',
  },
}
