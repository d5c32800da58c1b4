/*
 * Hands the name goods to testEveryPage, which registers the tests.
 */
import { testEveryPage } from '../testEveryPage'

testEveryPage('goods')
