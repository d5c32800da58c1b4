import { everyPage } from '../pages'

everyPage('counter')
