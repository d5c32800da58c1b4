import process from 'node:process'
import { runnerImport } from 'vite'

/** This script serves an app for the browser tests. `servers.ts` starts and ends it. */
const { fixture, serveAndBuildOnRequest } = (await runnerImport('./tests/serve.ts')).module
const { address } = await serveAndBuildOnRequest(process.argv[2] === 'fixture' ? fixture : undefined)
process.on('disconnect', () => process.exit())
process.send(address)
