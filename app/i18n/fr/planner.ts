/**
 * Provides the French text for the room planner and the tools around it: drawing walls, placing
 * openings and products, saving and recovering work, sharing changes, importing a floor plan,
 * lighting and render quality. Everything is static data, grouped by feature, and the calling code
 * decides which key applies and fills tokens such as date or lights. Many groups hold parallel
 * texts for different situations, such as a room against a whole level or a saved backup against
 * none. Those variants make different promises to the user, so the condition that selects one
 * matters as much as its wording.
 */
export const planner = {
  '2D': '2D',
  '3D': '3D',
  addWindow: 'Ajouter une fenêtre',
  editBay: 'Modifier',
  replaceBay: 'Remplacer',
  prepareBay: 'Préparer',
  infosBay: 'Ajustez si besoin les dimensions par défaut de l’ouverture',
  validBay: 'Utiliser l’ouverture avec ces dimensions',
  applyBayDesc:
    'Sélectionnez les murs où vous voulez ajouter une ouverture.\nFaites-la ensuite glisser pour ajuster sa position.',
  roomCreation: {
    finish: 'Terminer',
    doors: {
      title: 'Ajoutez des portes',
      desc: 'Sélectionnez les murs où vous voulez ajouter une porte.\nFaites-la ensuite glisser pour ajuster sa position.',
    },
    windows: {
      title: 'Ajoutez des fenêtres',
      desc: 'Sélectionnez les murs où vous voulez ajouter une fenêtre.\nFaites-la ensuite glisser pour ajuster sa position.',
    },
  },
  duplicateBay: 'Dupliquer',
  delBay: 'Supprimer',
  addDoor: 'Ajouter une porte',
  addProduct: 'Ajouter un produit',
  splitWall: 'Diviser',
  editWall: 'Modifier',
  editMaterial: 'Changer le matériau',
  applyMaterial: 'Appliquer un matériau',
  userProduct: {
    lodSelectorPopin: {
      title: 'Que voulez-vous faire ?',
      description: 'Cet objet de la communauté n’est pas bien optimisé pour les appareils mobiles.',
      grayBox: {
        title: 'Afficher une boîte grise dans le planificateur',
        description: 'L’objet reste visible dans vos rendus',
      },
      lod0: {
        title: 'Afficher l’objet quand même',
        description: 'Vous risquez des ralentissements, voire des plantages',
      },
      dontShowAgain: 'Ne plus afficher ce message',
    },
    showHighQuality: 'Afficher',
    showGrayBoxQuality: 'Fantôme',
    hiddenWarning:
      'Pour des raisons de performance, les produits de la communauté sont maintenant affichés en boîte grise.',
  },
  applyMaterialDesc: 'Touchez les sols et les murs où vous voulez appliquer le matériau sélectionné',
  adjustMaterial: {
    title: 'Ajuster le matériau',
    orientation: 'Rotation',
    offset: 'Décalage horizontal \net vertical',
  },
  ruler: 'Règle',
  editFuniture: 'Paramètres du produit',
  editLabelButton: 'Modifier',
  validateLabelButton: 'Valider',
  exploreButton: 'Explorer',
  width: 'Largeur',
  height: 'Hauteur',
  thickness: 'Épaisseur',
  depth: 'Profondeur',
  length: 'Longueur',
  roomHeight: 'Hauteur de la pièce',
  levelHeight: 'Hauteur de l’étage',
  upToCeiling: 'Jusqu’au plafond',
  heightFromFloor: 'Hauteur depuis le sol',
  wallSideTitle: 'Côté du mur',
  changeDirection: 'Changer de sens',
  wallSide: 'Changer de côté du mur',
  wallDoorOpening: 'Sens d’ouverture',
  genericWindow: 'Fenêtre',
  genericDoor: 'Porte',
  'products x': '{{x}} produits',
  merge: {
    instruction: 'Placez la pièce',
    descRoom: 'Faites glisser et pivoter la pièce avant de valider son emplacement définitif dans l’étage',
    descExterior: 'Faites glisser et pivoter l’extérieur avant de valider son emplacement définitif dans l’étage',
    edit: 'Déplacer / Retirer',
    moveRoomInstruction: 'Déplacez la pièce',
    moveExteriorInstruction: 'Déplacez l’extérieur',
    validateLocation: 'Valider le nouvel emplacement',
    removeRoom: 'Retirer la pièce',
    removeExterior: 'Retirer l’extérieur',
  },
  changeDirectionInfo: {
    title: 'Changer de sens',
    desc: 'Choisissez de quel côté du mur la modification s’applique.',
  },
  direction: {
    title: 'Sens',
    up: 'En haut',
    down: 'En bas',
    left: 'À gauche',
    right: 'À droite',
  },
  furnish: {
    auto: 'Meubler automatiquement',
    catalog: 'Choisir dans le catalogue',
    collection: 'Choisir dans mes collections',
  },
  slope: {
    a: 'A - Hauteur',
    b: 'B - Profondeur',
    c: 'C - Hauteur de la pièce',
    title: 'Créez un mur en pente',
    subtitle:
      'Créez un mur en pente en réglant la hauteur et la profondeur de votre mur. Plus la profondeur est grande, plus l’angle de la pente est ouvert.',
    action: 'Mur en pente',
  },
  unitMeasure: 'Unité de mesure',
  dimensions: 'Dimensions',
  lights: 'Lumières',
  options: 'Options',
  style: 'Style',
  position: 'Position',
  replaceNotPossible: {
    title: 'Remplacement impossible',
    msg: 'Ce produit ne peut pas être remplacé par celui que vous avez choisi.',
  },
  changesLost: 'Vos dernières modifications seront perdues.',
  quitSavePopinTitle: 'Enregistrer avant de fermer',
  quitSavePopinContent: 'Voulez-vous enregistrer vos modifications avant de fermer le projet ?',
  recover: {
    title: 'Récupérer vos modifications ?',
    levelMsg: 'Une version de ce projet a été enregistrée : {{date}}.',
    roomMsg: 'Une version de cette pièce a été enregistrée : {{date}}.',
    versionAvailable: 'Une version enregistrée est disponible',
    questionLevel: 'Voulez-vous repartir de la dernière version enregistrée de ce projet ?',
    questionRoom: 'Voulez-vous repartir de la dernière version enregistrée de cette pièce ?',
    outdated: 'Ce projet a été enregistré ailleurs depuis. Rien ne sera remplacé sans votre accord.',
  },
  saveError: {
    msg: 'Un problème est survenu. Vérifiez votre connexion et réessayez.\n\nUne sauvegarde de votre projet a été conservée sur votre appareil pour le récupérer plus tard si besoin.',
    withoutBackup:
      'Un problème est survenu. Vérifiez votre connexion et réessayez.\n\nVos dernières modifications n’ont pas pu être sauvegardées sur votre appareil : gardez votre projet ouvert jusqu’à ce qu’il soit enregistré.',
  },
  changedElsewhere: {
    title: 'Modifié ailleurs',
    msgHome:
      'Ce projet a été enregistré dans une autre fenêtre ou sur un autre appareil après que vous l’avez ouvert.\n\nVous pouvez garder votre version, qui remplacera l’autre là où elles ne peuvent pas être réunies, ou ouvrir l’autre. Annuler rétablira alors vos modifications.',
    msgProposal:
      'Ce projet a été enregistré dans une autre fenêtre ou sur un autre appareil après que vous l’avez ouvert.\n\nVous pouvez garder votre version, qui remplacera l’autre, ou ouvrir l’autre. Annuler rétablira alors vos modifications.',
    keepMine: 'Garder ma version',
    openOther: 'Ouvrir l’autre version',
  },
  noSpaceToOpen: 'Votre appareil n’a plus de place pour ouvrir le planificateur. Libérez de l’espace.',
  storageFull:
    'Votre appareil n’a plus de place pour sauvegarder vos modifications. Enregistrez votre projet maintenant ou libérez de l’espace.',
  inputError: {
    title: 'Valeur non valide',
    msg: 'Saisissez un nombre valide.',
  },
  unclosedError: {
    title: 'Enregistrement impossible',
    msg: 'Il faut au moins une pièce ou un extérieur fermé pour enregistrer.\n\nReliez vos murs, fermez votre extérieur ou touchez « Ajouter un mur ».',
    startCmd: 'Ajouter un mur',
  },
  processDidTerminate: {
    msg: 'Le planificateur 3D a été arrêté par le système.',
    retry: 'Réessayer',
    exit: 'Quitter',
  },
  toolbarHelper: 'Touchez de nouveau l’élément pour le modifier',
  lightColor: 'Couleur de l’ampoule',
  shouldMerge: {
    title: 'Intégrer au plan',
    desc: 'La pièce sera placée dans son étage, où vous pourrez ajuster son emplacement.',
  },
  focusOn: {
    title: 'Se concentrer sur une pièce',
    desc: 'Modifiez une pièce à la fois pour y voir plus clair.',
    button: 'Se concentrer sur cette pièce',
  },
  editMaterialScreen: {
    lastMaterialUsed: 'Derniers matériaux utilisés',
    uploading: 'Import en cours...',
    errorMessage: 'Une erreur s’est produite pendant l’import de cette image, réessayez plus tard.',
    permissionErrorAction: 'importer des médias',
  },
  progress: {
    prepare: 'Étude du terrain',
    update: 'Création des plans',
    init: 'Pose des fondations',
    loading: 'Construction des murs',
  },
  addBorder: {
    wall: 'Mur',
    separator: 'Séparateur de pièce',
    exterior: 'Extérieur',
    wallThickness: 'Épaisseur du mur',
    editWallThickness: 'Ajuster l’épaisseur du mur',
    removeBorder: 'Retirer la sélection',
    desc_wall: 'Faites glisser votre doigt sur l’écran pour dessiner le mur',
    desc_separator: 'Faites glisser votre doigt sur l’écran pour dessiner le séparateur de pièce',
    desc_exterior: 'Faites glisser votre doigt sur l’écran pour dessiner la bordure de l’extérieur',
    add_wall: 'Dessiner un mur',
    add_separator: 'Dessiner un séparateur de pièce',
    add_exterior: 'Dessiner un extérieur',
    cornerizeTangent: 'Arrondir à la tangente',
    cornerizeConcentric: 'Arrondir de façon concentrique',
  },
  shareAndCollab: {
    chooseThumbnail: {
      title: 'Montrez vos modifications',
      description:
        'Vérifiez que votre image est bien cadrée. \nLes autres utilisateurs la verront et découvriront vos modifications d’un coup d’œil.',
      buttonText: 'Prendre la photo',
    },
    commentChanges: {
      title: 'Décrivez vos modifications',
      descriptionInputLabel: 'Ajoutez des détails',
      descriptionInputPlaceholder: 'Saisissez votre texte ici (obligatoire)',
      validateBT: 'Envoyer les modifications',
      sent: 'Vos modifications ont été envoyées au propriétaire du projet',
    },
    reviewChanges: {
      title: 'Expliquez votre décision',
      titleInputLabel: 'Expliquez pourquoi vous refusez ces modifications',
      checkboxLabel: 'Autoriser de nouvelles suggestions',
      send: 'Envoyer',
      sendWithoutComment: 'Envoyer sans commentaire',
    },
    acceptOrRefuseChanges: {
      reject: 'Refuser',
      accept: 'Accepter',
      changed:
        'Cette pièce a été modifiée après que vous l’avez ouverte. Regardez-la telle qu’elle est maintenant avant de décider.',
      noPlace:
        'Cette pièce n’a pas de place dans le plan actuel : elle en remplacerait une autre. Refusez-la et dites ce qu’il faut changer.',
      openWalls: 'Les murs de cette pièce sont ouverts dans votre plan. Fermez-les, puis acceptez cette modification.',
      otherWalls:
        'Vous avez modifié les murs de cette pièce, et cette proposition ne va pas avec eux : une seule des deux versions peut rester. Remettez vos murs comme avant, ou refusez cette modification et demandez-en une nouvelle.',
      refusedAlready: 'Vous avez déjà refusé cette proposition. Son auteur peut la modifier et l’envoyer à nouveau.',
    },
    originalModifiedSwitch: {
      original: 'Original',
      modified: 'Modifié',
      errorTitle: 'Oups !',
      errorMessage: 'La pièce modifiée est introuvable dans le projet. Elle a peut-être été supprimée...',
    },
  },
  onboarding: {
    askToStartModal: {
      title: 'Faites vos premiers pas',
      description: 'Laissez-vous guider par le tutoriel interactif du planificateur Rovelle. C’est facile !',
      show: 'Voir le tutoriel',
      skip: 'Plus tard',
    },
    askToCloseModal: {
      title: 'Voulez-vous vraiment fermer le tutoriel ?',
      description: 'Pas d’inquiétude, vous le retrouverez dans les paramètres du planificateur.',
      yes: 'Oui, fermer',
      no: 'Continuer le tutoriel',
    },
    launchOnboardingFromHelp: 'Lancer le tutoriel',
  },
  askToLogin: {
    title: 'Envie d’aller plus loin ?',
    description: 'Connectez-vous à Rovelle pour débloquer toutes les fonctionnalités.',
    skip: 'Continuer sans se connecter',
    inProgress: 'Chargement en cours, veuillez patienter...',
  },
  errors: {
    project_not_exist: 'Le projet semble avoir été supprimé par son propriétaire.',
    account_full: 'Votre compte contient trop d’éléments. Supprimez les projets dont vous n’avez plus besoin.',
    plan_damaged:
      'Le plan enregistré est endommagé et ne peut pas être ouvert. S’il est encore ouvert sur un autre appareil, enregistrez-le à nouveau depuis celui-ci.',
    plan_refused:
      'Le plan ne peut pas être enregistré tel quel : il contient trop d’éléments ou l’un d’eux est endommagé. Annulez vos dernières modifications et enregistrez à nouveau.',
    not_invited:
      'Vous ne participez plus à ce projet : vos modifications ne peuvent pas être envoyées. Demandez à son propriétaire de vous inviter à nouveau.',
    too_many_proposals:
      'Trop de vos propositions attendent une réponse du propriétaire de ce projet. Supprimez-en une dont vous n’avez plus besoin, puis enregistrez à nouveau.',
  },
  timeout: 'L’application met du temps à répondre.\nVérifiez votre connexion Internet et réessayez.',
  switchToLevel: {
    title: 'Fonctionnalité indisponible pour une pièce seule',
    description:
      'Cette fonctionnalité n’est disponible que lorsque vous modifiez le projet entier.\nPasser à la modification de l’étage ?',
    switchBT: 'Passer à l’étage',
  },
  materials: 'Matériaux',
  wall: 'Mur',
}

