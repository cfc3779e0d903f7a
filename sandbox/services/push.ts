/*
 * Delivers messages to browser tokens over server-sent events, and keeps the lists of tokens that
 * follow each topic. Whatever the source, a message goes through `send`, which writes it to an
 * open stream or queues it under its token; the next stream opened for that token empties the
 * queue. Streams and queues live in this process's memory, while topic followers are kept in
 * `world.data`.
 */
import { streamSSE } from 'hono/streaming'

import type { World } from './World'
import { takeReadyMessages } from './orders/readyMessages'
import { ownOnly } from './ownOnly'
import { createService } from './service'

interface Message {
  notification?: { title?: string; body?: string }
  data?: Record<string, string>
}

/** What can be followed: news in the app's languages. */
const follower = '/topics/:topic{marketing_(?:en|fr|es|de|pt)}/:token{[\\w-]{1,100}}'
/** Browsers follow without signing in, so one of them could fill the records. */
const mostFollowers = 10_000
/**
 * Per token: when message 101 is queued, the first one drops out.
 */
const mostWaiting = 100

/** Push messages for browsers. Messages wait until the browser listens. */
export function push(world: World) {
  /** A browser may have several windows open: the latest one gets its messages. */
  const listeners = new Map<string, ((message: Message) => void)[]>()
  const waiting = new Map<string, Message[]>()
  const followers = (topic: string) => world.data.topics?.[topic] ?? []
  const follow = (topic: string, tokens: string[]) => {
    // Spreading also works while there are no topics yet, since an undefined value adds nothing.
    world.data.topics = { ...world.data.topics, [topic]: tokens }
  }
  const send = (token: string, message: Message) => {
    const deliver = listeners.get(token)?.at(-1)
    if (deliver) deliver(message)
    else waiting.set(token, [...(waiting.get(token) ?? []), message].slice(-mostWaiting))
  }
  const tokensOf = (userId?: number) =>
    world.data.devices.filter(device => device.userId === userId).map(({ token }) => token)
  world.whenWritten(() => {
    for (const { userId, message } of takeReadyMessages(world)) tokensOf(userId).forEach(token => send(token, message))
  })

  return (
    createService('push', world)
      .get('/messages/:token', c =>
        streamSSE(c, async stream => {
          const token = c.req.param('token')
          const deliver = (message: Message) => void stream.writeSSE({ data: JSON.stringify(message) })
          // Nothing is awaited between registering and emptying the queue, so no message can slip
          // in between and be left waiting.
          listeners.set(token, [...(listeners.get(token) ?? []), deliver])
          waiting.get(token)?.forEach(deliver)
          waiting.delete(token)
          // The stream closes when this callback returns, so it is held open until the browser
          // disconnects.
          await new Promise<void>(resolve => stream.onAbort(resolve))
          // Removes just this window's function; if it was the latest, the one opened before it
          // takes over.
          const others = listeners.get(token)?.filter(other => other !== deliver) ?? []
          if (others.length) listeners.set(token, others)
          else listeners.delete(token)
        }),
      )
      .put(follower, c => {
        const { topic, token } = c.req.param()
        // The set keeps a repeated token at its first place, so following again doesn't renew it;
        // beyond the limit the earliest followers go.
        follow(topic, [...new Set([...followers(topic), token])].slice(-mostFollowers))
        return c.body(null, 204)
      })
      .delete(follower, c => {
        const { topic, token } = c.req.param()
        follow(
          topic,
          followers(topic).filter(other => other !== token),
        )
        return c.body(null, 204)
      })
      // Sends to every device of a user (id or e-mail address), or to all that follow a topic.
      .post('/send', ownOnly(world), async c => {
        const { user, topic, message } = await c.req.json<{
          user?: string | number
          topic?: string
          message: Message
        }>()
        const account = world.data.accounts.find(({ email }) => email === user)
        // An e-mail address becomes NaN here, which equals no id, so it matches through its
        // account instead.
        const userId = world.data.users.find(
          ({ id, subjectId }) => id === Number(user) || subjectId === account?.subjectId,
        )?.id
        const tokens = topic ? followers(topic) : tokensOf(userId)
        tokens.forEach(token => send(token, message))
        // With three tokens and one of them listening, this answers sent 3, waiting 2.
        return c.json({ sent: tokens.length, waiting: tokens.filter(token => waiting.has(token)).length })
      })
  )
}
