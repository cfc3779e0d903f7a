/**
 * Gathers the English text of the floor plan and 3D editor. The large first constant follows the
 * work on a project: drawing rooms and walls, placing bays, furniture and materials, then saving,
 * recovering, merging a room into its level and deciding on proposed changes. Smaller constants
 * after it cover the imported 2D background, lights, rendering quality and uploads of the user's
 * own content. Nothing here chooses a text; the calling code does, and several neighbouring texts
 * differ only in the state that they assume, so picking the right one matters.
 */
export const planner = {
  '2D': '2D',
  '3D': '3D',
  addWindow: 'Add a window',
  editBay: 'Edit',
  replaceBay: 'Replace',
  prepareBay: 'Prepare',
  infosBay: 'Adjust bay default dimensions if needed',
  validBay: 'Use the bay with those dimensions',
  applyBayDesc: 'Select walls where you want to add a bay.\nThen, drag the bay to adjust its position.',
  roomCreation: {
    finish: 'Finish',
    doors: {
      title: 'Add doors',
      desc: 'Select walls where you want to add a door.\nThen, drag the door to adjust its position.',
    },
    windows: {
      title: 'Add windows',
      desc: 'Select walls where you want to add a window.\nThen, drag the window to adjust its position.',
    },
  },
  duplicateBay: 'Duplicate',
  delBay: 'Delete',
  addDoor: 'Add a door',
  addProduct: 'Add a product',
  splitWall: 'Split',
  editWall: 'Edit',
  editMaterial: 'Change material',
  applyMaterial: 'Apply a material',
  userProduct: {
    lodSelectorPopin: {
      title: 'What do you want to do ?',
      description: 'This community object is not well optimized for mobile devices.',
      grayBox: {
        title: 'Display a gray box in the planner',
        description: 'The object remains visible in your renders',
      },
      lod0: {
        title: 'Display the object anyway',
        description: 'You may experience slowdowns or even crashes',
      },
      dontShowAgain: 'Dont show me again',
    },
    showHighQuality: 'Display',
    showGrayBoxQuality: 'Ghost',
    hiddenWarning: 'For performance reasons, community products are now displayed in grey box.',
  },
  applyMaterialDesc: 'Touch floors and walls where you want to apply the selected material',
  adjustMaterial: {
    title: 'Adjust material',
    orientation: 'Rotation',
    offset: 'Horizontal and \nvertical offset',
  },
  ruler: 'Ruler',
  editFuniture: 'Product parameters',
  editLabelButton: 'Edit',
  validateLabelButton: 'Validate',
  exploreButton: 'Explore',
  width: 'Width',
  height: 'Height',
  thickness: 'Thickness',
  depth: 'Depth',
  length: 'Length',
  roomHeight: 'Room height',
  levelHeight: 'Level height',
  upToCeiling: 'Up to ceiling',
  heightFromFloor: 'Height from floor',
  wallSideTitle: 'Wall side',
  changeDirection: 'Change direction',
  wallSide: 'Change wall side',
  wallDoorOpening: 'Opening direction',
  genericWindow: 'Window',
  genericDoor: 'Door',
  'products x': '{{x}} products',
  merge: {
    instruction: 'Locate the room',
    descRoom: 'Drag and rotate the room before validating its final location in the level',
    descExterior: 'Drag and rotate the exterior before validating its final location in the level',
    edit: 'Move / Remove',
    moveRoomInstruction: 'Adjust room location',
    moveExteriorInstruction: 'Adjust exterior location',
    validateLocation: 'Validate the new location',
    removeRoom: 'Remove the room',
    removeExterior: 'Remove the exterior',
  },
  changeDirectionInfo: {
    title: 'Change direction',
    desc: 'Choose on which side of the wall the change applies.',
  },
  direction: {
    title: 'Direction',
    up: 'Apply above',
    down: 'Apply below',
    left: 'Apply left',
    right: 'Apply right',
  },
  furnish: {
    auto: 'Furnish automatically',
    catalog: 'Choose from the catalog',
    collection: 'Choose from my collections',
  },
  slope: {
    a: 'A - Height',
    b: 'B - Depth',
    c: 'C - Room height',
    title: 'Create a sloped wall',
    subtitle:
      'You can create a sloped wall by setting the height and depth of your wall. The higher the depth is, the wider the slope angle of your wall will be.',
    action: 'Sloped wall',
  },
  unitMeasure: 'Unit of measure',
  dimensions: 'Dimensions',
  lights: 'Lights',
  options: 'Options',
  style: 'Style',
  position: 'Position',
  replaceNotPossible: {
    title: 'Replacement not possible',
    msg: "This product can't be replaced by the one you chose.",
  },
  changesLost: 'Your latest changes will be lost.',
  quitSavePopinTitle: 'Save before closing',
  quitSavePopinContent: 'Would you like to save your changes before closing the project?',
  recover: {
    title: 'Recover your changes?',
    levelMsg: 'A version of this project was saved on {{date}}.',
    roomMsg: 'A version of this room was saved on {{date}}.',
    versionAvailable: 'A saved version is available',
    questionLevel: 'Would you like to recover from the last saved version of this project?',
    questionRoom: 'Would you like to recover from the last saved version of this room?',
    outdated: 'This project has been saved elsewhere since then. Nothing is replaced before you are asked.',
  },
  saveError: {
    msg: 'Something went wront. Please make sure your network is available and try again.\n\nA local backup of your project has been computed in order to recover from it later if needed.',
    withoutBackup:
      'Something went wrong. Please make sure your network is available and try again.\n\nYour latest changes could not be backed up on your device: keep your project open until it is saved.',
  },
  changedElsewhere: {
    title: 'Changed elsewhere',
    msgHome:
      'This project was saved in another window or on another device after you opened it.\n\nYou can keep your version, which replaces the other one where the two can’t be joined, or open the other one. Undo then brings your changes back.',
    msgProposal:
      'This project was saved in another window or on another device after you opened it.\n\nYou can keep your version, which replaces the other one, or open the other one. Undo then brings your changes back.',
    keepMine: 'Keep my version',
    openOther: 'Open the other version',
  },
  noSpaceToOpen: 'Your device has no space left to open the planner. Please free some space.',
  storageFull: 'Your device has no space left to back up your changes. Save your project now, or free some space.',
  inputError: {
    title: 'Invalid value',
    msg: 'Please enter a valid number.',
  },
  unclosedError: {
    title: 'Impossible to save',
    msg: 'You must have at least one closed room or enclosed exterior to save.\n\nConnect your walls, close your exterior or click on "Add a wall".',
    startCmd: 'Add a wall',
  },
  processDidTerminate: {
    msg: 'The 3D Planner process was terminated by the system.',
    retry: 'Retry',
    exit: 'Exit',
  },
  toolbarHelper: 'Tap again on the item to edit it',
  lightColor: 'Color of the bulb',
  shouldMerge: {
    title: 'Integrate into the plan',
    desc: 'The room will be placed in its level, where you can adjust its location.',
  },
  focusOn: {
    title: 'Focus on a room',
    desc: 'Edit one room at a time for a clearer view.',
    button: 'Focus on this room',
  },
  editMaterialScreen: {
    lastMaterialUsed: 'Last material used',
    uploading: 'Upload in progress...',
    errorMessage: 'An error occurred while uploading this image, try again later.',
    permissionErrorAction: 'import media',
  },
  progress: {
    prepare: 'Property evaluation',
    update: 'Creation of drawings',
    init: 'Lay foundations',
    loading: 'Wall construction',
  },
  addBorder: {
    wall: 'Wall',
    separator: 'Room separator',
    exterior: 'Exterior',
    wallThickness: 'Wall thickness',
    editWallThickness: 'Adjust wall thickness',
    removeBorder: 'Remove selection',
    desc_wall: 'Drag your fingertip on the screen to draw the wall',
    desc_separator: 'Drag your fingertip on the screen to draw the room separator',
    desc_exterior: 'Drag your fingertip on the screen to draw the exterior border',
    add_wall: 'Draw a wall',
    add_separator: 'Draw a room separator',
    add_exterior: 'Draw an exterior',
    cornerizeTangent: 'Round to tangent',
    cornerizeConcentric: 'Round concentrically',
  },
  shareAndCollab: {
    chooseThumbnail: {
      title: 'Show your modifications',
      description:
        'Make sure your image is correctly framed. \nIt will be visible to other users, allowing them to quickly view your changes.',
      buttonText: 'Take the picture',
    },
    commentChanges: {
      title: 'Describe your modifications',
      descriptionInputLabel: 'Add more details',
      descriptionInputPlaceholder: 'Type your text here (mandatory)',
      validateBT: 'Send modifications',
      sent: 'Your modifications have been sent to the owner of the project',
    },
    reviewChanges: {
      title: 'Explain your decision',
      titleInputLabel: 'Explain why you refuse these changes',
      checkboxLabel: 'Allow new suggestions',
      send: 'Send',
      sendWithoutComment: 'Send without a comment',
    },
    acceptOrRefuseChanges: {
      reject: 'Reject',
      accept: 'Accept',
      changed: 'This room was changed after you opened it. Have a look at how it is now before you decide.',
      noPlace:
        'This room has no place in the plan as it is now: it would replace another one. Reject it and say what should change.',
      openWalls: 'The walls of this room are open in your plan. Close them, then accept this change.',
      otherWalls:
        'You have changed the walls of this room, and this proposal doesn’t fit them: only one of the two can stay. Put your walls back as they were, or reject this change and ask for a new one.',
      refusedAlready: 'You have already rejected this proposal. Its author can change it and send it again.',
    },
    originalModifiedSwitch: {
      original: 'Original',
      modified: 'Modified',
      errorTitle: 'Oops!',
      errorMessage: 'The modified room cannot be found in the project. It may have been deleted...',
    },
  },
  onboarding: {
    askToStartModal: {
      title: 'Take your first steps',
      description: "Let us guide you through the Rovelle planner interactive guide. It's easy!",
      show: 'See the tutorial',
      skip: 'Maybe later',
    },
    askToCloseModal: {
      title: 'Do you really want to close the tutorial ?',
      description: "Don't worry, you can find it in the planner settings.",
      yes: 'Yes, close',
      no: 'Continue the tutorial',
    },
    launchOnboardingFromHelp: 'Launch tutorial',
  },
  askToLogin: {
    title: 'Want to go further?',
    description: 'Unlock all the features by logging on to Rovelle.',
    skip: 'Continue without logging in',
    inProgress: 'Loading in progress, please wait...',
  },
  errors: {
    project_not_exist: 'Project seems to have been deleted by its owner.',
    account_full: 'You keep too much in your account. Please delete projects that you no longer need.',
    plan_damaged:
      'The saved plan is damaged and can’t be opened. If it is still open on another device, save it there again.',
    plan_refused:
      'The plan can’t be saved as it is: it holds too much, or something in it is damaged. Undo your latest changes and save again.',
    not_invited:
      'You no longer take part in this project, so your changes can’t be sent. Ask its owner to invite you again.',
    too_many_proposals:
      'Too many of your proposals are waiting for an answer from the owner of this project. Delete one that you no longer need, then save again.',
  },
  timeout: 'The application takes a while to respond.\nPlease check your internet connection and try again.',
  switchToLevel: {
    title: 'Feature unavailable in single room mode',
    description: 'This feature is only available when editing the entire project.\nSwitch to level edit mode?',
    switchBT: 'Switch to level',
  },
  materials: 'Materials',
  wall: 'Wall',
}

