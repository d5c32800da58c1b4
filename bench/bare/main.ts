import { createApp, h } from 'vue'

/** The least that the framework can show: what the app's start is compared with. */
createApp(() => h('button', '工作台')).mount('#app')
