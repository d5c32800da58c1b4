import process from 'node:process'
import { readyPackages } from './ready.js'

// Whoever ends `npm start` from outside ends npm's shell, not what runs in it. So the server watches the shell.
const shell = process.ppid
setInterval(() => process.ppid !== shell && process.exit(), 500).unref()

readyPackages()

// Several may run side by side, each on its PORT.
process.argv.push('--bypass-lock')

await import('../node_modules/vite/bin/vite.js')
