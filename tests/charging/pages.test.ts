/*
 * Leaves the tests to testEveryPage, called with 'charging'.
 */
import { testEveryPage } from '../testEveryPage'

testEveryPage('charging')
