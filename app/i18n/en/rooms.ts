/**
 * Supplies the English text for putting products and rooms in place, creating or scanning a room,
 * searching furniture by photo and furnishing a room automatically. The exports are independent
 * constants with no logic or shared state, and their nesting groups the wording by screen, step or
 * outcome. Text in double braces is a placeholder to be filled in when the string is shown, so its
 * name has to stay the same as the one the calling code passes. A \n inside a string is a
 * deliberate line break in the displayed text.
 */
export const addProductToRoom = {
  title: 'Add to {{x}}',
  subtitle: 'Select in which room you want to add this product',
  question: 'Which room is this product for?',
  baseline: 'Choose a room',
  success: {
    title: 'Complete',
    message: 'Your product has been added to your room',
  },
  noRoom: 'This project has no room yet',
  notDrawn: "This room isn't drawn yet",
}

/**
 * Mirrors the key layout of addProductToRoom, except that there is no notDrawn. The same key can
 * carry another meaning here: noRoom speaks of an empty level, not of an empty project, so the two
 * objects cannot share one string.
 */
export const addRoomToLevel = {
  title: 'Add to {{x}}',
  subtitle: 'Select the level where you want to add this room',
  question: 'Which level is this room on?',
  baseline: 'Choose a level',
  success: {
    title: 'Complete',
    message: 'Your room has been added to your level',
  },
  noRoom: 'This level has no room yet',
}

/**
 * Saving a room needs a project to receive it. projectNeed tells the user to create one first,
 * whereas failedToCopy covers a copy that was attempted and failed, so the first asks for an
 * action and the second only reports.
 */
export const userRoom = {
  startWith: 'Use as a template',
  longPress3D: 'Press and hold to view in 3D',
  viewRoom: 'View in 3D',
  saveRoomInProject: 'Save this room in a project',
  projectNeed: {
    title: 'No project',
    msg: 'Create a project first to save this room in it.',
  },
  failedToCopy: {
    title: 'Failed',
    msg: 'Sorry, we encountered an unexpexcted issue while copying this room for your project',
  },
}

/**
 * The digits in the step keys are not a running count: step11 sits between step1 and step2 and
 * asks how to create the room before its shape is asked. In step3 the suffix is a rank, from
 * surface1 'Very small' to surface5 'Very large', not an area. Reordering the texts without the
 * keys would put the wrong label on a size. The two errors in step1 separate a user who is not
 * logged in from one who is logged in but does not own the project, since only the first can solve
 * it by logging in.
 */
export const createRoom = {
  step1: {
    title: 'What would you like to create?',
    exteriors: 'Outdoor areas',
    new: 'New room',
    notAuthenticatedError: 'Log in to add a room to this project.',
    notProjectOwnerError: 'Only the owner of this project can add a room.',
  },
  step11: {
    title: 'How would you like to create your room?',
    manualAll: 'Draw it from scratch',
    manualWithoutType: 'Start from a shape',
  },
  step2: {
    title: 'What shape is your room?',
    shape1: 'Square',
    shape2: 'L shape',
    shape3: 'Cut corner',
    closedRoom: 'Closed room',
    openRoom: 'Open room',
  },
  step3: {
    title2: 'How large is your room?',
    surface1: 'Very small',
    surface2: 'Small',
    surface3: 'Medium',
    surface4: 'Large',
    surface5: 'Very large',
  },
}

/**
 * autoFurnish has a nested roomSelector with a title of its own, which asks which room to furnish.
 * Changing this general title leaves that one as it is.
 */
export const roomSelector = {
  title: 'Choose a room',
}

/**
 * Follows a scan from the camera permission through the instructions to its end, which is finish
 * on success and finishWithError on interruption. In furnishSelector, yes and no are full
 * sentences explaining the effect of the choice, not button captions. The offline texts make
 * opposite promises: desc says the scan has been saved, while descShareAndCollab says that it
 * cannot be saved because the project is shared. Swapping them would lead a user to leave and lose
 * the scan. saveError is a third case, where saving was tried and failed.
 */
export const scanRoom = {
  title: 'Room scan',
  plannerTitle: 'Scan a room',
  intro1: 'Camera use permission is required in order to use this feature.',
  intro2:
    'Make sure to scan your room during the day, keep your doors and windows closed and tidy up the room as much as possible.',
  intro3:
    'To scan your room, point your device at all the walls, windows, doors and furnitures in your space until your scan is complete.\nAll walls must be scanned.',
  intro4:
    'A 3D preview of your scan will be displayed at the bottom of the screen, to ensure that it is correct.\nIt is recommended to scan only one room at a time.',
  furnishSelector: {
    title: 'Furnish the room',
    yes: 'Products identified in the scan will be added',
    no: 'Products identified in the scan will not be added',
    offlineQuestion: "Add the products identified in the scan once you're back online?",
  },
  exit: {
    title: 'Exit?',
    msg: 'If you exit, you will have to start the scan again.',
  },
  incompleteRoom: {
    title: 'Incomplete room capture',
    msg: 'Walls seem to be missing from captured room. ',
  },
  allowCam: 'Allow camera access',
  start: 'Start now',
  permission: {
    title: 'Missing permission',
    msg: 'You must allow camera access for the Rovelle app to use this feature.',
    button: 'Authorize access',
  },
  finish: {
    title: "You're done 🎉",
    msg: 'Your room is ready to be generated.\nIf you are not satisfied, you can retry the scan.',
    restart: 'Restart room capture',
    surfaceArea: 'Estimated area',
    roomType: 'Room type',
    selectFromList: 'Select from the list',
  },
  finishWithError: {
    title: 'The room capture has been interrupted',
    worldTrackingError:
      'An error occurred during the scan. Please make sure the room is sufficiently lit and try again.',
    button: 'Try again',
  },
  offline: {
    title: 'You need an internet connection to continue',
    desc: "Your room scan has been saved. Go to your projects to continue when you're back online.",
    descShareAndCollab:
      "This project is shared with you, the scan cannot be saved. Please try again when you're back online.",
    card: 'Your scan is waiting for an internet connection',
    retryLater: 'Retry later',
    stillOffline: "You're still offline. Please check your internet connection and try again.",
    saveError: 'An error occurred while saving your scan. Please try again.',
  },
}

