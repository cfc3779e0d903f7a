/**
 * Holds the English wording of a chat assistant in two constants: general chat text first, then
 * the text of the assistant that edits a home project. It is plain data without logic, and callers
 * fill the {{…}} placeholders. The second constant has two readers: labels and ui are shown to the
 * user, while instructions, tool descriptions, parameter texts and values steer the language
 * model. The two constants are tied by shared keys: a room type or shape has a display name in the
 * first and its recognised words in the second.
 */
export const assistant = {
  input: {
    placeholder: 'Ask something…',
    loading: 'Planner loading…',
  },
  gauge: {
    tokens: '{{used}} / {{size}} tokens',
  },
  reasoning: {
    title: 'Reasoning',
  },
  toolCard: {
    cancelled: 'Cancelled',
  },
  feedback: {
    question: 'How is your experience with the assistant going?',
    reasons: {
      improvement: {
        question: 'What could be improved?',
        request_understanding: 'Understanding the request',
        result_accuracy: 'Accuracy of results',
        suggestion_relevance: 'Relevance of suggestions',
        speed: 'Speed',
      },
      liked: {
        question: 'What did you like most?',
        ease_of_use: 'Ease of use',
        time_saved: 'Time saved',
        suggestion_relevance: 'Relevance of suggestions',
        result_accuracy: 'Accuracy of results',
      },
    },
    more: 'Tell us more?',
    commentPlaceholder: "Your comments (please don't share personal information)",
    send: 'Send',
    thanks: 'Thank you for your feedback, it helps us improve the assistant.',
  },
  errors: {
    guardrailViolation: "I can't answer that.",
    busy: "One moment, I'm finishing the current request.",
    network: 'No connection right now.',
    quotaExceeded: 'Quota reached, try again a little later.',
    quotaApproaching: 'Quota reached, try again a little later.',
    contextWindowExceeded: 'The conversation is too long, start a new request.',
    fallback: 'Something went wrong.',
  },
  room: {
    types: {
      living: 'Living room',
      bedroom: 'Bedroom',
      kitchen: 'Kitchen',
      bathroom: 'Bathroom',
      toilets: 'Toilet',
      office: 'Office',
      dining: 'Dining room',
      entrance: 'Entrance',
      hallway: 'Hallway',
      garage: 'Garage',
      other: 'Other',
    },
    shapes: {
      square: 'Square',
      rectangle: 'Rectangle',
      l_shape: 'L-shaped',
      t_shape: 'T-shaped',
      u_shape: 'U-shaped',
    },
  },
}

/**
 * Several strings here depend on each other. The roomType text quotes "not stated", which has to
 * equal values.unspecified, and the add_room description names insert_products, the key of another
 * tool. The instructions rely on tool results with ok and reason, and their refusal sentence
 * repeats the offer made in greeting, so a new kind of action touches both. In scope, 'one' and
 * 'all' are literal answers and stay untranslated. Keys ending in _one and _other follow the
 * i18next plural convention: count 1 gives "1 item removed", count 3 "3 items removed". In
 * selection.title, replace_one and replace_all follow the scope instead.
 */
