import process from 'node:process'
import { installPackages } from './prerequisites.js'

// Killing `npm start` only ends npm's shell, not this server. So the server ends itself when the shell is gone.
const shell = process.ppid
setInterval(() => process.ppid !== shell && process.exit(), 500).unref()

installPackages()

// Allows several development servers at the same time, each with its own PORT.
process.argv.push('--bypass-lock')

await import('../node_modules/vite/bin/vite.js')
