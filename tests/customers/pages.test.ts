import { everyPage } from '../pages'

everyPage('customers')
