/*
 * Hands the work order pages to the shared test.
 */
import { testEveryPage } from '../testEveryPage'

testEveryPage('workOrders')