/**
 * The 1MB in sizeError is written into the sentence and isn't a placeholder, so it has to be
 * edited along with the limit that the upload applies. uploadError.message invites a retry,
 * whereas unreadable asks for another format, because sending the same file again wouldn't help.
 * The scale texts describe one operation: the user puts two points on a known length and enters
 * the distance between them, for example the two ends of a wall known to be 4 m long, with 4 m as
 * the distance.
 */
export const floorPlan = {
  upload: {
    title: 'Import your 2D plan',
    desc: 'Import your 2D plan as a background and draw the structure of your project',
    formats: 'Formats',
    uploadBT: 'Upload background 2D plan',
    optionTitle: 'Select an option',
    sizeError: 'Your document exceeds the maximum size of 1MB. Please select another one.',
    uploadError: {
      title: 'Error importing 2D plan',
      message: 'The file processing failed, please try again.',
      unreadable: "This file can't be read. Import a picture of your plan as JPG or PNG instead, such as a screenshot.",
    },
  },
  title: '2D plan',
  displayBackground: 'Background 2D plan',
  displayBackgroundDesc: 'Display your imported plan under the project',
  changeOpacity: 'Adjust opacity',
  opacity: 'Opacity',
  scale: {
    title: 'Scale',
    setup: 'Adjust 2D plan',
    change: 'Adjust the scale',
    changeDesc: 'Place the two points on a length that you know.',
    desc: 'Distance between the points',
    intro: {
      title: 'Set your scale',
      desc: 'Set the reference measurement of your 2D plan to ensure accurate proportions and dimensions for your design',
    },
  },
}

