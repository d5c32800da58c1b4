/*
 * Runs the shared page test for the marketing group; the cases come from the helper.
 */
import { testEveryPage } from '../testEveryPage'

testEveryPage('marketing')
