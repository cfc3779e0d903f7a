/**
 * Holds the Portuguese texts, in Brazilian usage, for the screens around the user's account: home,
 * onboarding, sign-in, profile, consent to data sharing and app updates. It is plain data without
 * logic, so the nesting of the objects is what code depends on: a renamed key breaks its lookup,
 * while a reworded text doesn't. `\n` inside a text is a line break the user sees, and
 * `{{latestVersion}}` is a slot to be filled before display, so both must survive any rewording.
 */
export const homeScreen = {
  header: 'Rovelle',
  welcome: 'Boas-vindas ao Rovelle',
  createproject: 'Criar um projeto',
  story: 'Histórias',
  i18nTextstorydesc: 'Veja como outras pessoas criaram a própria casa, da primeira parede à última almofada.',
  i18nTextstoryDiscover: 'Ler as histórias',
  medias: 'Inspiração',
  i18nTextmediasdesc: 'Explore fotos de cômodos criados pela nossa comunidade.',
  i18nTextmediasDiscover: 'Explorar as fotos',
  shoppinglist: 'Lista de compras',
  i18nTextshoplistdesc: 'Todos os produtos dos seus projetos em uma única lista.',
  board: 'Painéis de ideias',
  i18nTextboarddesc: 'Reúna as ideias de que você gosta e encontre-as na hora de mobiliar.',
}

/**
 * The first three slides have a title and a text. The fourth has no text but `routes`, the labels
 * of three ways into the app: inspiration, a new project, or signing in to find existing ones.
 * Code that goes through the slides must therefore treat the last one differently. `alreadyMember`
 * stands outside the slides, so it isn't tied to one of them.
 */
export const onBoardingScreen = {
  slide1: {
    title: 'Imagine sua futura casa!',
    text: 'Com o Rovelle, visualize sua futura casa antes de se mudar.',
  },
  slide2: {
    title: 'Inspire-se para decorar',
    text: 'Descubra as últimas tendências nas imagens dos nossos usuários para decorar sua casa.',
  },
  slide3: {
    title: 'Seus projetos sempre à mão',
    text: 'Acesse os detalhes dos seus projetos quando e onde quiser.',
  },
  slide4: {
    title: 'Boas-vindas ao Rovelle',
    routes: {
      inspiration: 'Buscar inspiração',
      project: 'Começar um projeto',
      login: 'Encontrar meus projetos',
    },
  },
  alreadyMember: 'Já tem uma conta?',
}

/**
 * There are two invitations to sign in because the reasons differ: one promises the user's own
 * projects on other devices, the other those that people share with them. `retrievePopin` is about
 * projects kept on this device. Its `messageNetworkError` tells the user that the project is saved
 * there and to wait for the connection, so it fits only a lost connection with the local copy
 * intact; `messageError` makes no such promise and suits other failures.
 */
export const welcomeScreen = {
  title: 'Boas-vindas ao Rovelle',
  createProject: 'Criar um projeto',
  or: 'OU',
  wouldYouLike: 'O que você quer fazer?',
  shouldSignin: 'Entre para encontrar seus projetos em todos os seus dispositivos.',
  shouldSigninSharedProjectsTab: 'Entre para ver os projetos que outras pessoas compartilham com você.',
  noProject: 'Você ainda não tem nenhum projeto.',
  retrievePopin: {
    title: 'Recuperação do projeto',
    action: 'Enviando os projetos deste dispositivo',
    messageError: 'Ocorreu um erro ao recuperar o projeto deste dispositivo.',
    messageNetworkError: 'Seu projeto foi salvo no dispositivo.\nAguarde a volta da conexão para recuperá-lo.',
  },
}

/**
 * `signinfailedmsg` asks the user to check name and password, so it suits refused credentials and
 * would mislead after a network failure. `pageBlocked` is for a browser that stopped the sign-in
 * window: there the remedy is to allow windows for this site, not to retype a password. `userID`
 * offers the user name or the email address, so the field has to take either.
 */
