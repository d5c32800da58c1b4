import { readyPackages } from './ready.js'

readyPackages()
