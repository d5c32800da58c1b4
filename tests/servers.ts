import { fork } from 'node:child_process'
import type { ChildProcess } from 'node:child_process'
import type { TestProject } from 'vitest/node'

declare module 'vitest' {
  interface ProvidedContext {
    /** Address of the built app. */
    app: string
    /** Address of the app with test pages instead of its real pages. */
    fixture: string
  }
}

/** Starts the servers for the browser tests. Each server has its own process, so that they don't slow each other down. */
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
