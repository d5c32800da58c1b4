/*
 * Runs the shared page checks of `testEveryPage` for the group ‘appointments’.
 */
import { testEveryPage } from '../testEveryPage'

testEveryPage('appointments')
