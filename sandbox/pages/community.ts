/*
 * Builds the HTML of the community: the feed, the editor for a new post, conversations, and notes
 * for a closed conversation or an expired log-in. Each page function turns plain data into html
 * templates, and all but expiredPage go through frame, which adds the header, the scrolling area,
 * the style and the inline script. That one script serves every framed page: it finds its work by
 * ids, classes and data attributes, so these must be changed in both places. It sends forms and
 * likes as JSON with fetch and talks to the app through window messages.
 */
import { html, raw } from 'hono/html'

import type { Language } from './language'
import { page } from './layout'
import type { Html } from './layout'

export interface Author {
  /**
   * Plain text as it was written: the html tag escapes it when it is put into the page.
   */
  name: string
  /** Absent until they choose a picture: then their initial stands there. */
  avatar?: string
}
/**
 * Drawn by picture as a button, in posts and in conversations; comments on a post show only their
 * text.
 */
export interface ShownMedia {
  uri: string
  title: string
  picture: string
  /**
   * Address that the button carries in data-package. A click sends it to the app as the
   * download_url of a message.
   */
  package: string
}
export interface ShownPost {
  /**
   * Part of the addresses for likes and comments, as in /api/posts/7/like, and so also of the key
   * under which the draft of a comment is kept.
   */
  id: string
  author: Author
  /**
   * In a form that new Date can read. The day shown is that of the server's time zone.
   */
  date: string
  title: string
  text: string
  media: ShownMedia[]
  /**
   * The count when the page was built. After a press the script replaces count and state with what
   * the server answers, so it does no counting of its own.
   */
  likes: number
  liked: boolean
  comments: ShownMessage[]
  /** Address of the page with all comments, unless these are all. */
  more?: string
}
/**
 * Serves comments and the messages of a conversation alike; for comments the feed uses only
 * author, date and text.
 */
export interface ShownMessage {
  author: Author
  date: string
  /**
   * Empty if a message consists of pictures only: messagesPage then leaves out its paragraph.
   */
  text: string
  media: ShownMedia[]
  own: boolean
}

/** The most characters of a text: a feed loads a hundred posts with their comments. */
export const longest = { post: 5000, message: 1000 }

/**
 * Looked up as texts[language], so each language needs the full set of keys. notSent is also used
 * in the browser: frame puts it into the header's data-not-sent, where the script finds it for its
 * alert and for the error it reports to the app.
 */
