import { Worker } from 'node:worker_threads'

/** Threads that take tasks one by one. They begin with the first task, also after they were ended. */
export class Threads<Task> {
  private readonly workers: Worker[] = []

  constructor(
    private readonly file: URL,
    private readonly count: number,
    /** Called at the end of each shared task. */
    private readonly busy = () => {},
  ) {}

  /** Every thread does this. */
  async all(task: Task): Promise<void> {
    await Promise.all(this.begun().map(worker => ask(worker, task)))
  }

  /** Each thread takes the next task as soon as it is free. */
  async share(tasks: readonly Task[]): Promise<void> {
    let next = 0
    await Promise.all(
      this.begun().map(async worker => {
        while (next < tasks.length) {
          await ask(worker, tasks[next++])
          this.busy()
        }
      }),
    )
  }

  /** Gives back all memory that they took. */
  async end(): Promise<void> {
    await Promise.all(this.workers.splice(0).map(worker => worker.terminate()))
  }

  private begun(): readonly Worker[] {
    while (this.workers.length < this.count) {
      const worker = new Worker(this.file, { execArgv: [] })
      // Each task adds a listener for how it may end.
      this.workers.push(worker.setMaxListeners(0))
    }
    return this.workers
  }
}

function ask<Task>(worker: Worker, task: Task): Promise<void> {
  return new Promise((resolve, reject) => {
    const ended = (code: number) => reject(new Error(`A thread ended with ${code}`))
    const settle = (act: () => void) => {
      worker.off('message', answered).off('error', failed).off('exit', ended)
      act()
    }
    const answered = () => settle(resolve)
    const failed = (error: Error) => settle(() => reject(error))
    worker.on('message', answered).on('error', failed).on('exit', ended)
    worker.postMessage(task)
  })
}
