/** Sends an empty message at regular intervals. The first message to this worker contains the interval in milliseconds. */
onmessage = ({ data }: MessageEvent<number>) => setInterval(() => postMessage(undefined), data)
