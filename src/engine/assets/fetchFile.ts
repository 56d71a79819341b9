/**
 * Fetches a file and says `heard` whenever a piece of it arrives. The pieces stay in this process: a blob of them would
 * be handed to another one and back.
 */
export async function fetchFile(url: string, heard: () => void): Promise<Response> {
  const response = await fetch(url);
  if (!response.ok) throw new Error(`${url} answered ${response.status}`);
  heard();
  if (!response.body) return response;
  const listen = new TransformStream<Uint8Array, Uint8Array>({
    transform(piece, controller) {
      heard();
      controller.enqueue(piece);
    },
  });
  return new Response(response.body.pipeThrough(listen), { headers: response.headers });
}
