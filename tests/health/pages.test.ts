/*
 * Runs the shared page checks of testEveryPage for the health group.
 */
import { testEveryPage } from '../testEveryPage'

testEveryPage('health')
