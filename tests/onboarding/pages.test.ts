/*
 * Runs the shared check of every page for the onboarding group.
 */
import { testEveryPage } from '../testEveryPage'

testEveryPage('onboarding')