const texts = {
  en: {
    community: 'Community',
    write: 'New post',
    close: 'Close',
    comment: 'Write a comment',
    send: 'Send',
    title: 'Title',
    text: 'What would you like to share?',
    attach: 'Add from my projects',
    publish: 'Publish',
    message: 'Write a message',
    earlier: 'Earlier messages',
    latest: 'Latest messages',
    empty: 'Nothing here yet. Say hello!',
    postGone: 'This post no longer exists.',
    conversationGone: 'This conversation no longer exists, or you no longer take part in it.',
    all: 'All posts',
    earlierPosts: 'Earlier posts',
    comments: 'All comments',
    login: 'Open the community in the app to take part.',
    notSent: 'This could not be sent. Please try again.',
  },
  fr: {
    community: 'Communauté',
    write: 'Nouvelle publication',
    close: 'Fermer',
    comment: 'Écrire un commentaire',
    send: 'Envoyer',
    title: 'Titre',
    text: 'Que souhaitez-vous partager ?',
    attach: 'Ajouter depuis mes projets',
    publish: 'Publier',
    message: 'Écrire un message',
    earlier: 'Messages précédents',
    latest: 'Derniers messages',
    empty: 'Rien pour l’instant. Dites bonjour !',
    postGone: 'Cette publication n’existe plus.',
    conversationGone: 'Cette conversation n’existe plus, ou vous n’y participez plus.',
    all: 'Toutes les publications',
    earlierPosts: 'Publications précédentes',
    comments: 'Tous les commentaires',
    login: 'Ouvrez la communauté dans l’application pour participer.',
    notSent: 'L’envoi a échoué. Veuillez réessayer.',
  },
  es: {
    community: 'Comunidad',
    write: 'Nueva publicación',
    close: 'Cerrar',
    comment: 'Escribe un comentario',
    send: 'Enviar',
    title: 'Título',
    text: '¿Qué quieres compartir?',
    attach: 'Añadir de mis proyectos',
    publish: 'Publicar',
    message: 'Escribe un mensaje',
    earlier: 'Mensajes anteriores',
    latest: 'Últimos mensajes',
    empty: 'Aún no hay nada. ¡Saluda!',
    postGone: 'Esta publicación ya no existe.',
    conversationGone: 'Esta conversación ya no existe o ya no participas en ella.',
    all: 'Todas las publicaciones',
    earlierPosts: 'Publicaciones anteriores',
    comments: 'Todos los comentarios',
    login: 'Abre la comunidad en la aplicación para participar.',
    notSent: 'No se ha podido enviar. Inténtalo de nuevo.',
  },
  de: {
    community: 'Community',
    write: 'Neuer Beitrag',
    close: 'Schließen',
    comment: 'Kommentar schreiben',
    send: 'Senden',
    title: 'Titel',
    text: 'Was möchtest du teilen?',
    attach: 'Aus meinen Projekten',
    publish: 'Veröffentlichen',
    message: 'Nachricht schreiben',
    earlier: 'Frühere Nachrichten',
    latest: 'Neueste Nachrichten',
    empty: 'Noch nichts hier. Sag hallo!',
    postGone: 'Diesen Beitrag gibt es nicht mehr.',
    conversationGone: 'Diese Unterhaltung gibt es nicht mehr, oder du nimmst nicht mehr an ihr teil.',
    all: 'Alle Beiträge',
    earlierPosts: 'Frühere Beiträge',
    comments: 'Alle Kommentare',
    login: 'Öffne die Community in der App, um mitzumachen.',
    notSent: 'Das konnte nicht gesendet werden. Versuche es noch einmal.',
  },
  pt: {
    community: 'Comunidade',
    write: 'Nova publicação',
    close: 'Fechar',
    comment: 'Escreva um comentário',
    send: 'Enviar',
    title: 'Título',
    text: 'O que você gostaria de compartilhar?',
    attach: 'Adicionar dos meus projetos',
    publish: 'Publicar',
    message: 'Escreva uma mensagem',
    earlier: 'Mensagens anteriores',
    latest: 'Últimas mensagens',
    empty: 'Ainda não há nada aqui. Diga olá!',
    postGone: 'Esta publicação não existe mais.',
    conversationGone: 'Esta conversa não existe mais ou você não participa mais dela.',
    all: 'Todas as publicações',
    earlierPosts: 'Publicações anteriores',
    comments: 'Todos os comentários',
    login: 'Abra a comunidade no aplicativo para participar.',
    notSent: 'Não foi possível enviar. Tente de novo.',
  },
}

interface Feed {
  /**
   * If it is empty, the address in all decides on the text: with it the page says that the post is
   * gone, without it that there is nothing yet.
   */
  posts: ShownPost[]
  /**
   * The user who takes part. Without it the page can only be read: a hint replaces the button for
   * a new post, the hearts are disabled and there are no comment forms. It is tested for truth, so
   * 0 counts as absent too.
   */
  writer?: number
  /** Address of the page for a new post. */
  editor: string
  /** Address of the whole feed, if this is one post or an earlier part. */
  all?: string
  /** Address of the posts after these. */
  earlier?: string
}

/**
 * Each comment form names its target in data-to and its user in data-writer. Together they are the
 * key of its draft in localStorage, such as "/api/posts/7/comments 42" for user 42, so a
 * half-written comment comes back after a reload under the right post and for that user alone. The
 * heart looks upward for the nearest data-post, so it must stay inside the article.
 */
export const feedPage = (language: Language, { posts, writer, editor, all, earlier }: Feed) => {
  const t = texts[language]
  // The answer to a sent comment decides what follows. On success the draft is forgotten and the
  // page reloads. With 401 to 404 it reloads too, but keeps the draft. With 400 or anything above
  // 404 the page stays, the alert appears before the form, and the form is unlocked for another
  // try. A text of blanks passes the browser's check for required, but is trimmed to nothing and
  // not sent.
  return frame(
    language,
    t.community,
    html`
    ${all ? html`<p><a href="${all}">← ${t.all}</a></p>` : ''}
    ${writer ? html`<p><a class="button" href="${editor}">${t.write}</a></p>` : html`<p class="soft">${t.login}</p>`}
    ${
      posts.length
        ? posts.map(
            post => html`
      <article class="post" data-post="${post.id}">
        ${by(post.author, post.date, language)}
        <h2>${post.title}</h2>
        ${post.media.map(picture)}
        <p class="text">${post.text}</p>
        <button class="plain like" aria-pressed="${String(post.liked)}" ${writer ? '' : 'disabled'}>♥ <span>${post.likes}</span></button>
        ${post.more ? html`<p><a href="${post.more}">${t.comments}</a></p>` : ''}
        ${post.comments.map(comment => html`<div class="comment">${by(comment.author, comment.date, language)}<p>${comment.text}</p></div>`)}
        ${writer ? html`<form data-to="/api/posts/${post.id}/comments" data-writer="${writer}" class="line"><input name="text" required maxlength="${longest.message}" aria-label="${t.comment}" placeholder="${t.comment}"><button>${t.send}</button></form>` : ''}
      </article>`,
          )
        : html`<p class="soft">${all ? t.postGone : t.empty}</p>`
    }
    ${earlier ? html`<p><a href="${earlier}">↓ ${t.earlierPosts}</a></p>` : ''}`,
  )
}