/**
 * Wording for scans that were kept and can be resumed or removed. delete.message is the
 * confirmation and warns that nothing can be restored, while delete.error is for a deletion that
 * failed. continueError concerns loading a stored scan, unlike scanRoom.offline.saveError, which
 * concerns storing it.
 */
export const pendingScans = {
  title: 'Pending scans',
  scannedOn: 'Scanned on',
  continue: 'Continue',
  hasFurniture: 'With furniture',
  delete: {
    title: 'Delete scan',
    message: 'Are you sure you want to delete this scan? This action cannot be undone.',
    error: 'An error occurred while deleting the scan. Please try again.',
  },
  continueError: {
    title: 'Unable to continue scan',
    message: 'An error occurred while loading your scan. Please try again.',
  },
}

/**
 * The error texts keep three causes apart because the remedy differs. title is for a picture in
 * which no furniture was found, so another picture may help; unreadable is for a file that cannot
 * be read, where saving it as JPG or PNG may help; permissions is for access that was not granted.
 */
export const furnitureDetection = {
  command: 'Search by image',
  title: "Take a photo of your furniture and we'll find similar items in Rovelle.",
  category: 'Category',
  bottomSheet: {
    cameraButton: 'Take a photo',
    galleryButton: 'Open gallery',
  },
  explainer: {
    title: 'Save time by identifying similar furniture to yours using a photo.',
    subtitle: 'Your furniture image will be matched to similar items in Rovelle',
    tryit: 'Try it now by importing your first image!',
  },
  error: {
    title: "We didn't find any furniture on your picture",
    retry: 'Try with another picture',
    permissions: 'Permissions missing',
    unreadable: "This picture can't be read. Please choose another one, or save it as JPG or PNG first.",
  },
}

/**
 * Covers the route from choosing images to adjusting and validating a proposal. Two keys are
 * called notAvailable: the one in roomTypeSelector is a plain string, the one at the top level is
 * an object with a title, description, button and info about kitchens. filters.surface adds no
 * unit, so the value has to bring its own: '20 m²' gives 'Surface: 20 m²'. noImage has two titles,
 * depending on whether filters or the room itself left nothing to show, and noSuggestions is a
 * later case, where images were chosen but no layout matched. replaceCurrentLayout warns that the
 * present furniture will be replaced, so it belongs before the change is applied.
 */
export const autoFurnish = {
  command: 'Dadiv Avazuzu',
  title: 'Furnish the room with Dadiv Avazuzu',
  question: 'Would you like to furnish this room automatically?',
  roomTypeSelector: {
    question: 'What is your room type?',
    description: 'It helps us find proposals that suit your room.',
    notAvailable: 'Not available\nfor auto furnish.',
  },
  onBoarding: {
    slide1: {
      intro: 'Furnish your room easily and automatically with inspiration from various Rovelle user creations',
    },
    slide2: {
      intro: 'Select a maximum of images to discover a variety of layouts for your room',
    },
  },
  selectMedias: {
    header: 'Furnish your room',
    title: 'Tell us what you like…',
    subtitle: 'Select the images that inspire you',
    popularInspirations: 'Popular inspirations',
    suggestions: {
      modernLivingRoom: 'Modern living room',
      greyBathroom: 'Grey bathroom',
      bohemianBedroom: 'Bohemian bedroom',
      woodenDiningRoom: 'Wooden dining room',
    },
    description: 'Find images to furnish your room and select the ones that inspire you.',
    searchPlaceholder: "Describe the inspiration you're looking for",
    filters: {
      title: 'Active filters',
      surface: 'Surface: {{value}}',
    },
    button: 'See proposals',
    loading: 'Finding inspiration…',
    loadingDescription: 'We are looking for the rooms that match your search.',
    errorTitle: 'Something went wrong',
    errorDescription: "We couldn't fetch inspirations right now. Please try again.",
    retry: 'Retry',
  },
  chooseLayout: {
    choose: 'Try the corresponding proposals for your room',
    title: 'Adjust the current proposal',
    loading: 'We are searching proposals for your room',
    longLoading: 'This can sometimes take time',
    proposal: 'Proposal',
    subset: 'Subset',
    wall: 'Wall coverings',
    floor: 'Floor covering',
    button: 'Adjust proposal',
    backProposal: 'Back to the proposals',
    validate: 'Validate this layout',
    more: 'See more proposals',
  },
  roomSelector: {
    title: 'Which room would you like to furnish?',
  },
  notAvailable: {
    title: 'Sorry',
    description: 'This feature is not yet available for kitchens.',
    button: 'Ok',
    info: 'It’s not yet possible to generate kitchens, but this feature is coming soon!',
  },
  noImage: {
    titleFiltered: 'No images found according to your filters',
    title: 'No images found according to your room',
    button: 'Ok',
  },
  noSuggestions: {
    title: 'No suggestions found.\nSelect more images that inspires you?',
    description:
      "Sorry, we've not found any match between the room and the picture chosen. Try to select more images that inspire you for your room.",
    button: 'Select more images',
  },
  replaceCurrentLayout: {
    title: 'Continue with this proposal',
    description:
      'The new layout selected will replace all the furniture currently in your room.\nWould you like to replace your current furnishings?',
  },
}
