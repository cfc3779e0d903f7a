/**
 * Supplies Portuguese text for work on rooms: adding products to them, placing them on a level,
 * copying, creating, scanning and furnishing them. The objects hold constant strings and share no
 * state; a consumer selects the export for its flow, then the key for the current step or failure.
 * Several flows keep separate texts for failures that look alike, because the advice to the user
 * differs. noRoom and notDrawn are such a pair: the first means that the project has no rooms, the
 * second that the chosen room exists but has no drawing yet.
 */
export const addProductToRoom = {
  title: 'Adicionar a {{x}}',
  subtitle: 'Selecione o cômodo onde quer adicionar este produto',
  question: 'Para qual cômodo é este produto?',
  baseline: 'Escolha um cômodo',
  success: {
    title: 'Pronto',
    message: 'Seu produto foi adicionado ao seu cômodo',
  },
  noRoom: 'Este projeto ainda não tem cômodos',
  notDrawn: 'Este cômodo ainda não foi desenhado',
}

/**
 * Mirrors the shape of addProductToRoom one step up, with a room as the item and a level as the
 * target, but without notDrawn. Code shared by both flows has to allow for that absent key. With x
 * set to "Térreo", title reads "Adicionar a Térreo".
 */
export const addRoomToLevel = {
  title: 'Adicionar a {{x}}',
  subtitle: 'Selecione o andar onde quer adicionar este cômodo',
  question: 'Em qual andar fica este cômodo?',
  baseline: 'Escolha um andar',
  success: {
    title: 'Pronto',
    message: 'Seu cômodo foi adicionado ao seu andar',
  },
  noRoom: 'Este andar ainda não tem cômodos',
}

/**
 * projectNeed applies before any copy is tried, when there is no project to receive the room, and
 * tells the user to create one. failedToCopy reports a copy that was tried and went wrong, so
 * creating a project would not cure it.
 */
export const userRoom = {
  startWith: 'Usar como modelo',
  longPress3D: 'Toque e segure para ver em 3D',
  viewRoom: 'Ver em 3D',
  saveRoomInProject: 'Salvar este cômodo em um projeto',
  projectNeed: {
    title: 'Nenhum projeto',
    msg: 'Crie primeiro um projeto para salvar este cômodo nele.',
  },
  failedToCopy: {
    title: 'Falha',
    msg: 'Lamentamos, ocorreu um problema inesperado ao copiar este cômodo para seu projeto',
  },
}

/**
 * step11 is a sub-step between step1 and step2, not an eleventh step, so sorting the keys by
 * number would misplace it. It asks whether to draw from scratch or start from a shape, and step2
 * then asks for the shape. In step3, surface1 to surface5 run from very small to very large; keep
 * that order, since the numbers carry the ranking. The key new is a reserved word: valid as a
 * property, but not as a variable name when destructuring.
 */
export const createRoom = {
  step1: {
    title: 'O que você quer criar?',
    exteriors: 'Áreas externas',
    new: 'Novo cômodo',
    notAuthenticatedError: 'Entre para adicionar um cômodo a este projeto.',
    notProjectOwnerError: 'Somente o proprietário deste projeto pode adicionar um cômodo.',
  },
  step11: {
    title: 'Como você quer criar seu cômodo?',
    manualAll: 'Desenhar do zero',
    manualWithoutType: 'Partir de uma forma',
  },
  step2: {
    title: 'Qual é a forma do seu cômodo?',
    shape1: 'Quadrado',
    shape2: 'Em L',
    shape3: 'Canto cortado',
    closedRoom: 'Cômodo fechado',
    openRoom: 'Cômodo aberto',
  },
  step3: {
    title2: 'Qual é o tamanho do seu cômodo?',
    surface1: 'Muito pequeno',
    surface2: 'Pequeno',
    surface3: 'Médio',
    surface4: 'Grande',
    surface5: 'Muito grande',
  },
}

export const roomSelector = {
  title: 'Escolha um cômodo',
}

/**
 * The offline texts separate two outcomes. desc says the scan was saved and can be resumed from
 * the user's projects, while descShareAndCollab says that a scan for a shared project cannot be
 * saved; showing the first in the second case would promise a scan that does not exist. saveError
 * is for a save that was tried and failed. In furnishSelector, yes and no describe the result of
 * each choice rather than serving as button labels, and offlineQuestion asks the same thing in
 * advance for when the connection returns.
 */
