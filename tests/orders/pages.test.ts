/*
 * Runs the shared checks of `testEveryPage` for the group 'orders'.
 */
import { testEveryPage } from '../testEveryPage'

testEveryPage('orders')