/**
 * The size limit of 1 Mo is written into sizeError as plain text, so it has to be edited by hand
 * whenever the enforced limit changes. Failures are split by remedy: uploadError.message suggests
 * trying again, while unreadable asks for a JPG or PNG because the same file would not help. The
 * scale texts follow one task: the intro asks for a reference measurement, changeDesc has the user
 * put two points on a known length, and desc labels the distance between them. Keep "points"
 * consistent across these, since each relies on the user recognising the same two markers.
 */
export const floorPlan = {
  upload: {
    title: 'Importez votre plan 2D',
    desc: 'Importez votre plan 2D en fond et dessinez la structure de votre projet',
    formats: 'Formats',
    uploadBT: 'Importer un plan 2D en fond',
    optionTitle: 'Sélectionnez une option',
    sizeError: 'Votre document dépasse la taille maximale de 1 Mo. Veuillez en sélectionner un autre.',
    uploadError: {
      title: 'Erreur d’import du plan 2D',
      message: 'Le fichier n’a pas pu être traité, veuillez réessayer.',
      unreadable:
        'Ce fichier est illisible. Importez plutôt une image de votre plan en JPG ou PNG, par exemple une capture d’écran.',
    },
  },
  title: 'Plan 2D',
  displayBackground: 'Plan 2D en fond',
  displayBackgroundDesc: 'Affichez le plan importé sous le projet',
  changeOpacity: 'Ajuster l’opacité',
  opacity: 'Opacité',
  scale: {
    title: 'Échelle',
    setup: 'Ajuster le plan 2D',
    change: 'Ajuster l’échelle',
    changeDesc: 'Placez les deux points sur une longueur que vous connaissez.',
    desc: 'Distance entre les points',
    intro: {
      title: 'Définissez votre échelle',
      desc: 'Indiquez une mesure de référence sur votre plan 2D pour que les proportions et les dimensions de votre projet soient justes',
    },
  },
}

