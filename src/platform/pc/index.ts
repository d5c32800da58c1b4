import '@/look/mouse.css'
import { selectOldTextOnClick } from './numberFields'
import { dragWithMouse, turnPickersWithWheel, turnPicturesWithKeys } from './pickers'
import { scrollPageWithKeys, scrollPageWithWheel } from './scrolling'
import { ignoreClickAfterSelection } from './textSelection'

// The app is made for phones. This module adjusts it to users with a mouse and a keyboard. Phones don't load it.
dragWithMouse()
turnPickersWithWheel()
turnPicturesWithKeys()
scrollPageWithWheel()
scrollPageWithKeys()
selectOldTextOnClick()
ignoreClickAfterSelection()
