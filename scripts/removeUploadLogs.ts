import type { Plugin } from 'vite'

/** The messaging service's upload plug-in writes the signed address of each file into the phone's log. In builds it is silent. */
export const removeUploadLogs = (): Plugin => ({
  name: 'quiet-uploads',
  apply: 'build',
  transform: {
    filter: { id: /node_modules[\\/]tim-upload-plugin/ },
    handler: (code) => code.replaceAll('console.log(', 'void ('),
  },
})
