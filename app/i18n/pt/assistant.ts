/**
 * Holds the Portuguese texts of the AI assistant: first those of the chat in general, then those
 * of the planner's assistant, part of which the language model reads. By its instructions, the
 * model answers a request by calling one of four tools, which add a room or insert, remove or
 * replace products. Labels follow the call while it runs, succeeds, fails or is cancelled, and the
 * `ui` texts ask for missing details or confirmation and report the outcome. `room.types` and
 * `room.shapes` are display names under the same keys as the model's vocabulary in
 * `add_room.values`, so a new room type or shape needs an entry in both.
 */
export const assistant = {
  input: {
    placeholder: 'Pergunte algo…',
    loading: 'Carregando o planejador…',
  },
  gauge: {
    tokens: '{{used}} / {{size}} tokens',
  },
  reasoning: {
    title: 'Raciocínio',
  },
  toolCard: {
    cancelled: 'Cancelado',
  },
  feedback: {
    question: 'Como está sendo sua experiência com o assistente?',
    reasons: {
      improvement: {
        question: 'O que podemos melhorar?',
        request_understanding: 'Compreensão do pedido',
        result_accuracy: 'Precisão dos resultados',
        suggestion_relevance: 'Relevância das sugestões',
        speed: 'Rapidez',
      },
      liked: {
        question: 'Do que você mais gostou?',
        ease_of_use: 'Facilidade de uso',
        time_saved: 'Tempo economizado',
        suggestion_relevance: 'Relevância das sugestões',
        result_accuracy: 'Precisão dos resultados',
      },
    },
    more: 'Quer contar mais?',
    commentPlaceholder: 'Seus comentários (não compartilhe informações pessoais)',
    send: 'Enviar',
    thanks: 'Obrigado pela sua opinião, ela nos ajuda a melhorar o assistente.',
  },
  errors: {
    guardrailViolation: 'Não posso responder a isso.',
    busy: 'Um momento, estou terminando o pedido atual.',
    network: 'Sem conexão no momento.',
    quotaExceeded: 'Limite atingido, tente novamente um pouco mais tarde.',
    quotaApproaching: 'Limite atingido, tente novamente um pouco mais tarde.',
    contextWindowExceeded: 'A conversa está longa demais, comece um novo pedido.',
    fallback: 'Algo deu errado.',
  },
  room: {
    types: {
      living: 'Sala de estar',
      bedroom: 'Quarto',
      kitchen: 'Cozinha',
      bathroom: 'Banheiro',
      toilets: 'Lavabo',
      office: 'Escritório',
      dining: 'Sala de jantar',
      entrance: 'Entrada',
      hallway: 'Corredor',
      garage: 'Garagem',
      other: 'Outro',
    },
    shapes: {
      square: 'Quadrado',
      rectangle: 'Retangular',
      l_shape: 'Em L',
      t_shape: 'Em T',
      u_shape: 'Em U',
    },
  },
}

/**
 * Some wording here works as code. "não informado" stands both in the `roomType` description and
 * in `values.unspecified`; if they differ, the model's answer no longer matches. The `scope`
 * answers 'one' and 'all' stay in English, in line with keys such as `remove_one` and
 * `remove_all`. Tool names inside the texts, such as `insert_products`, must equal the keys of
 * `tools`. In `values`, "sala de estar|sala" lets either wording mean `living`. The refusal in
 * `instructions` repeats the abilities listed in `greeting`, so a new tool changes both. Suffixes
 * follow the count: 1 gives "1 item removido", 3 gives "3 itens removidos".
 */
