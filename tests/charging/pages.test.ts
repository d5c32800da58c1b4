import { everyPage } from '../pages'

everyPage('charging')
