/*
 * Runs the shared check of every page for the messaging group.
 */
import { testEveryPage } from '../testEveryPage'

testEveryPage('messaging')