export const plannerAssistant = {
  panel: {
    title: 'Assistente de IA do planejador',
  },
  greeting:
    'Olá!\nPosso adicionar, substituir ou remover produtos e criar cômodos no seu projeto.\nO que você quer fazer?',
  starters: [
    'Adicione uma cadeira vermelha',
    'Substitua o sofá por uma cama de casal',
    'Remova as plantas',
    'Adicione um quarto retangular de 12 m²',
  ],
  // Instructions, descriptions and parameters are read by the language model, in the user's language.
  instructions: `Você é um assistente especialista do planejador 3D do Rovelle, que serve para projetar a casa. Você ajuda o usuário a editar o projeto atual com suas ferramentas. Responda sempre em português, de forma concisa e concreta.

Para cada pedido:
1. Se uma ferramenta atende ao pedido, chame-a imediatamente e deixe que ela cuide de qualquer confirmação.
2. Se uma ferramenta retornar ok:false, explique brevemente o motivo indicado em «reason» e sugira um próximo passo.
3. Se nenhuma ferramenta atende ao pedido, responda diretamente, sem chamar nenhuma ferramenta: «Não posso fazer isso aqui. Posso adicionar, substituir ou remover produtos e criar cômodos no seu projeto. O que você quer fazer?»`,
  tools: {
    add_room: {
      labels: {
        running: 'Adicionando um cômodo…',
        done: 'Cômodo adicionado',
        failed: 'Não foi possível adicionar o cômodo',
        cancelled: 'A criação do cômodo foi cancelada',
      },
      description:
        'Cria um novo cômodo (sala de estar, quarto, cozinha, banheiro, entrada…). Chame somente se o pedido nomear um cômodo a criar. Se o cômodo vier com produtos, chame depois insert_products para cada um deles.',
      params: {
        roomType: 'O cômodo que o usuário nomeia, ou «não informado» se ele não nomear nenhum.',
        roomShape: 'Somente se o pedido contiver uma palavra de forma.',
        footprint: 'Somente se o usuário der um tamanho em números: área em m², ou largura e comprimento em metros.',
        footprintArea: 'Área em m².',
        footprintSizes: 'Largura e comprimento em metros.',
      },
      // The words that the model may answer, and by which the user's own are recognised. "|" separates alternatives.
      values: {
        unspecified: 'não informado',
        types: {
          living: 'sala de estar|sala',
          bedroom: 'quarto',
          kitchen: 'cozinha',
          bathroom: 'banheiro',
          toilets: 'lavabo|wc',
          office: 'escritório',
          dining: 'sala de jantar',
          entrance: 'entrada|hall',
          hallway: 'corredor',
          garage: 'garagem',
          other: 'outro',
        },
        shapes: {
          square: 'quadrada|quadrado',
          rectangle: 'retangular',
          l_shape: 'em L',
          t_shape: 'em T',
          u_shape: 'em U',
        },
      },
    },
    insert_products: {
      labels: {
        running: 'Adicionando produto(s)…',
        done: 'Produto(s) adicionado(s)',
        failed: 'Não foi possível adicionar',
        cancelled: 'A adição foi cancelada',
      },
      description:
        'Adiciona um produto ao projeto. Chame assim que o usuário quiser adicionar um produto. Para várias unidades do mesmo produto, informe a quantidade. Para vários produtos diferentes, chame uma vez para cada um.',
      params: {
        query: 'O produto a adicionar, descrito em linguagem natural, por exemplo «poltrona vermelha».',
        quantity: 'Número de unidades do mesmo produto, por exemplo 4 para «quatro cadeiras de carvalho».',
      },
    },
    remove_products: {
      labels: {
        running: 'Removendo…',
        done: 'Produtos removidos',
        failed: 'Não foi possível remover',
        cancelled: 'Remoção cancelada',
      },
      description:
        'Remove produtos do projeto. Chame para um pedido curto que nomeie o produto, por exemplo «remova as plantas». A própria ferramenta seleciona os produtos e pede confirmação.',
      params: {
        categoryToRemove: 'O móvel ou objeto a remover, com as palavras do pedido.',
        scope:
          "'one' para um singular («a mesa», «esta poltrona»), 'all' para um plural («as cadeiras», «as duas mesas», «todas as luminárias»).",
      },
    },
    replace_products: {
      labels: {
        running: 'Substituindo…',
        done: 'Produtos substituídos',
        failed: 'Não foi possível substituir',
        cancelled: 'A substituição foi cancelada',
      },
      description:
        'Substitui produtos do projeto. Chame uma única vez para um pedido curto que nomeie o produto, com ou sem substituto, por exemplo «troque o sofá» ou «substitua as cadeiras por banquetas».',
      params: {
        query: 'O produto substituto, com as palavras do usuário. Deixe vazio se o pedido não nomear nenhum.',
        categoryToReplace: 'O móvel ou objeto a substituir, com as palavras do pedido.',
        scope:
          "'one' para um singular («a mesa», «esta poltrona»), 'all' para um plural («as cadeiras», «as duas mesas», «todas as luminárias»).",
      },
    },
  },
  ui: {
    picker: {
      type: 'Qual tipo?',
      shape: 'Qual forma?',
      size: 'Qual área (m²)?',
      confirm: 'Criar este cômodo?',
    },
    step: {
      type: 'Tipo',
      shape: 'Forma',
      surface: 'Área',
      dimensions: 'Dimensões',
    },
    createRoom: 'Criar o cômodo',
    search: {
      label: 'Busca',
      title: 'Busca por “{{query}}”',
    },
    pick: {
      replace: 'Selecione o produto substituto',
      insert: 'Selecione o produto que quer adicionar',
    },
    confirm: {
      yes: 'Sim',
      no: 'Não',
    },
    validateSelection: 'Confirmar a seleção',
    selection: {
      label: 'Seleção',
      current: 'Seleção atual',
      title: {
        replace_one: 'Seleção do item a substituir',
        replace_all: 'Seleção dos itens a substituir',
        remove_one: 'Seleção do item a remover',
        remove_all: 'Seleção dos itens a remover',
      },
    },
    countedElements_one: '{{count}} item',
    countedElements_other: '{{count}} itens',
    removeConfirm_one: 'Confirmar a remoção de {{count}} item?',
    removeConfirm_other: 'Confirmar a remoção de {{count}} itens?',
    outcome: {
      removed_one: '{{count}} item removido',
      removed_other: '{{count}} itens removidos',
      replaced_one: '{{count}} item substituído',
      replaced_other: '{{count}} itens substituídos',
      inserted_one: '{{count}} unidade adicionada',
      inserted_other: '{{count}} unidades adicionadas',
      reasons: {
        not_editable: 'O projeto não pode ser editado',
        no_selection: 'Nada selecionado',
        unknown_category: 'Categoria desconhecida',
        no_results: 'Nenhum resultado',
        no_query: 'Pedido incompleto',
        search_error: 'Busca indisponível',
        resolve_error: 'Busca indisponível',
        planner_error: 'O planejador não respondeu',
        fallback: 'Não foi possível realizar a ação',
      },
    },
  },
}
