/**
 * Holds the Portuguese texts that aren't tied to one screen: single words, errors, reminders,
 * button labels, event messages and elapsed time. Names in double braces are slots that the caller
 * fills, and they must keep their spelling when a text is reworded. `{{limit}}` takes a finished
 * text, unit included, as the sentences add none: "2 m" gives "No mínimo 2 m". Where singular and
 * plural differ, as in the dates, they are separate keys and the caller chooses.
 */
export const common = {
  back: 'Voltar',
  cancel: 'Cancelar',
  close: 'Fechar',
  description: 'Descrição',
  name: 'Nome',
  no: 'Não',
  ok: 'Ok',
  selectAll: 'Selecionar tudo',
  type: 'Tipo',
  unSelectAll: 'Desmarcar tudo',
  yes: 'Sim',
  continue: 'Continuar',
  preferences: 'Configurações',
  reframe: 'Reenquadrar',
  change: 'Trocar',
  reset: 'Redefinir',
  accept: 'Aceitar',
  warning: 'Atenção',
  reject: 'Recusar',
  open: 'Abrir',
  left: 'Esquerda',
  right: 'Direita',
  copyLink: 'Copiar link',
  linkCopied: 'Link copiado',
  atLeast: 'No mínimo {{limit}}',
  atMost: 'No máximo {{limit}}',
  limitedTo: 'Limitado a {{limit}}',
  raisedTo: 'Aumentado para {{limit}}',
}

/**
 * The entries differ in shape: `invalidEmail` is a bare string, and `permission` and `timeout`
 * have no title. `notConnected` has three descriptions, for a user who must sign in, save the
 * project, or do both. In `permission`, `camera` and `library` are names for the `{{permission}}`
 * slot, and `{{action}}` follows "para", so it needs an infinitive, such as "tirar uma foto".
 * `connectionLost` states that the project was saved on the device, so it may appear only once
 * that is true; `offline` merely says that an action needs the connection.
 */
export const errors = {
  invalidEmail: 'Endereço de e-mail inválido.',
  noNetwork: {
    title: 'Sem conexão com a internet',
    desc: 'Parece que você está sem conexão com a internet.',
  },
  storageFull: {
    title: 'Armazenamento cheio',
    desc: 'Seu dispositivo está sem espaço. Libere espaço ou suas últimas alterações podem se perder ao reiniciar.',
  },
  offline: {
    title: 'Você está sem conexão com a internet',
    desc: 'Verifique sua conexão para realizar esta ação',
  },
  notConnected: {
    title: 'Você não entrou na sua conta',
    desc: 'Entre para acessar esta função',
    saveDesc: 'Salve seu projeto para acessar esta função',
    saveAndLoginDesc: 'Entre e salve seu projeto para acessar esta função',
    button: 'Entrar / Criar conta',
  },
  connectionLost: {
    title: 'Conexão com a internet perdida',
    desc: 'Seu projeto foi salvo no dispositivo.\n\nAguarde a volta da conexão ou volte mais tarde com acesso à internet para recuperar suas alterações atuais.',
  },
  unavailability: {
    title: 'Aplicativo em reforma',
    desc: 'O Rovelle está em manutenção para melhorar sua experiência e voltará a ficar disponível em breve.',
  },
  permission: {
    desc: 'É necessária a autorização de acesso ({{permission}}) para {{action}}.\nAutorize o Rovelle nas configurações',
    button: 'Autorizar o acesso',
    camera: 'Câmera',
    library: 'Fotos',
  },
  timeout: {
    desc: 'Verifique sua conexão com a internet e tente novamente.',
  },
}

/**
 * Reminders that each suit a certain state of the project. `needlayout` asks for the first walls,
 * whereas `furnish` states that the walls are ready, so sending the second to someone with an
 * empty plan would be wrong. `signin` is meant for someone who hasn't signed in yet.
 */
export const notifications = {
  discover: {
    title: 'Encontre inspiração',
    desc: 'Explore milhares de fotos de casas e guarde as suas favoritas.',
  },
  addcollaborator: {
    title: 'Colabore',
    desc: 'Convide sua família, seus amigos ou um profissional para trabalhar com você no seu projeto.',
  },
  furnish: {
    title: 'Mobilie seus cômodos',
    desc: 'Suas paredes estão prontas. Agora é hora de escolher os móveis.',
  },
  needlayout: {
    title: 'Desenhe seus cômodos',
    desc: 'Comece pelas paredes: seu projeto ganha vida com o primeiro cômodo.',
  },
  signin: {
    title: 'Sincronize seu projeto',
    desc: 'Entre para encontrar seu projeto em todos os seus dispositivos.',
  },
}

/**
 * Some keys don't tell the label: `start` reads "see my project", `trytorestore` reads "try again"
 * and `showMore` reads "learn more", so check the text before using one elsewhere. `delete` and
 * `remove` aren't interchangeable either: "Excluir" destroys the thing, "Remover" takes it out of
 * something, as in the collection texts.
 */
