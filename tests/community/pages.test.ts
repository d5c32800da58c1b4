import { everyPage } from '../pages'

everyPage('community')