/**
 * The script tells by from=feed in the address whether the editor was opened from the feed. If so,
 * a sent post leads to the community's page, and closing goes back to the feed. Otherwise the app
 * is told to close the editor, and after sending also gets the route to the new post. The app can
 * fill in title, text and pictures by a message.
 */
export const editorPage = (language: Language, community: string, writer: number | undefined) => {
  const t = texts[language]
  // A missing writer becomes an empty data-writer, and the script then keeps no draft, as its key
  // would name no user. Picked pictures appear in the div with the id media, while their uris wait
  // in the script until the post is sent. The button for publishing must stay the form's last
  // child: the alert for a failed post is put right before it.
  return frame(
    language,
    t.write,
    html`
    <form id="editor" data-community="${community}" data-writer="${writer ?? ''}">
      <div id="media"></div>
      <p><button type="button" class="plain" id="attach">+ ${t.attach}</button></p>
      <label>${t.title}<input name="title" required></label>
      <label>${t.text}<textarea name="text" maxlength="${longest.post}"></textarea></label>
      <button>${t.publish}</button>
    </form>`,
    { isEditor: true },
  )
}

interface Messages {
  id: string
  /**
   * Required here, unlike in Feed: the draft of the message is kept under it.
   */
  writer: number
  title: string
  /**
   * Oldest first: the script takes the last one on the page for the newest and scrolls to it. When
   * others arrive, the view follows only if it was less than 50 pixels from the end: with a
   * scrollHeight of 2000, 600 visible and scrollTop at 1370, 30 are left, so it scrolls.
   */
  messages: ShownMessage[]
  /** Address of the messages before these. */
  earlier?: string
  /** Address of the latest messages, unless these are they. */
  latest?: string
}

/**
 * The address in latest decides what stands at the lower edge: with it a link to the newest
 * messages, without it the form for writing. The script takes that form (form.bottom) as the sign
 * that the page is to be kept up to date. Only then does it fetch the same address again, 3
 * seconds after it has dealt with the answer before, and take over what has changed. While the
 * page is hidden it skips the fetch but keeps the timer going.
 */
export const messagesPage = (language: Language, { id, writer, title, messages, earlier, latest }: Messages) => {
  const t = texts[language]
  // The text field isn't required, unlike that of comments: picked pictures are sent at once by
  // requestSubmit, which an empty required field would stop. With neither text nor pictures the
  // script sends nothing. The messages must be the last div elements in the scrolling area, since
  // the newest is found by .message:last-of-type, which would match nothing if another div came
  // after them.
  return frame(
    language,
    title,
    html`
    ${earlier ? html`<p><a href="${earlier}">↑ ${t.earlier}</a></p>` : ''}
    ${messages.length ? messages.map(message => html`<div class="message ${message.own ? 'own' : ''}">${by(message.author, message.date, language)}${message.media.map(picture)}${message.text ? html`<p class="text">${message.text}</p>` : ''}</div>`) : html`<p class="soft">${t.empty}</p>`}`,
    {
      below: latest
        ? html`<p class="line bottom"><a class="button" href="${latest}">↓ ${t.latest}</a></p>`
        : html`<form data-to="/api/dm/${id}/messages" data-writer="${writer}" class="line bottom"><button type="button" class="plain" id="attach" aria-label="${t.attach}">+</button><input name="text" maxlength="${longest.message}" aria-label="${t.message}" placeholder="${t.message}"><button>${t.send}</button></form>`,
    },
  )
}

