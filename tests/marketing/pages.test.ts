import { everyPage } from '../pages'

everyPage('marketing')
