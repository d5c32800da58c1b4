import { everyPage } from '../pages'

everyPage('shell')