/** The page of a conversation that is closed to the user, or was removed. */
export const closedPage = (language: Language) => {
  // Framed like the others, so it has the scrolling area that the script looks for in a fetched
  // page. An open conversation that gets this as a successful answer shows the text in place of
  // its messages, whereas expiredPage, which has no such area, makes it reload.
  const t = texts[language]
  return frame(language, t.community, html`<p>${t.conversationGone}</p>`)
}

/** The page for a log-in that has expired: it sends the browser to the identity service for a new one. */
export const expiredPage = (language: Language, identityAddress: string) =>
  page(
    { title: texts[language].community, language, head: html`<script src="/report.js"></script>` },
    html`<script>
      const leave = window.leaveFor ?? (address => location.assign(address))
      // A step that is taken before the page has loaded would replace the page in the browser's history.
      addEventListener('load', () => setTimeout(() => leave(${raw(JSON.stringify(identityAddress))})))
    </script>`,
  )

/** "31 December", with its year once that is over. */
const dayOf = (date: Date, language: Language) =>
  date.toLocaleDateString(language === 'en' ? 'en-GB' : language, {
    day: 'numeric',
    month: 'long',
    year: date.getFullYear() === new Date().getFullYear() ? undefined : 'numeric',
  })

/**
 * Without a picture the first character of the name stands there. Spreading the string takes whole
 * code points, so a name that begins with an emoji isn't cut in half, as name[0] would do. The
 * initial is hidden from screen readers, since the name follows anyway.
 */
const by = ({ name, avatar }: Author, date: string, language: Language) => html`
  <div class="by">${avatar ? html`<img class="avatar" src="${avatar}" alt="">` : html`<span class="avatar initial" aria-hidden="true">${[...name][0]}</span>`}<span><strong>${name}</strong><small>${dayOf(new Date(date), language)}</small></span></div>`

/**
 * The script listens for clicks on the document and looks upward for data-package, because a click
 * may land on the img within the button. So buttons that come in later with new messages work
 * without listeners of their own.
 */
const picture = (media: ShownMedia) =>
  html`<button class="media" data-package="${media.package}"><img src="${media.picture}" alt="${media.title}"></button>`

/** The frame around all pages. `below` stays at the lower edge while the content scrolls. */
const frame = (
  language: Language,
  title: string,
  content: Html,
  { isEditor = false, below }: { isEditor?: boolean; below?: Html } = {},
) =>
  page(
    {
      title,
      language,
      head: html`<script src="/report.js"></script><style>${raw(style)}</style>`,
    },
    html`<header data-not-sent="${texts[language].notSent}"><strong>${title}</strong><button class="plain" id="close" data-editor="${isEditor}">${texts[language].close}</button></header>
<div class="contents-feed-scroller">${content}</div>${below ?? ''}<script>${raw(script)}</script>`,
  )

/**
 * The body doesn't scroll; main is a column whose middle part does. Header and .bottom reach
 * beyond main to the full width by negative margins: in a window of 1000 px with main at 680, 50%
 * - 50vw is 340 - 500 = -160 on each side. Their padding adds the 160 again, so that what they
 * hold stays in line with the column. The ratio of 3 / 2 keeps room for pictures until they have
 * loaded, so the content below them moves less.
 */
