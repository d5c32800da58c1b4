import process from 'node:process'
import { runnerImport } from 'vite'

/** Builds and serves one of the apps for `servers.ts`, until that ends. */
const { fixture, serve } = (await runnerImport('./tests/serve.ts')).module
const { address } = await serve(process.argv[2] === 'fixture' ? fixture : undefined)
process.on('disconnect', () => process.exit())
process.send(address)
