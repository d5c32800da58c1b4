import { createApp, h } from 'vue'

/** Smallest possible page. The benchmark compares its start-up time with that of the app. */
createApp(() => h('button', '工作台')).mount('#app')
