import '@/look/mouse.css'
import { refusePastedCells, selectOldTextOnClick } from './numberFields'
import { dragWithMouse, keepPickersAtSelection, turnPickersWithWheel, turnPicturesWithKeys } from './pickers'
import { scrollPageWithKeys, scrollPageWithWheel } from './scrolling'

// The app is made for phones. This module adjusts it to users with a mouse and a keyboard. Phones don't load it.
dragWithMouse()
turnPickersWithWheel()
turnPicturesWithKeys()
keepPickersAtSelection()
scrollPageWithWheel()
scrollPageWithKeys()
selectOldTextOnClick()
refusePastedCells()
