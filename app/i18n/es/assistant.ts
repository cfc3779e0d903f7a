/**
 * Gives the Spanish text of a chat assistant in two layers: general chat wording, then the wording
 * of the planner's assistant, part of which is read by a language model instead of the user. A
 * request is first guided by the instructions, then matched to a tool through its description and
 * params. The tool's labels show its progress, and the ui texts ask for missing details or
 * confirmation and report the outcome. The room type and shape keys are the same in both layers
 * and have to stay in step.
 */
export const assistant = {
  input: {
    placeholder: 'Pregunta algo…',
    loading: 'Cargando el planificador…',
  },
  gauge: {
    tokens: '{{used}} / {{size}} tokens',
  },
  reasoning: {
    title: 'Razonamiento',
  },
  toolCard: {
    cancelled: 'Cancelado',
  },
  feedback: {
    question: '¿Qué tal tu experiencia con el asistente?',
    reasons: {
      improvement: {
        question: '¿Qué podríamos mejorar?',
        request_understanding: 'Comprensión de la petición',
        result_accuracy: 'Precisión de los resultados',
        suggestion_relevance: 'Pertinencia de las sugerencias',
        speed: 'Rapidez',
      },
      liked: {
        question: '¿Qué es lo que más te ha gustado?',
        ease_of_use: 'Facilidad de uso',
        time_saved: 'Tiempo ahorrado',
        suggestion_relevance: 'Pertinencia de las sugerencias',
        result_accuracy: 'Precisión de los resultados',
      },
    },
    more: '¿Nos cuentas más?',
    commentPlaceholder: 'Tus comentarios (no compartas información personal)',
    send: 'Enviar',
    thanks: 'Gracias por tu opinión, nos ayuda a mejorar el asistente.',
  },
  errors: {
    guardrailViolation: 'No puedo responder a eso.',
    busy: 'Un momento, estoy terminando la petición en curso.',
    network: 'No hay conexión en este momento.',
    quotaExceeded: 'Has alcanzado el límite, inténtalo un poco más tarde.',
    quotaApproaching: 'Has alcanzado el límite, inténtalo un poco más tarde.',
    contextWindowExceeded: 'La conversación es demasiado larga, empieza una nueva petición.',
    fallback: 'Algo ha salido mal.',
  },
  room: {
    types: {
      living: 'Salón',
      bedroom: 'Dormitorio',
      kitchen: 'Cocina',
      bathroom: 'Baño',
      toilets: 'Aseo',
      office: 'Despacho',
      dining: 'Comedor',
      entrance: 'Entrada',
      hallway: 'Pasillo',
      garage: 'Garaje',
      other: 'Otro',
    },
    shapes: {
      square: 'Cuadrada',
      rectangle: 'Rectangular',
      l_shape: 'En L',
      t_shape: 'En T',
      u_shape: 'En U',
    },
  },
}

/**
 * Some strings are tied to names that must not be translated. The scope params quote 'one' and
 * 'all' as literal answers, the instructions refer to ok:false and «reason», and add_room names
 * the insert_products tool. The text «no indicado» in the roomType param has to equal
 * values.unspecified, or the model would be told to answer with a word that the list does not
 * contain. The instructions also repeat the abilities listed in greeting, so adding or removing a
 * tool means editing both.
 */
