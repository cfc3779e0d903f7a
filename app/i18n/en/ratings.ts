/**
 * Holds the English wording for three independent rating prompts: the app itself, automatic
 * furnishing and furniture detection. Plain strings with no logic; the numeric keys are stored as
 * strings, so choices[4] and choices['4'] both read 'Very good!'. This prompt has choices from 3
 * to 5 and questions for 3 and 4, so a lookup with 1 gives undefined.
 */
export const appRating = {
  rateUs: 'Rate your experience with us',
  choices: {
    3: "There is something you didn't like",
    4: 'Very good!',
    5: 'Thanks for loving us!',
  },
  questions: {
    3: 'Could you tell us more?',
    4: 'Would you mind rating us on the store?',
  },
  actions: {
    contact: 'Contact Rovelle support',
    rate: 'Rate us',
    faq: 'FAQ',
    later: 'I will do it later',
  },
}

/**
 * Choices run from 1 to 5 but questions stop at 2, so a choice number cannot be used blindly as a
 * question key.
 */
export const autofurnishRating = {
  rateUs: 'Share your experience on',
  share: 'Share my feedback',
  choices: {
    1: 'Very bad!',
    2: 'Not very well!',
    3: 'Not so bad, but...',
    4: 'Good!',
    5: 'Excellent!',
  },
  questions: {
    1: 'Could you tell us more?',
    2: 'What could be improved?',
  },
  anwsers: {
    bad_user_exp: 'User Experience',
    bad_images: 'Images variety',
    bad_layout_quality: 'Proposals quality',
    not_usefull: 'Usefulness of the functionality',
  },
}

/**
 * The choices match autofurnishRating word for word but are a separate copy, so a wording change
 * has to be made in both.
 */
export const furnituredetectionRating = {
  rateUs: 'Share your experience on',
  share: 'Share my feedback',
  choices: {
    1: 'Very bad!',
    2: 'Not very well!',
    3: 'Not so bad, but...',
    4: 'Good!',
    5: 'Excellent!',
  },
  questions: {
    1: 'What could be improved?',
  },
  answers: {
    detection_quality: 'Detection of furniture',
    retrieval_quality: 'Proposals quality',
  },
}
