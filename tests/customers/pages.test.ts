import { testEveryPage } from '../testEveryPage'

testEveryPage('customers')
