import { testEveryPage } from '../testEveryPage'

testEveryPage('community')
