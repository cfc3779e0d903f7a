/**
 * Supplies the French texts of the chat assistant, first the general chat wording, then what the
 * planner's assistant needs. Much of it is shown to the user, but the planner's instructions, tool
 * descriptions and params steer the language model, so rewording them can change which tool it
 * calls. A request goes from those texts to a tool, then through the ui texts for choosing and
 * confirming, and ends in an outcome. The keys of room.types and room.shapes match those under
 * add_room.values, so a new type or shape has to be added in both places.
 */
export const assistant = {
  input: {
    placeholder: 'Posez une question…',
    loading: 'Chargement du planificateur…',
  },
  gauge: {
    tokens: '{{used}} / {{size}} tokens',
  },
  reasoning: {
    title: 'Raisonnement',
  },
  toolCard: {
    cancelled: 'Annulé',
  },
  feedback: {
    question: 'Comment se passe votre expérience avec l’assistant ?',
    reasons: {
      improvement: {
        question: 'Que pourrions-nous améliorer ?',
        request_understanding: 'Compréhension de la demande',
        result_accuracy: 'Exactitude des résultats',
        suggestion_relevance: 'Pertinence des suggestions',
        speed: 'Rapidité',
      },
      liked: {
        question: 'Qu’avez-vous le plus apprécié ?',
        ease_of_use: 'Simplicité d’utilisation',
        time_saved: 'Temps gagné',
        suggestion_relevance: 'Pertinence des suggestions',
        result_accuracy: 'Exactitude des résultats',
      },
    },
    more: 'Nous en dire plus ?',
    commentPlaceholder: 'Vos commentaires (ne partagez pas d’informations personnelles)',
    send: 'Envoyer',
    thanks: 'Merci pour votre avis, il nous aide à améliorer l’assistant.',
  },
  errors: {
    guardrailViolation: 'Je ne peux pas répondre à cela.',
    busy: 'Un instant, je termine la demande en cours.',
    network: 'Pas de connexion pour le moment.',
    quotaExceeded: 'Quota atteint, réessayez un peu plus tard.',
    quotaApproaching: 'Quota atteint, réessayez un peu plus tard.',
    contextWindowExceeded: 'La conversation est trop longue, commencez une nouvelle demande.',
    fallback: 'Un problème est survenu.',
  },
  room: {
    types: {
      living: 'Salon',
      bedroom: 'Chambre',
      kitchen: 'Cuisine',
      bathroom: 'Salle de bain',
      toilets: 'Toilettes',
      office: 'Bureau',
      dining: 'Salle à manger',
      entrance: 'Entrée',
      hallway: 'Couloir',
      garage: 'Garage',
      other: 'Autre',
    },
    shapes: {
      square: 'Carrée',
      rectangle: 'Rectangulaire',
      l_shape: 'En L',
      t_shape: 'En T',
      u_shape: 'En U',
    },
  },
}

/**
 * In values, "|" lists accepted words: 'séjour|salon' lets either mean living. The unspecified
 * phrase must stay identical to the one quoted in params.roomType. Likewise 'one' and 'all' in
 * scope, and ok:false and reason in the instructions, are codes to leave untranslated; double
 * quotes around scope allow for its straight apostrophes. Line breaks in the instructions template
 * are part of the prompt. Keys with _one and _other follow count, and French uses the singular for
 * 0 and 1: '0 élément', '2 éléments'. In selection.title, however, _one pairs with _all and
 * expresses scope.
 */
