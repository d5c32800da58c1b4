/*
 * Runs the shared tests of testEveryPage with the argument 'counter'.
 */
import { testEveryPage } from '../testEveryPage'

testEveryPage('counter')