/**
 * The lights placeholder is a number, not a list: 6 gives "6 lights are currently on." The title
 * speaks of all lights, so it belongs to an action on the whole set and not on a single lamp.
 */
export const levelLights = {
  title: 'Change the state of all lights',
  desc: '{{lights}} lights are currently on.',
}

/**
 * The missing text is meant for a night picture with no light switched on. It names two remedies,
 * adding a light or switching on existing ones, so it also holds for a project that has lights
 * which are all off.
 */
export const lights = {
  missing: {
    title: 'Lighting problem',
    desc: "It looks like you're trying to make a realistic picture by night without any lighting...\n\nPlease add at least one light to your project (or switch on the existing lights) in order to take a perfect realistic night shot.",
  },
  warm: 'Warm',
  cold: 'Cold',
  switchOff: 'OFF',
  switchOn: 'ON',
}

/**
 * high and low have the same three keys, so one view can show either choice by its key. In both,
 * desc states the effect on rendering and memory, and desc2 gives the advice about devices; keep
 * that order of meaning when editing.
 */
export const assetQuality = {
  title: 'Rendering quality',
  high: {
    title: 'High',
    desc: 'Realistic rendering but with very high memory consumption',
    desc2: 'Not recommended for low performance devices',
  },
  low: {
    title: 'Low',
    desc: 'Slightly degraded rendering with low memory consumption',
    desc2: 'Recommended for better performance',
  },
}

/**
 * upload_error says that the content seems to break the terms of use, so it fits a refusal of the
 * content and not a lost connection; planner.editMaterialScreen.errorMessage is the neutral text
 * for a failed upload. Despite its short key, remove is a full question for a confirmation and not
 * a button label.
 */
export const upload = {
  from_library: 'From gallery',
  from_camera: 'From camera',
  from_file: 'From a file',
  upload_material: 'Import my content',
  remove: 'Would you like to remove this content?',
  upload_error_title: 'Error',
  upload_error:
    'Your content does not seem to respect our terms of use and could not be added. Please import a new content.',
  upload_error_cta: 'Try again',
}
