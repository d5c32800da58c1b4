/*
 * Passes the courses area to testEveryPage, which does the actual testing.
 */
import { testEveryPage } from '../testEveryPage'

testEveryPage('courses')
