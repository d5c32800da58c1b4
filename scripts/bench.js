import process from 'node:process'
import { readyBrowser, readyPackages } from './ready.js'

readyPackages()
process.env.CHROMIUM = readyBrowser()
const { runnerImport } = await import('vite')
const { run } = (await runnerImport('./bench/run.ts')).module
await run()