export const plannerAssistant = {
  panel: {
    title: 'Asistente IA del planificador',
  },
  greeting:
    '¡Hola!\nPuedo añadir, reemplazar o eliminar productos y crear habitaciones en tu proyecto.\n¿Qué quieres hacer?',
  starters: [
    'Añade una silla roja',
    'Reemplaza el sofá por una cama doble',
    'Elimina las plantas',
    'Añade un dormitorio rectangular de 12 m²',
  ],
  // Instructions, descriptions and parameters are read by the language model, in the user's language.
  instructions: `Eres un asistente experto del planificador 3D de Rovelle, que sirve para diseñar el hogar. Ayudas al usuario a editar el proyecto actual con tus herramientas. Responde siempre en español, tuteando al usuario, de forma concisa y concreta.

Para cada petición:
1. Si una herramienta cubre la petición, llámala enseguida y deja que gestione cualquier confirmación.
2. Si una herramienta devuelve ok:false, explica brevemente el motivo indicado en «reason» y propón el siguiente paso.
3. Si ninguna herramienta cubre la petición, responde directamente, sin llamar a ninguna herramienta: «No puedo hacer eso aquí. Puedo añadir, reemplazar o eliminar productos y crear habitaciones en tu proyecto. ¿Qué quieres hacer?»`,
  tools: {
    add_room: {
      labels: {
        running: 'Añadiendo una habitación…',
        done: 'Habitación añadida',
        failed: 'No se ha podido añadir la habitación',
        cancelled: 'Se ha cancelado la creación de la habitación',
      },
      description:
        'Crea una nueva habitación (salón, dormitorio, cocina, baño, entrada…). Llámala solo si la petición nombra una habitación que crear. Si la habitación viene con productos, llama después a insert_products para cada uno de ellos.',
      params: {
        roomType: 'La habitación que nombra el usuario, o «no indicado» si no nombra ninguna.',
        roomShape: 'Solo si la petición contiene una palabra de forma.',
        footprint: 'Solo si el usuario da un tamaño en cifras: superficie en m², o ancho y largo en metros.',
        footprintArea: 'Superficie en m².',
        footprintSizes: 'Ancho y largo en metros.',
      },
      // The words that the model may answer, and by which the user's own are recognised. "|" separates alternatives.
      values: {
        unspecified: 'no indicado',
        types: {
          living: 'salón|sala de estar',
          bedroom: 'dormitorio|habitación',
          kitchen: 'cocina',
          bathroom: 'baño',
          toilets: 'aseo|wc',
          office: 'despacho|oficina',
          dining: 'comedor',
          entrance: 'entrada|recibidor',
          hallway: 'pasillo',
          garage: 'garaje',
          other: 'otro',
        },
        shapes: {
          square: 'cuadrada|cuadrado',
          rectangle: 'rectangular',
          l_shape: 'en L',
          t_shape: 'en T',
          u_shape: 'en U',
        },
      },
    },
    insert_products: {
      labels: {
        running: 'Añadiendo producto(s)…',
        done: 'Producto(s) añadido(s)',
        failed: 'No se ha podido añadir',
        cancelled: 'Se ha cancelado la adición',
      },
      description:
        'Añade un producto al proyecto. Llámala en cuanto el usuario quiera añadir un producto. Para varias unidades de un mismo producto, indica la cantidad. Para varios productos distintos, llámala una vez por cada uno.',
      params: {
        query: 'El producto que añadir, descrito en lenguaje natural, por ejemplo «sillón rojo».',
        quantity: 'Número de unidades del mismo producto, por ejemplo 4 para «cuatro sillas de roble».',
      },
    },
    remove_products: {
      labels: {
        running: 'Eliminando…',
        done: 'Productos eliminados',
        failed: 'No se ha podido eliminar',
        cancelled: 'Eliminación cancelada',
      },
      description:
        'Elimina productos del proyecto. Llámala para una petición corta que nombre el producto, por ejemplo «elimina las plantas». La propia herramienta selecciona los productos y pide confirmación.',
      params: {
        categoryToRemove: 'El mueble u objeto que eliminar, con las palabras de la petición.',
        scope:
          "'one' para un singular («la mesa», «este sillón»), 'all' para un plural («las sillas», «las dos mesas», «todas las lámparas»).",
      },
    },
    replace_products: {
      labels: {
        running: 'Reemplazando…',
        done: 'Productos reemplazados',
        failed: 'No se ha podido reemplazar',
        cancelled: 'Se ha cancelado el reemplazo',
      },
      description:
        'Reemplaza productos del proyecto. Llámala una sola vez para una petición corta que nombre el producto, con o sin sustituto, por ejemplo «cambia el sofá» o «reemplaza las sillas por taburetes».',
      params: {
        query: 'El producto de reemplazo, con las palabras del usuario. Déjalo vacío si la petición no nombra ninguno.',
        categoryToReplace: 'El mueble u objeto que reemplazar, con las palabras de la petición.',
        scope:
          "'one' para un singular («la mesa», «este sillón»), 'all' para un plural («las sillas», «las dos mesas», «todas las lámparas»).",
      },
    },
  },
  ui: {
    picker: {
      type: '¿Qué tipo?',
      shape: '¿Qué forma?',
      size: '¿Qué superficie (m²)?',
      confirm: '¿Crear esta habitación?',
    },
    step: {
      type: 'Tipo',
      shape: 'Forma',
      surface: 'Superficie',
      dimensions: 'Dimensiones',
    },
    createRoom: 'Crear la habitación',
    search: {
      label: 'Búsqueda',
      title: 'Búsqueda de «{{query}}»',
    },
    pick: {
      replace: 'Selecciona el producto de reemplazo',
      insert: 'Selecciona el producto que quieres añadir',
    },
    confirm: {
      yes: 'Sí',
      no: 'No',
    },
    validateSelection: 'Confirmar la selección',
    selection: {
      label: 'Selección',
      current: 'Selección actual',
      title: {
        replace_one: 'Selección del elemento que reemplazar',
        replace_all: 'Selección de los elementos que reemplazar',
        remove_one: 'Selección del elemento que eliminar',
        remove_all: 'Selección de los elementos que eliminar',
      },
    },
    countedElements_one: '{{count}} elemento',
    countedElements_other: '{{count}} elementos',
    removeConfirm_one: '¿Confirmas la eliminación de {{count}} elemento?',
    removeConfirm_other: '¿Confirmas la eliminación de {{count}} elementos?',
    outcome: {
      removed_one: '{{count}} elemento eliminado',
      removed_other: '{{count}} elementos eliminados',
      replaced_one: '{{count}} elemento reemplazado',
      replaced_other: '{{count}} elementos reemplazados',
      inserted_one: '{{count}} unidad añadida',
      inserted_other: '{{count}} unidades añadidas',
      reasons: {
        not_editable: 'El proyecto no se puede editar',
        no_selection: 'No hay nada seleccionado',
        unknown_category: 'Categoría desconocida',
        no_results: 'Sin resultados',
        no_query: 'Petición incompleta',
        search_error: 'Búsqueda no disponible',
        resolve_error: 'Búsqueda no disponible',
        planner_error: 'El planificador no ha respondido',
        fallback: 'No se puede realizar la acción',
      },
    },
  },
}
