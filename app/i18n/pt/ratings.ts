/**
 * Supplies Portuguese text for rating the app and two furnishing features, with answers looked up
 * by number. Here choices covers 3 to 5 and questions only 3 and 4, so 5 finds a thank-you but no
 * question, and 2 gives undefined in both.
 */
export const appRating = {
  rateUs: 'Avalie sua experiência conosco',
  choices: {
    3: 'Você não gostou de alguma coisa',
    4: 'Muito bom!',
    5: 'Obrigado pelo carinho!',
  },
  questions: {
    3: 'Pode nos contar mais?',
    4: 'Quer nos avaliar na loja de aplicativos?',
  },
  actions: {
    contact: 'Falar com o suporte do Rovelle',
    rate: 'Avaliar o aplicativo',
    faq: 'Perguntas frequentes',
    later: 'Farei isso mais tarde',
  },
}

/**
 * choices runs from 1 to 5, but questions stops at 2, so a reader must accept a missing question
 * for 3 and above. rateUs ends in "com" and needs a name after it.
 */
export const autofurnishRating = {
  rateUs: 'Compartilhe sua experiência com',
  share: 'Compartilhar minha opinião',
  choices: {
    1: 'Muito ruim!',
    2: 'Não muito bom!',
    3: 'Nada mau, mas...',
    4: 'Bom!',
    5: 'Excelente!',
  },
  questions: {
    1: 'Pode nos contar mais?',
    2: 'O que podemos melhorar?',
  },
  anwsers: {
    bad_user_exp: 'Experiência de uso',
    bad_images: 'Variedade das imagens',
    bad_layout_quality: 'Qualidade das propostas',
    not_usefull: 'Utilidade da função',
  },
}

export const furnituredetectionRating = {
  rateUs: 'Compartilhe sua experiência com',
  share: 'Compartilhar minha opinião',
  choices: {
    1: 'Muito ruim!',
    2: 'Não muito bom!',
    3: 'Nada mau, mas...',
    4: 'Bom!',
    5: 'Excelente!',
  },
  questions: {
    1: 'O que podemos melhorar?',
  },
  answers: {
    detection_quality: 'Detecção dos móveis',
    retrieval_quality: 'Qualidade das propostas',
  },
}
