import { everyPage } from '../pages'

everyPage('courses')
