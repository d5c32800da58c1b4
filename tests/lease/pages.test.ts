import { everyPage } from '../pages'

everyPage('lease')
