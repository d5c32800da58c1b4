import { everyPage } from '../pages'

everyPage('messaging')
