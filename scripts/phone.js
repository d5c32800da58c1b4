import { readFileSync } from 'node:fs'
import process from 'node:process'
import { checkProjects } from './phone/check.js'
import { makeProjects } from './phone/projects.js'

if (process.argv.includes('--check')) checkProjects()
else {
  makeProjects()
  if (!readFileSync('dist/index.html', 'utf8').includes('"basePath":"https:'))
    console.log(
      '\nThis build looks for its back end on the phone itself. Name your settings: SETTINGS=… npm run phone',
    )
}
