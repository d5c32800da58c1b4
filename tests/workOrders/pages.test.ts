import { everyPage } from '../pages'

everyPage('workOrders')