/**
 * The two texts cover different sets of lights: the title speaks of changing all of them, while
 * the description counts only those switched on. The lights token is therefore the lit count, not
 * the total. With ten lights of which four are on, the value to pass is 4, giving "4 lumières sont
 * allumées."
 */
export const levelLights = {
  title: 'Changer l’état de toutes les lumières',
  desc: '{{lights}} lumières sont allumées.',
}

/**
 * The missing text covers two situations in one message: a project with no light at all, and one
 * whose lights are all switched off. That is why the advice to add a light is followed by the
 * parenthesis about turning on existing ones; dropping it would mislead a user who already has
 * lamps. The wording is specific to realistic night images, so it does not suit a daytime render.
 * The switch labels are the international OFF and ON, left untranslated.
 */
export const lights = {
  missing: {
    title: 'Problème d’éclairage',
    desc: 'Il semble que vous essayiez de créer une image réaliste de nuit sans aucun éclairage...\n\nAjoutez au moins une lumière à votre projet (ou allumez celles qui s’y trouvent) pour réussir votre image réaliste de nuit.',
  },
  warm: 'Chaud',
  cold: 'Froid',
  switchOff: 'OFF',
  switchOn: 'ON',
}

/**
 * Both levels have the same three fields, so code can read either one by the same path; a further
 * level would need title, desc and desc2 as well. In each, desc states the trade between realism
 * and memory, and desc2 says which devices or goals it suits. The titles "Haute" and "Basse" are
 * feminine because they agree with "Qualité" in the heading, and a reworded heading may require
 * changing them too.
 */
