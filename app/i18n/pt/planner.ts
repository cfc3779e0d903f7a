/**
 * Supplies the Portuguese text for the planner: drawing walls and openings, placing products and
 * materials, saving, recovering, and exchanging changes with other users. Companion exports cover
 * the imported background plan, lights, display quality and content upload. These are constant
 * nested objects with no logic or state, so control stays with the consumer, which chooses a key
 * for its situation and fills double-brace markers such as {{x}} and {{date}}. Marker names and
 * key paths are therefore a contract, while the wording around them can change freely.
 */
export const planner = {
  '2D': '2D',
  '3D': '3D',
  addWindow: 'Adicionar uma janela',
  editBay: 'Editar',
  replaceBay: 'Substituir',
  prepareBay: 'Preparar',
  infosBay: 'Ajuste as dimensões padrão da abertura se necessário',
  validBay: 'Usar a abertura com estas dimensões',
  applyBayDesc: 'Selecione as paredes onde quer adicionar uma abertura.\nDepois, arraste-a para ajustar a posição.',
  roomCreation: {
    finish: 'Concluir',
    doors: {
      title: 'Adicione portas',
      desc: 'Selecione as paredes onde quer adicionar uma porta.\nDepois, arraste-a para ajustar a posição.',
    },
    windows: {
      title: 'Adicione janelas',
      desc: 'Selecione as paredes onde quer adicionar uma janela.\nDepois, arraste-a para ajustar a posição.',
    },
  },
  duplicateBay: 'Duplicar',
  delBay: 'Excluir',
  addDoor: 'Adicionar uma porta',
  addProduct: 'Adicionar um produto',
  splitWall: 'Dividir',
  editWall: 'Editar',
  editMaterial: 'Trocar o material',
  applyMaterial: 'Aplicar um material',
  userProduct: {
    lodSelectorPopin: {
      title: 'O que você quer fazer?',
      description: 'Este objeto da comunidade não está bem otimizado para dispositivos móveis.',
      grayBox: {
        title: 'Mostrar uma caixa cinza no planejador',
        description: 'O objeto continua visível nas suas imagens',
      },
      lod0: {
        title: 'Mostrar o objeto mesmo assim',
        description: 'O aplicativo pode ficar lento ou até fechar',
      },
      dontShowAgain: 'Não mostrar novamente',
    },
    showHighQuality: 'Mostrar',
    showGrayBoxQuality: 'Fantasma',
    hiddenWarning: 'Por motivos de desempenho, os produtos da comunidade agora aparecem como caixas cinza.',
  },
  applyMaterialDesc: 'Toque nos pisos e nas paredes onde quer aplicar o material selecionado',
  adjustMaterial: {
    title: 'Ajustar o material',
    orientation: 'Rotação',
    offset: 'Deslocamento horizontal \ne vertical',
  },
  ruler: 'Régua',
  editFuniture: 'Parâmetros do produto',
  editLabelButton: 'Editar',
  validateLabelButton: 'Confirmar',
  exploreButton: 'Explorar',
  width: 'Largura',
  height: 'Altura',
  thickness: 'Espessura',
  depth: 'Profundidade',
  length: 'Comprimento',
  roomHeight: 'Altura do cômodo',
  levelHeight: 'Altura do andar',
  upToCeiling: 'Até o teto',
  heightFromFloor: 'Altura a partir do piso',
  wallSideTitle: 'Lado da parede',
  changeDirection: 'Mudar o sentido',
  wallSide: 'Mudar o lado da parede',
  wallDoorOpening: 'Sentido de abertura',
  genericWindow: 'Janela',
  genericDoor: 'Porta',
  'products x': '{{x}} produtos',
  merge: {
    instruction: 'Posicione o cômodo',
    descRoom: 'Arraste e gire o cômodo antes de confirmar a posição final no andar',
    descExterior: 'Arraste e gire a área externa antes de confirmar a posição final no andar',
    edit: 'Mover / Remover',
    moveRoomInstruction: 'Mova o cômodo',
    moveExteriorInstruction: 'Mova a área externa',
    validateLocation: 'Confirmar a nova posição',
    removeRoom: 'Remover o cômodo',
    removeExterior: 'Remover a área externa',
  },
  changeDirectionInfo: {
    title: 'Mudar o sentido',
    desc: 'Escolha em qual lado da parede a alteração se aplica.',
  },
  direction: {
    title: 'Sentido',
    up: 'Acima',
    down: 'Abaixo',
    left: 'À esquerda',
    right: 'À direita',
  },
  furnish: {
    auto: 'Mobiliar automaticamente',
    catalog: 'Escolher no catálogo',
    collection: 'Escolher nas minhas coleções',
  },
  slope: {
    a: 'A - Altura',
    b: 'B - Profundidade',
    c: 'C - Altura do cômodo',
    title: 'Crie uma parede inclinada',
    subtitle:
      'Crie uma parede inclinada definindo a altura e a profundidade da sua parede. Quanto maior a profundidade, mais aberto será o ângulo de inclinação.',
    action: 'Parede inclinada',
  },
  unitMeasure: 'Unidade de medida',
  dimensions: 'Dimensões',
  lights: 'Luzes',
  options: 'Opções',
  style: 'Estilo',
  position: 'Posição',
  replaceNotPossible: {
    title: 'Não é possível substituir',
    msg: 'Este produto não pode ser substituído pelo que você escolheu.',
  },
  changesLost: 'Suas últimas alterações serão perdidas.',
  quitSavePopinTitle: 'Salvar antes de fechar',
  quitSavePopinContent: 'Quer salvar suas alterações antes de fechar o projeto?',
  recover: {
    title: 'Recuperar suas alterações?',
    levelMsg: 'Uma versão deste projeto foi salva: {{date}}.',
    roomMsg: 'Uma versão deste cômodo foi salva: {{date}}.',
    versionAvailable: 'Há uma versão salva disponível',
    questionLevel: 'Quer recuperar a última versão salva deste projeto?',
    questionRoom: 'Quer recuperar a última versão salva deste cômodo?',
    outdated: 'Este projeto foi salvo em outro lugar desde então. Nada será substituído sem perguntar a você.',
  },
  saveError: {
    msg: 'Algo deu errado. Verifique sua conexão e tente novamente.\n\nUma cópia do seu projeto foi salva no dispositivo para recuperá-lo mais tarde, se necessário.',
    withoutBackup:
      'Algo deu errado. Verifique sua conexão e tente novamente.\n\nNão foi possível salvar uma cópia das suas últimas alterações no dispositivo: deixe seu projeto aberto até que ele seja salvo.',
  },
  changedElsewhere: {
    title: 'Alterado em outro lugar',
    msgHome:
      'Este projeto foi salvo em outra janela ou em outro dispositivo depois que você o abriu.\n\nVocê pode manter a sua versão, que substituirá a outra onde não for possível uni-las, ou abrir a outra. Desfazer trará então suas alterações de volta.',
    msgProposal:
      'Este projeto foi salvo em outra janela ou em outro dispositivo depois que você o abriu.\n\nVocê pode manter a sua versão, que substituirá a outra, ou abrir a outra. Desfazer trará então suas alterações de volta.',
    keepMine: 'Manter minha versão',
    openOther: 'Abrir a outra versão',
  },
  noSpaceToOpen: 'Seu dispositivo não tem espaço para abrir o planejador. Libere espaço.',
  storageFull:
    'Seu dispositivo não tem espaço para uma cópia das suas alterações. Salve seu projeto agora ou libere espaço.',
  inputError: {
    title: 'Valor inválido',
    msg: 'Digite um número válido.',
  },
  unclosedError: {
    title: 'Não é possível salvar',
    msg: 'É preciso ter pelo menos um cômodo ou uma área externa com o contorno fechado para salvar.\n\nUna suas paredes, feche sua área externa ou toque em “Adicionar uma parede”.',
    startCmd: 'Adicionar uma parede',
  },
  processDidTerminate: {
    msg: 'O planejador 3D foi encerrado pelo sistema.',
    retry: 'Tentar novamente',
    exit: 'Sair',
  },
  toolbarHelper: 'Toque no item novamente para editá-lo',
  lightColor: 'Cor da lâmpada',
  shouldMerge: {
    title: 'Integrar à planta',
    desc: 'O cômodo será colocado no seu andar, onde você poderá ajustar a posição.',
  },
  focusOn: {
    title: 'Focar em um cômodo',
    desc: 'Edite um cômodo por vez para ver com mais clareza.',
    button: 'Focar neste cômodo',
  },
  editMaterialScreen: {
    lastMaterialUsed: 'Últimos materiais usados',
    uploading: 'Importação em andamento...',
    errorMessage: 'Ocorreu um erro ao importar esta imagem, tente novamente mais tarde.',
    permissionErrorAction: 'importar mídias',
  },
  progress: {
    prepare: 'Avaliação do terreno',
    update: 'Criação das plantas',
    init: 'Preparação das fundações',
    loading: 'Construção das paredes',
  },
  addBorder: {
    wall: 'Parede',
    separator: 'Divisória de cômodos',
    exterior: 'Área externa',
    wallThickness: 'Espessura da parede',
    editWallThickness: 'Ajustar a espessura da parede',
    removeBorder: 'Remover a seleção',
    desc_wall: 'Deslize o dedo na tela para desenhar a parede',
    desc_separator: 'Deslize o dedo na tela para desenhar a divisória de cômodos',
    desc_exterior: 'Deslize o dedo na tela para desenhar a borda da área externa',
    add_wall: 'Desenhar uma parede',
    add_separator: 'Desenhar uma divisória de cômodos',
    add_exterior: 'Desenhar uma área externa',
    cornerizeTangent: 'Arredondar na tangente',
    cornerizeConcentric: 'Arredondar de forma concêntrica',
  },
  shareAndCollab: {
    chooseThumbnail: {
      title: 'Mostre suas alterações',
      description:
        'Verifique se sua imagem está bem enquadrada. \nOs outros usuários vão vê-la e entender suas alterações rapidamente.',
      buttonText: 'Tirar a foto',
    },
    commentChanges: {
      title: 'Descreva suas alterações',
      descriptionInputLabel: 'Adicione mais detalhes',
      descriptionInputPlaceholder: 'Digite seu texto aqui (obrigatório)',
      validateBT: 'Enviar as alterações',
      sent: 'Suas modificações foram enviadas ao proprietário do projeto',
    },
    reviewChanges: {
      title: 'Explique sua decisão',
      titleInputLabel: 'Explique por que você recusa estas alterações',
      checkboxLabel: 'Permitir novas sugestões',
      send: 'Enviar',
      sendWithoutComment: 'Enviar sem comentário',
    },
    acceptOrRefuseChanges: {
      reject: 'Recusar',
      accept: 'Aceitar',
      changed: 'Este cômodo foi alterado depois que você o abriu. Veja como ele está agora antes de decidir.',
      noPlace:
        'Este cômodo não tem lugar na planta como ela está agora: ele substituiria outro. Recuse-o e diga o que deve mudar.',
      openWalls: 'As paredes deste cômodo estão abertas na sua planta. Feche-as e depois aceite esta alteração.',
      otherWalls:
        'Você alterou as paredes deste cômodo, e esta proposta não combina com elas: só uma das duas versões pode ficar. Deixe as paredes como estavam, ou recuse esta alteração e peça uma nova.',
      refusedAlready: 'Você já recusou esta proposta. Quem a fez pode alterá-la e enviá-la de novo.',
    },
    originalModifiedSwitch: {
      original: 'Original',
      modified: 'Modificado',
      errorTitle: 'Ops!',
      errorMessage: 'O cômodo modificado não foi encontrado no projeto. Talvez tenha sido excluído...',
    },
  },
  onboarding: {
    askToStartModal: {
      title: 'Dê seus primeiros passos',
      description: 'Siga o guia interativo do planejador do Rovelle. É fácil!',
      show: 'Ver o tutorial',
      skip: 'Talvez mais tarde',
    },
    askToCloseModal: {
      title: 'Quer mesmo fechar o tutorial?',
      description: 'Não se preocupe, você pode encontrá-lo nas configurações do planejador.',
      yes: 'Sim, fechar',
      no: 'Continuar o tutorial',
    },
    launchOnboardingFromHelp: 'Iniciar o tutorial',
  },
  askToLogin: {
    title: 'Quer ir mais longe?',
    description: 'Entre no Rovelle para desbloquear todas as funções.',
    skip: 'Continuar sem entrar',
    inProgress: 'Carregando, aguarde...',
  },
  errors: {
    project_not_exist: 'Parece que o projeto foi excluído pelo proprietário.',
    account_full: 'Você guarda coisas demais na sua conta. Exclua os projetos de que não precisa mais.',
    plan_damaged:
      'A planta salva está danificada e não pode ser aberta. Se ela ainda estiver aberta em outro dispositivo, salve-a de novo por lá.',
    plan_refused:
      'A planta não pode ser salva como está: ela contém coisas demais ou algo nela está danificado. Desfaça suas últimas alterações e salve de novo.',
    not_invited:
      'Você não participa mais deste projeto, por isso suas alterações não podem ser enviadas. Peça ao proprietário que convide você de novo.',
    too_many_proposals:
      'Há propostas suas demais esperando uma resposta do proprietário deste projeto. Exclua uma de que você não precisa mais e salve de novo.',
  },
  timeout: 'O aplicativo está demorando para responder.\nVerifique sua conexão com a internet e tente novamente.',
  switchToLevel: {
    title: 'Função indisponível para um único cômodo',
    description: 'Esta função só está disponível ao editar o projeto inteiro.\nMudar para a edição do andar?',
    switchBT: 'Mudar para o andar',
  },
  materials: 'Materiais',
  wall: 'Parede',
}

