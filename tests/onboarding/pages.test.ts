import { everyPage } from '../pages'

everyPage('onboarding')