export const assetQuality = {
  title: 'Qualité du rendu',
  high: {
    title: 'Haute',
    desc: 'Rendu réaliste, mais très gourmand en mémoire',
    desc2: 'Déconseillé pour les appareils peu performants',
  },
  low: {
    title: 'Basse',
    desc: 'Rendu légèrement dégradé, peu gourmand en mémoire',
    desc2: 'Recommandé pour de meilleures performances',
  },
}

/**
 * The three from_ labels name the source of the content and begin with "Depuis", so they read as
 * choices completing an import action. Despite its short key, remove is a full confirmation
 * question and does not fit on a button. The upload_error text tells users that their content
 * seems to break the terms of use and asks for different content. It is therefore wrong for a
 * network or file-reading failure, for which floorPlan.upload.uploadError has neutral wording.
 */
export const upload = {
  from_library: 'Depuis la galerie',
  from_camera: 'Depuis l’appareil photo',
  from_file: 'Depuis un fichier',
  upload_material: 'Importer mon contenu',
  remove: 'Voulez-vous retirer ce contenu ?',
  upload_error_title: 'Erreur',
  upload_error:
    'Votre contenu ne semble pas respecter nos conditions d’utilisation et n’a pas pu être ajouté. Veuillez en importer un autre.',
  upload_error_cta: 'Réessayer',
}