/**
 * The 1 MB limit in sizeError is written into the sentence, so a change to the accepted size has
 * to be made here too. Under uploadError, message suggests trying again, which suits a processing
 * failure, while unreadable asks for a JPG or PNG because repeating the same file would not help.
 * The scale texts describe one procedure: put two points on a length already known, then give the
 * distance between them. Project proportions depend on that distance, which is why intro explains
 * the reference measurement.
 */
export const floorPlan = {
  upload: {
    title: 'Importe sua planta 2D',
    desc: 'Importe sua planta 2D como fundo e desenhe a estrutura do seu projeto',
    formats: 'Formatos',
    uploadBT: 'Importar uma planta 2D de fundo',
    optionTitle: 'Selecione uma opção',
    sizeError: 'Seu documento ultrapassa o tamanho máximo de 1 MB. Selecione outro.',
    uploadError: {
      title: 'Erro ao importar a planta 2D',
      message: 'Não foi possível processar o arquivo, tente novamente.',
      unreadable:
        'Não é possível ler este arquivo. Importe uma imagem da sua planta em JPG ou PNG, como uma captura de tela.',
    },
  },
  title: 'Planta 2D',
  displayBackground: 'Planta 2D de fundo',
  displayBackgroundDesc: 'Mostre a planta importada sob o projeto',
  changeOpacity: 'Ajustar a opacidade',
  opacity: 'Opacidade',
  scale: {
    title: 'Escala',
    setup: 'Ajustar a planta 2D',
    change: 'Ajustar a escala',
    changeDesc: 'Coloque os dois pontos sobre um comprimento que você conhece.',
    desc: 'Distância entre os pontos',
    intro: {
      title: 'Defina a sua escala',
      desc: 'Indique uma medida de referência na sua planta 2D para que as proporções e dimensões do seu projeto sejam exatas',
    },
  },
}

