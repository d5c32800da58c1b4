import process from 'node:process'
import { installPackages } from './prerequisites.js'

// Whoever ends `npm start` from outside ends npm's shell, not what runs in it. So the server watches the shell.
const shell = process.ppid
setInterval(() => process.ppid !== shell && process.exit(), 500).unref()

installPackages()

// Several may run side by side, each on its PORT.
process.argv.push('--bypass-lock')

await import('../node_modules/vite/bin/vite.js')
