import { everyPage } from '../pages'

everyPage('shop')
