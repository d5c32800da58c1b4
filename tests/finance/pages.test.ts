import { everyPage } from '../pages'

everyPage('finance')