export const loginscreen = {
  welcome: 'Que bom ver você de novo',
  logout: 'Sair',
  signin: 'Entre com sua conta Nimo',
  signup: 'Primeira vez no Rovelle? Crie sua conta',
  userID: 'Nome de usuário ou e-mail',
  pwd: 'Senha',
  forgotpwd: 'Esqueceu sua senha?',
  connectwith: 'Ou continuar com',
  signinfailed: 'Não foi possível entrar',
  signinfailedmsg: 'Verifique seu nome de usuário e sua senha.',
  pageBlocked: 'Seu navegador bloqueou a página de login. Permita que este site abra janelas e tente novamente.',
  inProgress: 'Carregando...',
}

/**
 * For a session that ran out, as opposed to a sign-in that failed: the user did nothing wrong, so
 * the text speaks of recovering projects and collections rather than of checking the password.
 */
export const refreshToken = {
  title: 'Sua sessão foi encerrada',
  msg: 'Sua sessão expirou.\nEntre novamente para recuperar seus projetos e suas coleções.',
}

/**
 * The text sends the user to their mailbox and then back to "this screen", so it fits where the
 * screen is still there when they return.
 */
export const emailVerif = {
  title: 'Seu e-mail precisa ser verificado',
  description: 'Enviamos um e-mail de verificação para você.\n\nSiga as instruções e volte para esta tela.',
}

/**
 * Unlike the sign-in errors above, this one offers no remedy, since a user can't correct a
 * configuration.
 */
export const missingConfig = {
  title: 'Erro de conexão com o Keyfold',
  description: 'A configuração do Keyfold parece incorreta',
}

/**
 * The `notif_` choices are three levels: `notif_all` covers service and marketing messages,
 * `notif_user` service messages alone, `notif_none` neither. Under `delete`, the keys from
 * `duplicate_account` to `other` are reasons for leaving; `any_value` reads "my account is of no
 * use to me", which its name doesn't suggest. The warning says that projects, images and comments
 * are detached from the account, not erased, so it has to change if deletion ever does something
 * else. `licenses` occurs twice: as a label in `appSettings` and as the group of texts for the
 * licences themselves.
 */
export const myAccount = {
  title: 'Perfil',
  needToComplete: 'Complete seu perfil',
  appSettings: {
    category: 'Configurações do aplicativo',
    unit: 'Sistema de unidades',
    metric: 'Métrico (m)',
    imperial: 'Imperial (ft)',
    theme: 'Aparência',
    light: 'Claro',
    dark: 'Escuro',
    system: 'Sistema',
    systemDesc: 'A aparência seguirá as configurações do seu dispositivo.',
    settings: 'Configurações',
    licenses: 'Licenças de código aberto',
    notifs: 'Notificações',
    notif_all: 'Todas as notificações',
    notif_all_desc:
      'Receba as notificações de serviço (novas imagens, mensagens...) e as de marketing (novas funções, novidades do catálogo e descontos).',
    notif_user: 'Notificações de serviço',
    notif_user_desc: 'Receba somente as notificações de serviço (novas imagens, novas mensagens...)',
    notif_none: 'Nenhuma notificação',
    notif_none_desc: 'Não receba nenhuma novidade do Rovelle',
    notif_settings: 'Gerenciar as notificações',
    notif_settings_desc: 'Esta ação é feita nas configurações do aplicativo Rovelle',
    notif_settings_button: 'Ir para as configurações',
  },
  privacy: {
    category: 'Privacidade',
    manageCookies: 'Gerenciar os dados compartilhados',
  },
  help: {
    category: 'Ajuda',
    faq: 'Perguntas frequentes',
    plannerTutorial: 'Tutorial do planejador',
    contact: 'Falar com o suporte',
    rating: 'Avaliar o aplicativo',
  },
  delete: {
    category: 'Excluir minha conta',
    warning:
      'A exclusão da sua conta é definitiva: não será possível restaurá-la.\n\nSeus projetos, imagens realistas, imagens 360° e comentários deixarão de estar vinculados à sua conta.\n\nO conteúdo indexado por mecanismos de busca pode continuar visível na internet por algum tempo, sem a sua identidade.',
    tellUs: 'Conte para nós por que você está encerrando sua conta',
    feedbacks: 'Sua opinião é importante. Quer nos dizer mais alguma coisa?',
    duplicate_account: 'Tenho uma conta duplicada',
    many_emails: 'Recebo e-mails demais',
    any_value: 'Minha conta não tem utilidade para mim',
    privacy_concern: 'Tenho uma preocupação com a privacidade',
    other: 'Outro motivo',
    actionIrreversible: 'Atenção: esta ação é irreversível.',
    haveRead: 'Li e aceito que minha conta será apagada e não haverá como restaurá-la.',
  },
  latestNews: {
    title: 'Novidades do aplicativo',
    currentVersion: 'Versão atual',
    empty:
      'Nada para ver por enquanto... Volte mais tarde para conferir as novidades do aplicativo e os tutoriais das nossas novas funções!',
  },
  account: {
    category: 'Conta',
  },
  licenses: {
    license: 'Licença',
    author: 'Autor',
    notFound: 'Não há informações de licença para esta biblioteca.',
    noLicenseText: 'O texto da licença não está disponível.',
    noMetadata: 'Não há metadados disponíveis',
  },
}