export const plannerAssistant = {
  panel: {
    title: 'Assistant IA du planificateur',
  },
  greeting:
    'Bonjour !\nJe peux ajouter, remplacer ou supprimer des produits et créer des pièces dans votre projet.\nQue souhaitez-vous faire ?',
  starters: [
    'Ajoute une chaise rouge',
    'Remplace le canapé par un lit double',
    'Supprime les plantes',
    'Ajoute une chambre rectangulaire de 12 m²',
  ],
  // Instructions, descriptions and parameters are read by the language model, in the user's language.
  instructions: `Vous êtes un assistant expert du planificateur 3D de Rovelle, qui sert à concevoir son intérieur. Vous aidez l’utilisateur à modifier le projet en cours avec vos outils. Répondez toujours en français, en vouvoyant l’utilisateur, de façon concise et concrète.

Pour chaque demande :
1. Si un outil répond à la demande, appelez-le aussitôt et laissez-le gérer toute confirmation.
2. Si un outil renvoie ok:false, expliquez brièvement la raison donnée dans « reason » et proposez une suite.
3. Si aucun outil ne répond à la demande, répondez directement, sans appel d’outil : « Je ne peux pas faire cela ici. Je peux ajouter, remplacer ou supprimer des produits et créer des pièces dans votre projet. Que souhaitez-vous faire ? »`,
  tools: {
    add_room: {
      labels: {
        running: 'Ajout d’une pièce…',
        done: 'Pièce ajoutée',
        failed: 'La pièce n’a pas pu être ajoutée',
        cancelled: 'La création de la pièce a été annulée',
      },
      description:
        'Crée une nouvelle pièce (séjour, chambre, cuisine, salle de bain, entrée…). À appeler seulement si la demande nomme une pièce à créer. Si des produits accompagnent la pièce, appeler ensuite insert_products pour chacun d’eux.',
      params: {
        roomType: 'La pièce nommée par l’utilisateur, ou « non précisé » s’il n’en nomme aucune.',
        roomShape: 'Seulement si la demande contient un mot de forme.',
        footprint:
          'Seulement si l’utilisateur donne une taille chiffrée : surface au sol en m², ou largeur et longueur en mètres.',
        footprintArea: 'Surface au sol en m².',
        footprintSizes: 'Largeur et longueur en mètres.',
      },
      // The words that the model may answer, and by which the user's own are recognised. "|" separates alternatives.
      values: {
        unspecified: 'non précisé',
        types: {
          living: 'séjour|salon',
          bedroom: 'chambre',
          kitchen: 'cuisine',
          bathroom: 'salle de bain|salle de bains',
          toilets: 'wc|toilettes',
          office: 'bureau',
          dining: 'salle à manger',
          entrance: 'entrée',
          hallway: 'couloir',
          garage: 'garage',
          other: 'autre',
        },
        shapes: {
          square: 'carrée|carré',
          rectangle: 'rectangulaire|rectangle',
          l_shape: 'en L',
          t_shape: 'en T',
          u_shape: 'en U',
        },
      },
    },
    insert_products: {
      labels: {
        running: 'Ajout de produit(s)…',
        done: 'Produit(s) ajouté(s)',
        failed: 'Échec de l’ajout',
        cancelled: 'L’ajout a été annulé',
      },
      description:
        'Ajoute un produit au projet. À appeler dès que l’utilisateur veut ajouter un produit. Pour plusieurs exemplaires d’un même produit, donner la quantité. Pour plusieurs produits différents, appeler l’outil une fois pour chacun.',
      params: {
        query: 'Le produit à ajouter, décrit en langage naturel, par exemple « fauteuil rouge ».',
        quantity: 'Nombre d’exemplaires du même produit, par exemple 4 pour « quatre chaises en chêne ».',
      },
    },
    remove_products: {
      labels: {
        running: 'Suppression…',
        done: 'Produits supprimés',
        failed: 'Échec de la suppression',
        cancelled: 'Suppression annulée',
      },
      description:
        'Supprime des produits du projet. À appeler pour une demande courte qui nomme le produit, par exemple « supprime les plantes ». L’outil sélectionne lui-même les produits et demande confirmation.',
      params: {
        categoryToRemove: 'Le meuble ou l’objet à supprimer, avec les mots de la demande.',
        scope:
          "'one' pour un singulier (« la table », « ce fauteuil »), 'all' pour un pluriel (« les chaises », « les deux tables », « toutes les lampes »).",
      },
    },
    replace_products: {
      labels: {
        running: 'Remplacement…',
        done: 'Produits remplacés',
        failed: 'Échec du remplacement',
        cancelled: 'Le remplacement a été annulé',
      },
      description:
        'Remplace des produits du projet. À appeler une seule fois pour une demande courte qui nomme le produit, avec ou sans remplaçant, par exemple « change le canapé » ou « remplace les chaises par des tabourets ».',
      params: {
        query:
          'Le produit de remplacement, avec les mots de l’utilisateur. Laisser vide si la demande n’en nomme aucun.',
        categoryToReplace: 'Le meuble ou l’objet à remplacer, avec les mots de la demande.',
        scope:
          "'one' pour un singulier (« la table », « ce fauteuil »), 'all' pour un pluriel (« les chaises », « les deux tables », « toutes les lampes »).",
      },
    },
  },
  ui: {
    picker: {
      type: 'Quel type ?',
      shape: 'Quelle forme ?',
      size: 'Quelle surface (m²) ?',
      confirm: 'Créer cette pièce ?',
    },
    step: {
      type: 'Type',
      shape: 'Forme',
      surface: 'Surface',
      dimensions: 'Dimensions',
    },
    createRoom: 'Créer la pièce',
    search: {
      label: 'Recherche',
      title: 'Recherche « {{query}} »',
    },
    pick: {
      replace: 'Sélectionnez le produit de remplacement',
      insert: 'Sélectionnez le produit à ajouter',
    },
    confirm: {
      yes: 'Oui',
      no: 'Non',
    },
    validateSelection: 'Confirmer la sélection à remplacer',
    selection: {
      label: 'Sélection',
      current: 'Sélection actuelle',
      title: {
        replace_one: 'Sélection de l’élément à remplacer',
        replace_all: 'Sélection des éléments à remplacer',
        remove_one: 'Sélection de l’élément à supprimer',
        remove_all: 'Sélection des éléments à supprimer',
      },
    },
    countedElements_one: '{{count}} élément',
    countedElements_other: '{{count}} éléments',
    removeConfirm_one: 'Confirmer la suppression de {{count}} élément ?',
    removeConfirm_other: 'Confirmer la suppression de {{count}} éléments ?',
    outcome: {
      removed_one: '{{count}} élément supprimé',
      removed_other: '{{count}} éléments supprimés',
      replaced_one: '{{count}} élément remplacé',
      replaced_other: '{{count}} éléments remplacés',
      inserted_one: '{{count}} exemplaire ajouté',
      inserted_other: '{{count}} exemplaires ajoutés',
      reasons: {
        not_editable: 'Projet non modifiable',
        no_selection: 'Rien n’est sélectionné',
        unknown_category: 'Catégorie inconnue',
        no_results: 'Aucun résultat',
        no_query: 'Demande incomplète',
        search_error: 'Recherche indisponible',
        resolve_error: 'Recherche indisponible',
        planner_error: 'Le planificateur n’a pas répondu',
        fallback: 'Action impossible',
      },
    },
  },
}
