/**
 * Holds the French text of three rating prompts, where numeric keys tie each score to its caption
 * and follow-up question. Not every score has a question: here 5 has a caption but no question, so
 * a lookup can yield undefined.
 */
export const appRating = {
  rateUs: 'Évaluez votre expérience avec nous',
  choices: {
    3: 'Quelque chose ne vous a pas plu',
    4: 'Très bien !',
    5: 'Merci de nous aimer !',
  },
  questions: {
    3: 'Pouvez-vous nous en dire plus ?',
    4: 'Voulez-vous nous donner une note dans la boutique d’applications ?',
  },
  actions: {
    contact: 'Contacter l’assistance Rovelle',
    rate: 'Noter l’application',
    faq: 'FAQ',
    later: 'Je le ferai plus tard',
  },
}

/**
 * Only scores 1 and 2 have a follow-up question, so a score of 4 shows "Bien !" and finds none.
 */
export const autofurnishRating = {
  rateUs: 'Partagez votre expérience sur',
  share: 'Partager mon avis',
  choices: {
    1: 'Très mauvais !',
    2: 'Pas très bien !',
    3: 'Pas mal, mais...',
    4: 'Bien !',
    5: 'Excellent !',
  },
  questions: {
    1: 'Pouvez-vous nous en dire plus ?',
    2: 'Que pourrions-nous améliorer ?',
  },
  anwsers: {
    bad_user_exp: 'Expérience utilisateur',
    bad_images: 'Variété des images',
    bad_layout_quality: 'Qualité des propositions',
    not_usefull: 'Utilité de la fonctionnalité',
  },
}

/**
 * Only score 1 has a question; 2 to 5 have captions alone.
 */
export const furnituredetectionRating = {
  rateUs: 'Partagez votre expérience sur',
  share: 'Partager mon avis',
  choices: {
    1: 'Très insatisfait',
    2: 'Insatisfait',
    3: 'Moyennement satisfait',
    4: 'Satisfait',
    5: 'Très satisfait',
  },
  questions: {
    1: 'Que pourrions-nous améliorer ?',
  },
  answers: {
    detection_quality: 'Détection des meubles',
    retrieval_quality: 'Qualité des propositions',
  },
}