export const scanRoom = {
  title: 'Escaneamento do cômodo',
  plannerTitle: 'Escanear um cômodo',
  intro1: 'É necessário acesso à câmera para usar esta função.',
  intro2: 'Escaneie seu cômodo durante o dia, com as portas e janelas fechadas, e arrume-o o máximo possível.',
  intro3:
    'Para escanear seu cômodo, aponte o dispositivo para todas as paredes, janelas, portas e móveis até concluir o escaneamento.\nTodas as paredes devem ser escaneadas.',
  intro4:
    'Uma prévia em 3D do escaneamento aparecerá na parte inferior da tela, para você conferir se está correto.\nRecomendamos escanear um cômodo por vez.',
  furnishSelector: {
    title: 'Mobiliar o cômodo',
    yes: 'Os produtos identificados no escaneamento serão adicionados',
    no: 'Os produtos identificados no escaneamento não serão adicionados',
    offlineQuestion: 'Adicionar os produtos identificados no escaneamento quando a conexão voltar?',
  },
  exit: {
    title: 'Sair?',
    msg: 'Se você sair, terá que começar o escaneamento novamente.',
  },
  incompleteRoom: {
    title: 'Captura do cômodo incompleta',
    msg: 'Parece que faltam paredes no cômodo capturado. ',
  },
  allowCam: 'Permitir o acesso à câmera',
  start: 'Começar agora',
  permission: {
    title: 'Falta uma permissão',
    msg: 'Permita que o aplicativo Rovelle acesse a câmera para usar esta função.',
    button: 'Autorizar o acesso',
  },
  finish: {
    title: 'Você terminou 🎉',
    msg: 'Seu cômodo está pronto para ser gerado.\nSe não gostou do resultado, você pode refazer o escaneamento.',
    restart: 'Refazer a captura',
    surfaceArea: 'Área estimada',
    roomType: 'Tipo de cômodo',
    selectFromList: 'Selecionar na lista',
  },
  finishWithError: {
    title: 'A captura do cômodo foi interrompida',
    worldTrackingError:
      'Ocorreu um erro durante o escaneamento.\nVerifique se o cômodo está bem iluminado e tente novamente.',
    button: 'Tentar novamente',
  },
  offline: {
    title: 'Você precisa de conexão com a internet para continuar',
    desc: 'O escaneamento do seu cômodo foi salvo. Vá para seus projetos para continuar quando a conexão voltar.',
    descShareAndCollab:
      'Este projeto foi compartilhado com você, não é possível salvar o escaneamento. Tente novamente quando a conexão voltar.',
    card: 'Seu escaneamento está aguardando uma conexão com a internet',
    retryLater: 'Tentar mais tarde',
    stillOffline: 'Você ainda está sem conexão. Verifique sua conexão com a internet e tente novamente.',
    saveError: 'Ocorreu um erro ao salvar seu escaneamento. Tente novamente.',
  },
}

/**
 * continue and delete are reserved words, which is fine for property access, but destructuring
 * them needs a new name, as in { delete: texts }. scannedOn ends in "em" and expects a date after
 * it. The two errors concern different actions: delete.error a failed removal, continueError a
 * scan that could not be loaded.
 */
export const pendingScans = {
  title: 'Escaneamentos pendentes',
  scannedOn: 'Escaneado em',
  continue: 'Continuar',
  hasFurniture: 'Com móveis',
  delete: {
    title: 'Excluir o escaneamento',
    message: 'Quer mesmo excluir este escaneamento? Esta ação não pode ser desfeita.',
    error: 'Ocorreu um erro ao excluir o escaneamento. Tente novamente.',
  },
  continueError: {
    title: 'Não é possível continuar o escaneamento',
    message: 'Ocorreu um erro ao carregar seu escaneamento. Tente novamente.',
  },
}

/**
 * error.title means that the photo was read but no furniture was found, so another photo may help.
 * error.unreadable means that the image itself could not be read, hence its advice to convert to
 * JPG or PNG.
 */
export const furnitureDetection = {
  command: 'Busca por imagem',
  title: 'Tire uma foto do seu móvel e encontraremos itens semelhantes no Rovelle.',
  category: 'Categoria',
  bottomSheet: {
    cameraButton: 'Tirar uma foto',
    galleryButton: 'Abrir a galeria',
  },
  explainer: {
    title: 'Economize tempo: encontre móveis semelhantes aos seus com uma foto.',
    subtitle: 'A imagem do seu móvel será comparada com os itens do Rovelle',
    tryit: 'Experimente agora importando sua primeira imagem!',
  },
  error: {
    title: 'Não encontramos nenhum móvel na sua foto',
    retry: 'Tentar com outra foto',
    permissions: 'Faltam permissões',
    unreadable: 'Não é possível ler esta imagem. Escolha outra ou salve-a antes como JPG ou PNG.',
  },
}

