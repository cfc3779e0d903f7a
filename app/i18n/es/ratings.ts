/**
 * Supplies the Spanish wording for rating the app and two of its features. Numeric keys are
 * scores, so choices[4] gives the reaction to a 4. Here scores start at 3, and questions stops at
 * 4.
 */
export const appRating = {
  rateUs: 'Valora tu experiencia con nosotros',
  choices: {
    3: 'Hay algo que no te ha gustado',
    4: '¡Muy bien!',
    5: '¡Gracias por tu cariño!',
  },
  questions: {
    3: '¿Nos cuentas más?',
    4: '¿Quieres valorarnos en la tienda de aplicaciones?',
  },
  actions: {
    contact: 'Contactar con el soporte de Rovelle ',
    rate: 'Valorar la aplicación',
    faq: 'FAQ',
    later: 'Lo haré más tarde',
  },
}

/**
 * Reactions cover scores 1 to 5, but questions has entries for 1 and 2 only; questions[3] is
 * undefined.
 */
export const autofurnishRating = {
  rateUs: 'Comparte tu experiencia con',
  share: 'Compartir mi opinión',
  choices: {
    1: '¡Muy mal!',
    2: '¡No muy bien!',
    3: 'No está mal, pero...',
    4: '¡Bien!',
    5: '¡Excelente!',
  },
  questions: {
    1: '¿Nos cuentas más?',
    2: '¿Qué podríamos mejorar?',
  },
  anwsers: {
    bad_user_exp: 'Experiencia de uso',
    bad_images: 'Variedad de las imágenes',
    bad_layout_quality: 'Calidad de las propuestas',
    not_usefull: 'Utilidad de la función',
  },
}

/**
 * Only questions[1] exists here, and it carries the wording autofurnishRating keeps under 2.
 */
export const furnituredetectionRating = {
  rateUs: 'Comparte tu experiencia con',
  share: 'Compartir mi opinión',
  choices: {
    1: '¡Muy mal!',
    2: '¡No muy bien!',
    3: 'No está mal, pero...',
    4: '¡Bien!',
    5: '¡Excelente!',
  },
  questions: {
    1: '¿Qué podríamos mejorar?',
  },
  answers: {
    detection_quality: 'Detección de los muebles',
    retrieval_quality: 'Calidad de las propuestas',
  },
}
