import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { createServer, request } from 'node:http'
import type { AddressInfo } from 'node:net'
import { Builder, By, Capabilities, type WebDriver } from 'selenium-webdriver'

import { comeToRest } from './hand'
import { expect, test as base } from './journey'
import { WEBKIT } from '../tools/webKit'

/**
 * A window of WebKit, the engine of Safari and of all web views on an iPhone. It is a private one, and blocks pop-ups, as
 * Safari does.
 */
export const test = base.extend<{ safari: WebDriver }>({
  safari: async ({ shift }, use, { errors }) => {
    const screen = spawn(WEBKIT.xvfb, ['-displayfd', '1', '-screen', '0', '1100x900x24'])
    const [display] = (await once(screen.stdout, 'data')) as [Buffer]
    const port = 4699 + shift
    const driver = spawn(WEBKIT['webkit2gtk-driver'], [`--port=${port}`], {
      env: { ...process.env, DISPLAY: `:${display.toString().trim()}`, LANG: 'en_GB.UTF-8' },
      stdio: 'ignore',
    })
    const end = () => void (driver.kill(), screen.kill())
    process.once('exit', end)
    await expect(() => fetch(`http://127.0.0.1:${port}/status`)).toPass()
    const proxy = await proxyTo(shift)
    const safari = await new Builder()
      .usingServer(`http://127.0.0.1:${port}`)
      .withCapabilities(
        new Capabilities({ browserName: 'MiniBrowser', proxy: { proxyType: 'manual', httpProxy: proxy.address } }),
      )
      .build()
    await safari.manage().window().setRect({ width: 1024, height: 850 })
    await use(safari)
    // Of a run on another machine only the output is left.
    if (errors.length) console.log('What the page showed:', await safari.findElement(By.css('body')).getText())
    await safari.quit()
    proxy.close()
    end()
  },
})

/** Leads the addresses in the app's build to services that listen `shift` ports higher. */
async function proxyTo(shift: number) {
  const server = createServer((asked, answer) => {
    const { port, pathname, search } = new URL(asked.url ?? '')
    const { method, headers } = asked
    const place = { host: '127.0.0.1', port: Number(port) + shift, path: pathname + search }
    const passedOn = request({ ...place, method, headers }, response => {
      answer.writeHead(response.statusCode ?? 500, response.headers)
      response.pipe(answer)
    })
    passedOn.on('error', () => answer.destroy())
    asked.pipe(passedOn)
  })
  await once(server.listen(0, '127.0.0.1'), 'listening')
  return {
    address: `127.0.0.1:${(server.address() as AddressInfo).port}`,
    close() {
      server.close()
      server.closeAllConnections()
    },
  }
}

/**
 * Presses one control after the other, each once the page has come to rest and nothing covers it. They are named by their
 * test ids, or by how their texts begin.
 */
export async function press(page: WebDriver, ...controls: string[]): Promise<void> {
  for (const name of controls) {
    const isMeant = `@data-testid="${name}" or (self::button or @role="button") and starts-with(normalize-space(), "${name}")`
    const isPressed = async () => {
      await page.executeScript(comeToRest)
      const control = (await page.findElements(By.xpath(`//*[${isMeant}]`))).at(-1)
      await control?.click()
      return control !== undefined
    }
    await expect.poll(() => isPressed().catch(String), `a press on "${name}"`).toBe(true)
  }
}