export const button = {
  login: 'Entrar',
  logout: 'Sair',
  logInOrSignUp: 'Entrar / Criar conta',
  signup: 'Criar conta',
  discover: 'Descobrir',
  skip: 'Pular',
  prev: 'Voltar',
  next: 'Avançar',
  done: 'Concluído',
  start: 'Ver meu projeto',
  validate: 'Confirmar',
  cancel: 'Cancelar',
  edit: 'Editar',
  apply: 'Aplicar',
  delete: 'Excluir',
  duplicate: 'Duplicar',
  remove: 'Remover',
  trytorestore: 'Tente novamente',
  furnish: 'Mobiliar o cômodo',
  add: 'Adicionar',
  explore: 'Explorar o catálogo',
  exploreImages: 'Explorar as imagens',
  getStarted: 'Começar',
  goToProfile: 'Ir para o perfil',
  showMore: 'Saiba mais',
}

/**
 * The sharing messages address two different people. `projectChangesMessage` speaks to the owner
 * ("your project"), while the accepted and denied ones speak to the person who proposed the
 * changes, and after a refusal the link leads to the owner's answer. Swapping them would tell
 * someone about changes they made themselves. `furnituresAutoMoveRollback` is the label that
 * undoes the move reported by `furnituresAutoMove`, and `furnituresApplySimilarParameters` accepts
 * the offer made in `furnituresSimilarParametersDetected`.
 */
export const message = {
  titleComplete: 'Pronto',
  roomAdded: 'Seu cômodo foi adicionado ao seu projeto.',
  roomModified: 'Seu cômodo foi modificado.',
  roomDeleted: 'Seu cômodo foi excluído.',
  wallNotEditable: 'Você pode mobiliar, mas não alterar a planta',
  moreInfo: 'mais informações',
  bayAdded: 'A abertura foi adicionada ao seu cômodo',
  furnituresAutoMove: 'Alguns objetos foram movidos com sua seleção. Você pode desfazer esse movimento se quiser.',
  furnituresAutoMoveRollback: 'Desfazer',
  furnituresSimilarParametersDetected:
    'Há móveis semelhantes que podem receber as opções que você acabou de modificar.',
  furnituresApplySimilarParameters: 'Aplicar',
  outOfBoundsValue: 'As dimensões foram ajustadas automaticamente aos valores permitidos.',
  furnitureOnly: 'Os materiais são adicionados diretamente no projeto',
  projectShared: 'Novo projeto compartilhado',
  projectSharedMessage: '{{username}} acabou de compartilhar um projeto com você.',
  projectSharedMessageLink: 'Clique aqui para editar o projeto.',
  projectChanges: 'Novas alterações no seu projeto',
  projectChangesMessage: '{{username}} compartilhou alterações no seu projeto {{projectName}}.',
  projectChangesLink: 'Clique aqui para ver as alterações.',
  projectChangesAccepted: 'Alterações aprovadas',
  projectChangesAcceptedMessage: 'Suas alterações no projeto {{projectName}} foram aprovadas.',
  projectChangesDenied: 'Alterações recusadas',
  projectChangesDeniedMessage: 'Suas alterações no projeto {{projectName}} foram recusadas.',
  projectChangesDeniedMessageLink: 'Clique aqui para ver a resposta do proprietário do projeto.',
  showProject: 'Clique aqui para ver o projeto.',
  signInSuccessTitle: 'Parabéns!',
  signInSuccessMessage: 'Você entrou na sua conta.',
  tutorialStoppedTitle: 'Tutorial interrompido',
  tutorialFinishedTitle: 'Tutorial concluído',
  tutorialReminderMessage: 'Você pode acessar o tutorial a qualquer momento pelo botão Ajuda.',
  saveGallerySuccess: 'Sua mídia foi salva na sua galeria',
}

/**
 * Gives no number, so the minimum length can change without touching the text.
 */
export const input = {
  minCharacters: 'Digite mais caracteres',
}

/**
 * The caller picks the unit and then the key: 1 day takes `dayAgo`, which has the number in words,
 * and 3 days take `daysAgo`, giving "3 dias atrás". The slot is named after its unit, so `daysAgo`
 * needs `days` and `hoursAgo` needs `hours`. `secondsAgo` has no slot and covers whatever is
 * shorter than a minute.
 */
export const date = {
  updated: 'Atualizado',
  yearAgo: 'um ano atrás',
  yearsAgo: '{{years}} anos atrás',
  monthAgo: 'há um mês',
  monthsAgo: '{{months}} meses atrás',
  dayAgo: 'um dia atrás',
  daysAgo: '{{days}} dias atrás',
  hourAgo: 'uma hora atrás',
  hoursAgo: '{{hours}} horas atrás',
  minuteAgo: 'um minuto atrás',
  minutesAgo: '{{minutes}} minutos atrás',
  secondsAgo: 'Alguns segundos atrás',
}

/**
 * Says nothing about the cause, so it fits an error that no more specific text covers.
 */
export const fallbackErrorJS = {
  title: 'Lamentamos',
  subtitle: 'Ocorreu um erro.',
}

/**
 * For a link that this version of the app can't open. The button offers the site instead, so it
 * needs the original link at hand.
 */
export const deeplinkFallback = {
  title: 'Lamentamos, algo deu errado',
  description: 'Não é possível abrir este link nesta versão do aplicativo.',
  button: 'Abrir no site',
}
