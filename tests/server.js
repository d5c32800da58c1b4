import process from 'node:process'
import { runnerImport } from 'vite'

/** Serves one of the apps for `servers.ts`, until that ends. */
const { fixture, serveAndBuildOnRequest } = (await runnerImport('./tests/serve.ts')).module
const { address } = await serveAndBuildOnRequest(process.argv[2] === 'fixture' ? fixture : undefined)
process.on('disconnect', () => process.exit())
process.send(address)
