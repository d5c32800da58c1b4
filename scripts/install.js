/*
 * Installs only the packages, without the browser that the benchmarks need.
 */
import { installPackages } from './prerequisites.js'

installPackages()