export const plannerAssistant = {
  panel: {
    title: 'AI Planner Assistant',
  },
  greeting:
    'Hello!\nI can add, replace or remove products and create rooms in your project.\nWhat would you like to do?',
  starters: [
    'Add a red chair',
    'Replace the sofa with a double bed',
    'Remove the plants',
    'Add a rectangular bedroom of 12 m²',
  ],
  // Instructions, descriptions and parameters are read by the language model, in the user's language.
  instructions: `You are an expert assistant of the Rovelle 3D home-design planner. You help the user edit the current project with your tools. Always answer in English, concisely and concretely.

For every request:
1. If a tool covers the request, call it at once and let it handle any confirmation.
2. If a tool returns ok:false, briefly explain the reason given in "reason" and suggest a next step.
3. If no tool covers the request, answer directly, without a tool call: "I can't do that here. I can add, replace or remove products and create rooms in your project. What would you like to do?"`,
  tools: {
    add_room: {
      labels: {
        running: 'Adding a room…',
        done: 'Room added',
        failed: 'Failed to add the room',
        cancelled: 'Room creation was cancelled',
      },
      description:
        'Creates a new room (living room, bedroom, kitchen, bathroom, entrance…). Call it only when the request names a room to create. When products come with the room, call insert_products afterwards for each of them.',
      params: {
        roomType: 'The room that the user names, or "not stated" when they name none.',
        roomShape: 'Only when the request contains a shape word.',
        footprint: 'Only when the user gives a size figure: floor area in m², or width and length in metres.',
        footprintArea: 'Floor area in m².',
        footprintSizes: 'Width and length in metres.',
      },
      // The words that the model may answer, and by which the user's own are recognised. "|" separates alternatives.
      values: {
        unspecified: 'not stated',
        types: {
          living: 'living room|lounge',
          bedroom: 'bedroom',
          kitchen: 'kitchen',
          bathroom: 'bathroom',
          toilets: 'toilet|wc',
          office: 'office|study',
          dining: 'dining room',
          entrance: 'entrance|entryway',
          hallway: 'hallway|corridor',
          garage: 'garage',
          other: 'other',
        },
        shapes: {
          square: 'square',
          rectangle: 'rectangular|rectangle',
          l_shape: 'L-shaped',
          t_shape: 'T-shaped',
          u_shape: 'U-shaped',
        },
      },
    },
    insert_products: {
      labels: {
        running: 'Adding product(s)…',
        done: 'Product(s) added',
        failed: 'Failed to add',
        cancelled: 'Addition was cancelled',
      },
      description:
        'Adds a product to the project. Call it as soon as the user wants to add a product. For several copies of one product, give the quantity. For several different products, call it once for each.',
      params: {
        query: 'The product to add, described in natural language, for example "red armchair".',
        quantity: 'Number of copies of the same product, for example 4 for "four oak chairs".',
      },
    },
    remove_products: {
      labels: {
        running: 'Removing…',
        done: 'Products removed',
        failed: 'Failed to remove',
        cancelled: 'Removal cancelled',
      },
      description:
        'Removes products from the project. Call it for a short request that names the product, for example "remove the plants". The tool itself selects the products and asks for confirmation.',
      params: {
        categoryToRemove: 'The furniture or object to remove, in the words of the request.',
        scope:
          '\'one\' for a singular ("the table", "this armchair"), \'all\' for a plural ("the chairs", "both tables", "all the lights").',
      },
    },
    replace_products: {
      labels: {
        running: 'Replacing…',
        done: 'Products replaced',
        failed: 'Failed to replace',
        cancelled: 'Replacement was cancelled',
      },
      description:
        'Replaces products of the project. Call it once for a short request that names the product, with or without a replacement, for example "change the sofa" or "replace the chairs with stools".',
      params: {
        query: "The replacement product in the user's words. Leave it empty when the request names none.",
        categoryToReplace: 'The furniture or object to replace, in the words of the request.',
        scope:
          '\'one\' for a singular ("the table", "this armchair"), \'all\' for a plural ("the chairs", "both tables", "all the lights").',
      },
    },
  },
  ui: {
    picker: {
      type: 'Which type?',
      shape: 'Which shape?',
      size: 'Which surface (m²)?',
      confirm: 'Create this room?',
    },
    step: {
      type: 'Type',
      shape: 'Shape',
      surface: 'Surface',
      dimensions: 'Dimensions',
    },
    createRoom: 'Create the room',
    search: {
      label: 'Search',
      title: 'Search “{{query}}”',
    },
    pick: {
      replace: 'Select the replacement product',
      insert: 'Select the product to add',
    },
    confirm: {
      yes: 'Yes',
      no: 'No',
    },
    validateSelection: 'Confirm the selection to replace',
    selection: {
      label: 'Selection',
      current: 'Current selection',
      title: {
        replace_one: 'Selecting the item to replace',
        replace_all: 'Selecting the items to replace',
        remove_one: 'Selecting the item to remove',
        remove_all: 'Selecting the items to remove',
      },
    },
    countedElements_one: '{{count}} item',
    countedElements_other: '{{count}} items',
    removeConfirm_one: 'Confirm removal of {{count}} item?',
    removeConfirm_other: 'Confirm removal of {{count}} items?',
    outcome: {
      removed_one: '{{count}} item removed',
      removed_other: '{{count}} items removed',
      replaced_one: '{{count}} item replaced',
      replaced_other: '{{count}} items replaced',
      inserted_one: '{{count}} copy added',
      inserted_other: '{{count}} copies added',
      reasons: {
        not_editable: 'Project not editable',
        no_selection: 'Nothing selected',
        unknown_category: 'Unknown category',
        no_results: 'No results',
        no_query: 'Incomplete request',
        search_error: 'Search unavailable',
        resolve_error: 'Search unavailable',
        planner_error: 'The planner did not respond',
        fallback: 'Action not possible',
      },
    },
  },
}
