/*
 * Defines the community pages of `findPackage`; none is a tab or open to guests.
 */
import { definePages } from './definePages'

export default definePages({
  community: {
    'pages/find/find': {},
    'pages/publishTheme/publishTheme': {},
    'pages/themeActivity/themeActivity': {},
    'pages/themeDetail/themeDetail': {},
    'pages/homepage/homepage': {},
  },
})