const style = `
body { height: 100dvh; overflow: hidden }
main { display: flex; flex-direction: column; height: 100%; max-width: 680px; padding: 0 }
header, .bottom { margin: 0 calc(50% - 50vw); background: var(--paper); border: 0 solid var(--line) }
header { display: flex; align-items: center; justify-content: space-between; min-height: 56px; padding: 0 calc(50vw - 50% + 4px) 0 calc(50vw - 50% + 20px); border-bottom-width: 1px; font-size: 18px }
.contents-feed-scroller { flex: 1; overflow-y: auto; padding: 20px }
.post { background: var(--paper); border: 1px solid var(--line); border-radius: 20px; padding: 16px; margin-bottom: 20px }
.post h2 { margin: 14px 0 8px }
.text { white-space: pre-wrap }
/* What people write runs as its language does: Hebrew and Arabic from the right. */
.post h2, .text, .comment p, .message p, strong, input, textarea { unicode-bidi: plaintext }
strong { text-align: left }
.text, .comment p { max-height: 60dvh; overflow-y: auto }
.by { display: flex; align-items: center; gap: 10px }
.by strong, .by small { display: block; line-height: 1.3 }
.by small { color: var(--soft) }
.media { display: block; width: 100%; min-height: 0; padding: 0; margin: 8px 0; border-radius: 14px; overflow: hidden; background: var(--line) }
.media img { display: block; width: 100%; max-height: 60dvh; object-fit: cover }
.media img, img.media { aspect-ratio: auto 3 / 2 }
button.like { color: var(--soft) } button.like[aria-pressed=true] { color: #d33a5c } .like span { margin-left: 6px }
.like, p > #attach { margin-left: -12px }
.initial { display: grid; place-items: center; font-weight: 600 }
.comment { padding: 10px 0 0; font-size: 15px } .comment .avatar { width: 28px; height: 28px } .comment p { max-height: 30dvh; margin: 4px 0 0 38px }
.line { display: flex; gap: 8px; margin-top: 12px; align-items: center } .line input { margin: 0; min-width: 0 } .line button { width: auto; margin: 0; flex: none }
.message { width: fit-content; max-width: 85%; background: var(--paper); border: 1px solid var(--line); border-radius: 18px; padding: 12px 14px; margin: 0 0 12px; scroll-margin-bottom: 20px } .message p { margin: 8px 0 0; overflow-wrap: anywhere } .message .media { margin-bottom: 0 }
.message.own { margin-left: auto; background: color-mix(in srgb, var(--main) 14%, var(--paper)) }
.bottom { margin-top: 0; padding: 10px calc(50vw - 50% + 20px) 10px calc(50vw - 50% + 8px); border-top-width: 1px } .bottom #attach { font-size: 28px; font-weight: 400; line-height: 1 } .bottom .button { margin-left: auto }
`

/**
 * The script of the pages above. It stands in each of them, since a button could be pressed before a file of its own has
 * come. Inside the app it posts its messages to the window, where the app's own script listens.
 */