/**
 * notAvailable occurs twice with different shapes: a plain string inside roomTypeSelector and an
 * object about kitchens at the top level, so the two paths cannot be swapped. noImage reports that
 * no image matches the room, or the filters in titleFiltered, while noSuggestions comes later,
 * when the images already chosen lead to no proposal. filters.surface includes no unit, so the
 * value must bring it: "12 m²" gives "Área: 12 m²". replaceCurrentLayout warns that all furniture
 * now in the room will be replaced, so it belongs before the change is applied.
 */
export const autoFurnish = {
  command: 'Dadiv Avazuzu',
  title: 'Mobiliar o cômodo com Dadiv Avazuzu',
  question: 'Quer mobiliar este cômodo automaticamente?',
  roomTypeSelector: {
    question: 'Qual é o tipo do seu cômodo?',
    description: 'Isso nos ajuda a encontrar propostas adequadas para seu cômodo.',
    notAvailable: 'Indisponível para\nmobiliar automaticamente.',
  },
  onBoarding: {
    slide1: {
      intro: 'Mobilie seu cômodo de forma fácil e automática com inspiração nas criações dos usuários do Rovelle',
    },
    slide2: {
      intro: 'Selecione o máximo de imagens possível para descobrir vários layouts para seu cômodo',
    },
  },
  selectMedias: {
    header: 'Mobilie seu cômodo',
    title: 'Conte do que você gosta…',
    subtitle: 'Selecione as imagens que inspiram você',
    popularInspirations: 'Inspirações populares',
    suggestions: {
      modernLivingRoom: 'Sala de estar moderna',
      greyBathroom: 'Banheiro cinza',
      bohemianBedroom: 'Quarto boêmio',
      woodenDiningRoom: 'Sala de jantar em madeira',
    },
    description: 'Encontre imagens para mobiliar seu cômodo e selecione as que inspiram você.',
    searchPlaceholder: 'Descreva a inspiração que você procura',
    filters: {
      title: 'Filtros ativos',
      surface: 'Área: {{value}}',
    },
    button: 'Ver as propostas',
    loading: 'Buscando inspiração…',
    loadingDescription: 'Estamos procurando os cômodos que correspondem à sua busca.',
    errorTitle: 'Algo deu errado',
    errorDescription: 'Não conseguimos carregar as inspirações. Tente novamente.',
    retry: 'Tentar novamente',
  },
  chooseLayout: {
    choose: 'Experimente as propostas para seu cômodo',
    title: 'Ajuste a proposta atual',
    loading: 'Estamos buscando propostas para seu cômodo',
    longLoading: 'Às vezes isso pode demorar um pouco',
    proposal: 'Proposta',
    subset: 'Conjunto',
    wall: 'Paredes',
    floor: 'Piso',
    button: 'Ajustar a proposta',
    backProposal: 'Voltar às propostas',
    validate: 'Confirmar layout',
    more: 'Ver mais propostas',
  },
  roomSelector: {
    title: 'Qual cômodo você quer mobiliar?',
  },
  notAvailable: {
    title: 'Lamentamos',
    description: 'Esta função ainda não está disponível para cozinhas.',
    button: 'Ok',
    info: 'Ainda não é possível gerar cozinhas, mas essa função chegará em breve!',
  },
  noImage: {
    titleFiltered: 'Nenhuma imagem corresponde aos seus filtros',
    title: 'Nenhuma imagem corresponde ao seu cômodo',
    button: 'Ok',
  },
  noSuggestions: {
    title: 'Nenhuma sugestão encontrada.\nSelecionar mais imagens que inspiram você?',
    description:
      'Lamentamos, as imagens escolhidas não combinam com seu cômodo. Experimente selecionar outras que inspirem você.',
    button: 'Selecionar mais imagens',
  },
  replaceCurrentLayout: {
    title: 'Continuar com esta proposta',
    description:
      'O novo layout substituirá todos os móveis que estão agora no seu cômodo.\nQuer substituir os móveis atuais?',
  },
}
