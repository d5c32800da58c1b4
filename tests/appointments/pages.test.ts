import { everyPage } from '../pages'

everyPage('appointments')
