import { everyPage } from '../pages'

everyPage('health')