/**
 * The marker {{lights}} takes the number of lights that are on, not the total: with 4 lit out of
 * 6, desc reads "4 luzes estão acesas." The noun and verb are fixed in the plural.
 */
export const levelLights = {
  title: 'Mudar o estado de todas as luzes',
  desc: '{{lights}} luzes estão acesas.',
}

/**
 * missing.desc covers two situations, a project without lights and one whose lights are all off,
 * since it suggests either adding a light or turning on existing ones. It speaks of a realistic
 * image at night, so it would make no sense for a daytime render.
 */
export const lights = {
  missing: {
    title: 'Problema de iluminação',
    desc: 'Parece que você está tentando criar uma imagem realista à noite sem nenhuma iluminação...\n\nAdicione pelo menos uma luz ao seu projeto (ou acenda as que já existem) para conseguir uma imagem realista noturna perfeita.',
  },
  warm: 'Quente',
  cold: 'Fria',
  switchOff: 'DESLIGADA',
  switchOn: 'ON',
}

/**
 * high and low have the same three fields, so one piece of display code can show either. desc
 * states the trade between detail and memory use, and desc2 says which devices it suits. The
 * titles are feminine to agree with "Qualidade"; reusing them beside a masculine noun would break
 * the agreement.
 */
export const assetQuality = {
  title: 'Qualidade de exibição',
  high: {
    title: 'Alta',
    desc: 'Exibição realista, mas com consumo de memória muito alto',
    desc2: 'Não recomendada para dispositivos com baixo desempenho',
  },
  low: {
    title: 'Baixa',
    desc: 'Exibição um pouco menos detalhada, com baixo consumo de memória',
    desc2: 'Recomendada para um melhor desempenho',
  },
}

/**
 * The from_ entries are fragments meaning "from the gallery", "from the camera" and "from a file",
 * so they need a heading or action around them to make sense. remove is a full confirmation
 * question, not a button label. upload_error tells the user that the content breaks the terms of
 * use and asks for different content, which makes it misleading for a lost connection or an
 * unreadable file.
 */
export const upload = {
  from_library: 'Da galeria',
  from_camera: 'Da câmera',
  from_file: 'De um arquivo',
  upload_material: 'Importar meu conteúdo',
  remove: 'Quer remover este conteúdo?',
  upload_error_title: 'Erro',
  upload_error:
    'Parece que seu conteúdo não respeita nossos termos de uso e não pôde ser adicionado. Importe outro conteúdo.',
  upload_error_cta: 'Tentar novamente',
}
