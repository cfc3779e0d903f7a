import type { Subject } from './lightingWorker'
import type { LitThing } from './litThing'
import { isPainted, texture } from '../../furniture/textures/textures'

/** Pixels of the side of a picture that a user brought. */
const fine = 1024

/** Works out beside the page how things are lit. */
export class Lighting {
  private readonly worker = new Worker(new URL('Lighting.js', document.baseURI))

  private last: Promise<unknown> = Promise.resolve()

  /** Lights one thing after the other. */
  of(subject: Subject): Promise<LitThing> {
    const thing = this.last.then(() => this.light(subject))
    this.last = thing.catch(() => undefined)
    return thing
  }

  private light(subject: Subject): Promise<LitThing> {
    return new Promise((resolve, reject) => {
      this.worker.onmessage = ({ data }: MessageEvent<LitThing>) => resolve(withPictures(data))
      this.worker.onerror = ({ message }) => reject(new Error(message))
      this.worker.postMessage(subject)
    })
  }
}

/** Adds the pictures that users brought, which the worker doesn't have. */
const withPictures = (thing: LitThing): LitThing => {
  const names = new Set(thing.parts.flatMap(({ material }) => material.texture ?? []).filter(name => !isPainted(name)))
  return {
    ...thing,
    textures: { ...thing.textures, ...Object.fromEntries([...names].map(name => [name, texture(name, fine)])) },
  }
}
