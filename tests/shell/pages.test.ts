/*
 * Runs the checks that testEveryPage holds for the name 'shell'.
 */
import { testEveryPage } from '../testEveryPage'

testEveryPage('shell')
