/*
 * Registers the shared tests of `testEveryPage` for the area `finance`.
 */
import { testEveryPage } from '../testEveryPage'

testEveryPage('finance')
