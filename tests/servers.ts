import { fork } from 'node:child_process'
import type { ChildProcess } from 'node:child_process'
import type { TestProject } from 'vitest/node'

declare module 'vitest' {
  interface ProvidedContext {
    /** The app as it is built. */
    app: string
    /** The same app with pages made for trying out the stack and the frame. */
    fixture: string
  }
}

/** The apps that the journeys open. Each has a process of its own, so that they don't wait for each other. */
export default async function setup(project: TestProject) {
  const start = (name: 'app' | 'fixture') =>
    new Promise<ChildProcess>((done, fail) => {
      const server = fork('tests/server.js', [name])
      server.once('exit', () => fail(new Error(`The server of the ${name} has ended.`)))
      server.once('message', (address: string) => {
        project.provide(name, address)
        done(server)
      })
    })
  const servers = await Promise.all([start('app'), start('fixture')])
  return () => servers.forEach((server) => server.disconnect())
}
