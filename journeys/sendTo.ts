/** Sends a push message as the services do. Returns how many devices get it, and how many of them don’t listen now. */
export async function sendTo(
  shift: number,
  receiver: { user: string } | { topic: string },
  title: string,
  data: object = {},
): Promise<{ sent: number; waiting: number }> {
  const response = await fetch(`http://127.0.0.1:${4612 + shift}/send`, {
    method: 'POST',
    // Connections aren't kept: a busy worker could use one just when it is being closed.
    headers: { 'content-type': 'application/json', connection: 'close' },
    body: JSON.stringify({ ...receiver, message: { notification: { title, body: 'Have a look' }, data } }),
  })
  return response.json()
}
