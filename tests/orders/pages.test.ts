import { everyPage } from '../pages'

everyPage('orders')
