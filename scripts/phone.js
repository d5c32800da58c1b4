import process from 'node:process'
import { isForPhones, readBuiltSettings } from './builtSettings.js'
import { checkProjects } from './phone/check.js'
import { makeProjects } from './phone/projects.js'

if (process.argv.includes('--check')) checkProjects()
else {
  makeProjects()
  if (!isForPhones(readBuiltSettings()))
    console.log(
      '\nThis build looks for its back end on the phone itself. Name your settings: SETTINGS=… npm run phone',
    )
}
