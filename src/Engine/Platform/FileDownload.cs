using System.Net;
using System.Net.Http.Headers;

namespace Vimra.Engine;

/// <summary>
/// A large file on its way to the disk. If the download breaks off, its part stays there, and the next try goes on from its end.
/// </summary>
public sealed class FileDownload : ILoad
{
    public bool IsDone { get; private set; }

    /// <summary>The fault, in a few words; empty if the file is there in its full length.</summary>
    public string Error { get; private set; } = "";

    /// <summary>Bytes on the disk, those of earlier tries included.</summary>
    public long Received => Interlocked.Read(ref received);

    public void Abort() => stop.Cancel();

    readonly CancellationTokenSource stop = new();
    long received;

    internal static FileDownload Start(HttpClient client, Uri address, string path, long size)
    {
        var it = new FileDownload();
        BackgroundJobs.Run(() => it.Run(client, address, path, size), () => it.IsDone = true);
        return it;
    }

    async Task Run(HttpClient client, Uri address, string path, long size)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            await using var file = new FileStream(path, FileMode.OpenOrCreate, FileAccess.Write);
            if (file.Length > size)
                file.SetLength(0);
            if (file.Length < size)
                await Fetch(client, address, file, size);
            file.Flush(flushToDisk: true);
            received = size;
        }
        catch (Exception error)
        {
            Error = Http.FaultOf(error);
        }
    }

    /// <summary>Asks for what is missing at the end of the file, and appends it.</summary>
    async Task Fetch(HttpClient client, Uri address, FileStream file, long size)
    {
        using var request = new HttpRequestMessage(HttpMethod.Get, address);
        // Parts can only be joined if they come uncompressed.
        request.Headers.AcceptEncoding.Add(new StringWithQualityHeaderValue("identity"));
        if (file.Length > 0)
            request.Headers.Range = new RangeHeaderValue(file.Length, null);
        using var reply = await client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, stop.Token);
        reply.EnsureSuccessStatusCode();
        // Not every server gives parts. Then the whole file comes, and the old part is dropped.
        if (
            reply.StatusCode != HttpStatusCode.PartialContent
            || reply.Content.Headers.ContentRange?.From != file.Length
        )
            file.SetLength(0);
        file.Seek(0, SeekOrigin.End);
        received = file.Length;
        await using var stream = await reply.Content.ReadAsStreamAsync(stop.Token);
        byte[] part = new byte[64 << 10];
        for (int count; (count = await stream.ReadAsync(part, stop.Token)) > 0; Interlocked.Add(ref received, count))
        {
            if (file.Length + count > size)
                throw new InvalidDataException("The file is longer than announced.");
            file.Write(part, 0, count);
        }
        if (file.Length < size)
            throw new EndOfStreamException("The file ends too early.");
    }
}
