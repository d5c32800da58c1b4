/*
 * Runs the shared checks of testEveryPage for the argument 'lease'.
 */
import { testEveryPage } from '../testEveryPage'

testEveryPage('lease')
