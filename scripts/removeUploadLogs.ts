import type { Plugin } from 'vite'

/**
 * Vite plug-in that removes the log output of the messaging service's upload code. Otherwise, the phone's log would contain the
 * signed URL of each uploaded file.
 */
export const removeUploadLogs = (): Plugin => ({
  name: 'quiet-uploads',
  apply: 'build',
  transform: {
    filter: { id: /node_modules[\\/]tim-upload-plugin/ },
    handler: (code) => code.replaceAll('console.log(', 'void ('),
  },
})
