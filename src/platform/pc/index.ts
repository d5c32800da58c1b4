import '@/look/mouse.css'
import { refusePastedCells, selectNumbersOnClick } from './numberFields'
import { dragWithMouse, keepPickersAtSelection, turnPickersWithWheel } from './pickers'
import { scrollPageWithKeys, scrollPageWithWheel } from './scrolling'

// The app is made for phones. This module adjusts it to users with a mouse and a keyboard. Phones don't load it.
dragWithMouse()
turnPickersWithWheel()
keepPickersAtSelection()
scrollPageWithWheel()
scrollPageWithKeys()
selectNumbersOnClick()
refusePastedCells()