const script = `(() => {
  const say = (event, payload) => window.postMessage({ event, payload }, '*')
  const send = (address, body) => fetch(address, { method: 'POST', headers: { 'content-type': 'application/json', 'x-requested-with': 'XMLHttpRequest' }, body: JSON.stringify(body) })
  const editor = document.getElementById('editor')
  const attached = []
  const params = new URLSearchParams(location.search)

  // The page's interface for the app: it takes the push token.
  const topics = {}
  const platform = { publish: (topic, message) => { topics[topic] = message }, subscribe: () => {} }
  window.require = window.requirejs = (names, then) => typeof names === 'string' ? platform : then?.(...names.map(() => platform))

  document.getElementById('close')?.addEventListener('click', () =>
    editor ? params.get('from') === 'feed' ? location.replace('/' + location.search) : say('close-edit-content', { published: false }) : say('tavio-app:close'))
  document.getElementById('attach')?.addEventListener('click', () => say('open-external-media-picker'))
  document.addEventListener('click', ({ target }) => {
    const media = target.closest('[data-package]')
    if (media) say('open-3drvlprj', { download_url: media.dataset.package })
  })
  document.querySelectorAll('.like').forEach(button => button.addEventListener('click', async () => {
    const answer = await send('/api/posts/' + button.closest('[data-post]').dataset.post + '/like').catch(() => {})
    if (!answer) return
    if (!answer.ok) return location.reload()
    const { likes, liked } = await answer.json()
    button.setAttribute('aria-pressed', liked)
    button.querySelector('span').textContent = likes
  }))
  const draftOf = ({ name, form: { dataset: { to, community, writer } } }) =>
    (to ?? community) + ' ' + writer + (name === 'text' ? '' : ' ' + name)
  const written = ({ elements: { title, text } }) => [title, text].filter(Boolean)
  const forgetDraft = form => written(form).forEach(field => localStorage.removeItem(draftOf(field)))
  // A text waits on the device until it is sent, for its writer alone: the app may close the page meanwhile, and on a
  // phone the page's session ends with it.
  const keepDraft = form => written(form).forEach(field => {
    field.value = localStorage.getItem(draftOf(field)) ?? ''
    field.addEventListener('input', () => localStorage.setItem(draftOf(field), field.value))
  })
  const notSent = Object.assign(document.createElement('p'), { role: 'alert', textContent: document.querySelector('header')?.dataset.notSent })
  // On a slow line a second press would send all of it again. What was sent leaves the page, so its form stays locked.
  // What got lost on the way is said beside it.
  const sendOnce = (form, sent) => form.addEventListener('submit', async event => {
    event.preventDefault()
    if (form.ariaBusy) return
    const parts = [form, event.submitter].filter(Boolean)
    const mark = isBusy => parts.forEach(part => part.ariaBusy = isBusy)
    mark('true')
    notSent.remove()
    const isSent = await sent().catch(() => (form === editor ? form.lastElementChild : form).before(notSent))
    if (!isSent) mark(null)
  })
  document.querySelectorAll('form[data-to]').forEach(form => sendOnce(form, async () => {
    const text = form.elements.text.value.trim()
    if (!text && !attached.length) return false
    const answer = await send(form.dataset.to, { text, media: attached })
    if (answer.status === 400 || answer.status > 404) throw new Error('It was not taken')
    // If it was refused, the log-in has expired: the app gets a new one and loads the page again.
    if (answer.ok) forgetDraft(form)
    location.reload()
    return true
  }))
  document.querySelectorAll('form[data-to]').forEach(keepDraft)
  // A post that the app begins has its own texts.
  if (editor?.dataset.writer && params.get('from') === 'feed') keepDraft(editor)

  const show = ({ subject_uri, url, preview_url }) => {
    attached.push(subject_uri)
    const picture = document.createElement('img')
    picture.src = '/media/' + encodeURIComponent(subject_uri) + '/picture.jpg'
    picture.className = 'media'
    picture.alt = ''
    document.getElementById('media')?.append(picture)
  }
  // The app's script runs in this page. A foreign window could write in the user's name.
  addEventListener('message', ({ data, origin }) => {
    if (origin !== location.origin) return
    const { event, payload } = typeof data === 'string' ? (() => { try { return JSON.parse(data) } catch { return {} } })() : data ?? {}
    if (event === 'add-external-media' && payload.length) {
      payload.forEach(show)
      // In a conversation what was picked is sent at once.
      document.querySelector('form.bottom')?.requestSubmit()
    }
    if (event === 'publish-to-tavio' && editor) {
      editor.elements.title.value = payload.title ?? ''
      editor.elements.text.value = payload.description ?? ''
      payload.media.forEach(show)
    }
  })
  if (editor) sendOnce(editor, async () => {
    const { community } = editor.dataset
    const answer = await send('/api/posts', { community, title: editor.elements.title.value, text: editor.elements.text.value, media: attached })
    // The log-in has expired: the app gets a new one and shows the feed. The text waits in the next new post.
    if (answer.status === 401 && params.get('from') === 'feed' && params.has('feature-manager')) {
      location.reload()
      return true
    }
    if (!answer.ok) {
      // If the app has begun the post, it closes the editor and says this.
      say('tavio-app:error', { message: notSent.textContent })
      throw new Error('The post was refused')
    }
    const { id } = await answer.json()
    if (params.get('from') === 'feed') {
      forgetDraft(editor)
      location.replace('/community/' + encodeURIComponent(community) + location.search)
    } else say('close-edit-content', { published: true, route: 'community/' + community + '?content=' + id })
    return true
  })

  // The app's script runs shortly after the page has begun, so this looks for it several times. Without the app there
  // is nobody to tell.
  let tries = 0
  const greet = () => {
    if (window.RovelleApp) { window.RovelleApp.onReady(); say('tavio-app:ready') }
    else if (parent !== window && tries++ < 100) setTimeout(greet, 50)
  }
  greet()
  const showNewest = () => document.querySelector('.message:last-of-type')?.scrollIntoView({ block: 'end' })
  // Once the pictures have their size, and again when a keyboard takes half of the page.
  for (const event of ['load', 'resize']) addEventListener(event, showNewest)

  // Brings in what others write while the latest messages are open.
  const messages = document.querySelector('form.bottom') && document.querySelector('.contents-feed-scroller')
  const follow = async () => {
    // The line may also break while the answer is read.
    const answer = document.hidden ? '' : await fetch(location.href).then(answer => answer.ok ? answer.text() : '').catch(() => '')
    const now = answer && new DOMParser().parseFromString(answer, 'text/html').querySelector('.contents-feed-scroller')
    // Without messages it is the page for a log-in that has expired.
    if (answer && !now) return location.reload()
    if (now && now.innerHTML !== messages.innerHTML) {
      const isAtEnd = messages.scrollHeight - messages.scrollTop - messages.clientHeight < 50
      // Those that stay keep their pictures.
      const known = [...messages.children]
      messages.replaceChildren(...[...now.children].map(next => {
        const place = known.findIndex(old => old.isEqualNode(next))
        return place < 0 ? next : known.splice(place, 1)[0]
      }))
      if (isAtEnd) showNewest()
    }
    setTimeout(follow, 3000)
  }
  if (messages) setTimeout(follow, 3000)
})()`
