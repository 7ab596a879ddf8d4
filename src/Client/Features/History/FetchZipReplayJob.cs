using System.Collections;
using System.IO;
using System.IO.Compression;
using Core;
using Engine;

namespace Mobu;

/// <summary>Fetches a recording in its packed form: a bare deflate stream, in spite of its name.</summary>
public class FetchZipReplayJob(string _url) : CoroutineJob
{
    /// <summary>Recordings have some hundred kilobytes; what unpacks to more than this is none.</summary>
    private const int MostBytes = 64 << 20;

    /// <summary>None after any failure.</summary>
    public byte[] Result { get; private set; }

    protected override IEnumerator ExecuteCoroutine()
    {
        var download = new DownloadFileJob(_url, null, retry: false);
        yield return download.StartAndWait();
        if (download.Success)
        {
            Result = Unpack(download.Result);
        }
    }

    private byte[] Unpack(byte[] packed)
    {
        try
        {
            using var inflater = new DeflateStream(new MemoryStream(packed), CompressionMode.Decompress);
            var unpacked = new MemoryStream();
            var part = new byte[81920];
            for (int count; (count = inflater.Read(part)) > 0;)
            {
                unpacked.Write(part, 0, count);
                if (unpacked.Length > MostBytes)
                {
                    throw new InvalidDataException("It is too large.");
                }
            }
            return unpacked.ToArray();
        }
        catch (InvalidDataException e)
        {
            EngineLog.Exception(e, $"The recording {_url} can't be unpacked");
            return null;
        }
    }
}
