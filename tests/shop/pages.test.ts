/*
 * Runs the shared page check on the area shop.
 */
import { testEveryPage } from '../testEveryPage'

testEveryPage('shop')
