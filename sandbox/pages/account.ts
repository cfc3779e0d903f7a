import { html } from 'hono/html'

import { page } from './layout'

export interface Guest {
  email: string
  password: string
  name: string
  avatar: string | null
  note: string
}

interface Form {
  /** Address below which the forms are sent. */
  address: string
  picture: string
  email?: string
  problem?: string
}

export const signInPage = ({ address, picture, email = '', problem, guests }: Form & { guests: Guest[] }) =>
  page(
    { title: 'Sign in – Rovelle', form: true, picture },
    html`
<h1>Welcome home</h1>
<p class="soft">Sign in to find your projects on every device.</p>
<form method="post" action="${address}/sign-in" id="sign-in">
  ${problem ? html`<p class="bad" role="alert">${problem}</p>` : ''}
  <label>E-mail address<input name="email" type="email" autocomplete="username" required value="${email}"></label>
  <label>Password<input name="password" type="password" autocomplete="current-password" required></label>
  <button>Sign in</button>
</form>
<p>New here? <a href="${address}?screen=register">Create an account</a></p>
${
  guests.length
    ? html`
<h2>People of this machine</h2>
<p class="soft small">Tap one to sign in.</p>
<ul class="list">${guests.map(
        ({ email, password, name, avatar, note }) => html`
  <li><button form="sign-in" formnovalidate data-email="${email}" data-password="${password}">
    ${avatar ? html`<img class="avatar" src="${avatar}" alt="">` : html`<span class="avatar"></span>`}
    <span><strong>${name}</strong><small>${note}</small><small>${email} · password ${password}</small></span>
  </button></li>`,
      )}
</ul>
<script>
document.querySelectorAll('[data-email]').forEach(button => button.addEventListener('click', () => {
  const { email, password } = document.getElementById('sign-in').elements
  email.value = button.dataset.email
  password.value = button.dataset.password
}))
</script>`
    : ''
}`,
  )

export const registerPage = ({
  address,
  picture,
  email = '',
  problem,
  firstName = '',
  lastName = '',
  country = '',
}: Form & { firstName?: string; lastName?: string; country?: string }) =>
  page(
    { title: 'Create an account – Rovelle', form: true, picture },
    html`
<h1>Create your account</h1>
<p class="soft">Keep your projects, collections and pictures in one place.</p>
<form method="post" action="${address}/register">
  ${problem ? html`<p class="bad" role="alert">${problem}</p>` : ''}
  <div class="pair">
    <label>First name<input name="firstName" autocomplete="given-name" required value="${firstName}"></label>
    <label>Last name<input name="lastName" autocomplete="family-name" required value="${lastName}"></label>
  </div>
  <label>E-mail address<input name="email" type="email" autocomplete="username" required value="${email}"></label>
  <label>Password<input name="password" type="password" autocomplete="new-password" minlength="8" required placeholder="At least 8 characters"></label>
  <label>Country<select name="country" autocomplete="country">${countries.map(([code, name]) => html`<option value="${code}" ${code === country ? 'selected' : ''}>${name}</option>`)}</select></label>
  <button>Create account</button>
</form>
<p>Already have an account? <a href="${address}?screen=login">Sign in</a></p>`,
  )

/** E-mails don't leave this machine: they are read here. */
export const mailPage = (mails: { to: string; subject: string; link: string; date: string }[]) =>
  page(
    { title: 'Mail – Rovelle' },
    html`
<h1>Mail</h1>
<p class="soft">What the services would have sent.</p>
${
  mails.length
    ? html`<ul class="list">${mails.map(
        ({ to, subject, link, date }) => html`
  <li style="padding: 14px"><strong>${subject}</strong><small>To ${to}, ${new Date(date).toLocaleString('en-GB')}</small><a href="${link}">Open the link</a></li>`,
      )}</ul>`
    : html`<p>No mail yet.</p>`
}`,
  )

export const messagePage = (title: string, text: string) =>
  page({ title: `${title} – Rovelle`, form: true }, html`<h1>${title}</h1><p>${text}</p>`)

export const countries = [
  ['GB', 'United Kingdom'],
  ['US', 'United States'],
  ['FR', 'France'],
  ['DE', 'Germany'],
  ['ES', 'Spain'],
  ['PT', 'Portugal'],
  ['IT', 'Italy'],
  ['BE', 'Belgium'],
  ['CH', 'Switzerland'],
  ['CA', 'Canada'],
  ['BR', 'Brazil'],
  ['JP', 'Japan'],
] as const
