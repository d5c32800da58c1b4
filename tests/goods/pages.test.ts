import { everyPage } from '../pages'

everyPage('goods')
