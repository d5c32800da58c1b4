/*
 * Installs the packages before `vite` is loaded; a static import of it would be resolved first.
 */
import process from 'node:process'
import { installBrowser, installPackages } from './prerequisites.js'

installPackages()
process.env.CHROMIUM = installBrowser()
const { runnerImport } = await import('vite')
const { runBenchmarks } = (await runnerImport('./bench/run.ts')).module
await runBenchmarks()