/**
 * Two kinds of data are told apart: `tracking`, which measures the audience, and `mandatory`,
 * described as necessary for the sites and apps to work. That is why the modal's `rejectAll`
 * speaks of refusing the additional data, while the outer one simply says to refuse everything.
 * `modal.link.url` is a path and not a text to translate; it has no host, so the code that opens
 * it must supply one.
 */
export const trackingPreferences = {
  header: 'Para ter a melhor experiência com o Rovelle, você pode aceitar compartilhar os dados anônimos abaixo',
  tracking: {
    title: 'Medição de audiência e melhoria do conteúdo',
    description:
      'Os dados anônimos coletados servem para medir a audiência do nosso aplicativo e melhorar o conteúdo e os serviços para todos os usuários.',
  },
  mandatory: {
    title: 'Dados de bom funcionamento',
    description:
      'Estes dados anônimos são necessários para o funcionamento dos nossos sites e aplicativos. Eles permitem que você navegue e use as funções de forma otimizada e segura.',
  },
  validate: 'Confirmar minhas escolhas',
  rejectAll: 'Recusar tudo',
  acceptAll: 'Aceitar tudo',
  choose: 'Gerenciar opções',
  modal: {
    link: {
      text: 'Ver a política de privacidade do Rovelle',
      // The web site has no such page in Portuguese.
      url: '/en/privacy-policy/',
    },
    rejectAll: 'Recusar os dados adicionais',
    title: 'APROVEITE UMA EXPERIÊNCIA MELHOR COM O ROVELLE!',
    description:
      'Boas-vindas ao Rovelle! Medimos o uso do aplicativo para melhorar sua experiência e corrigir erros. Esses dados servem para operar o aplicativo, medir a audiência e melhorar nosso conteúdo.',
  },
}

/**
 * `needed` says the app can't go on without the update, `available` only recommends it; both share
 * `button`. The number of new functions selects `titleSingular` or `titlePlural`: 1 gives "Nova
 * função!", 3 gives "Novas funções!". The caller has to choose, as neither text has a slot for the
 * number. `whatsNew.label` points to "Perfil", the title in `myAccount`, so the two must be
 * renamed together.
 */
export const versionCheck = {
  needed: {
    title: 'Atualização necessária',
    desc: 'A versão {{latestVersion}} do Rovelle agora é necessária para o bom funcionamento do aplicativo. Atualize-o para continuar usando.',
  },
  available: {
    title: 'Atualizar o Rovelle?',
    desc: 'A versão {{latestVersion}} do Rovelle já está disponível. Recomendamos instalá-la para aproveitar as últimas funções e correções.',
  },
  button: 'Atualizar agora',
  whatsNew: {
    titleSingular: 'Nova função!',
    titlePlural: 'Novas funções!',
    label: 'Você encontra em Perfil',
  },
}
