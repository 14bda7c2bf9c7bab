/*
 * Encodes a stereo mix as Ogg Vorbis. Three header packets go out first, then a lead-in, then the
 * mix in blocks; after each block the finished packets move from the encoder to the Ogg stream,
 * and full pages from there to the file. The end-of-stream mark comes last, followed by whatever
 * is still held back.
 */
using OggVorbisEncoder;

namespace BrindleCove.ContentTools.Sounds.Signal;

public static class OggFile
{
    private const float Quality = 0.4f;
    private const int SerialNumber = 1;

    /// <summary>The encoder swallows that much at the start, so it gets something to swallow.</summary>
    private const int LeadIn = 1024;

    /// <summary>Writes exactly as many samples as the mix has, so that loops keep their length.</summary>
    public static void Write(string path, Stereo mix)
    {
        using var file = File.Create(path);
        var pages = new OggStream(SerialNumber);
        var info = VorbisInfo.InitVariableBitRate(2, Tone.SampleRate, Quality);
        pages.PacketIn(HeaderPacketBuilder.BuildInfoPacket(info));
        pages.PacketIn(HeaderPacketBuilder.BuildCommentsPacket(new Comments()));
        pages.PacketIn(HeaderPacketBuilder.BuildBooksPacket(info));
        // Forces the headers out even if their page isn't full, since Vorbis audio has to begin on
        // a fresh page.
        WritePages(pages, file, all: true);

        var encoder = ProcessingState.Create(info);
        // A loop is led in by its own last samples, as if it had already been round once; other
        // mixes get silence.
        var start = mix.IsLoop ? mix.Length - LeadIn : 0;
        encoder.WriteData(mix.IsLoop ? [mix.Left[start..], mix.Right[start..]] : [new float[LeadIn], new float[LeadIn]], LeadIn);
        for (var at = 0; at < mix.Length; at += LeadIn)
        {
            // The last block may be shorter: 2500 samples go in as 1024, 1024 and 452.
            var end = Math.Min(at + LeadIn, mix.Length);
            encoder.WriteData([mix.Left[at..end], mix.Right[at..end]], end - at);
            WritePackets(encoder, pages, file);
        }

        encoder.WriteEndOfStream();
        WritePackets(encoder, pages, file);
        WritePages(pages, file, all: true);
    }

    private static void WritePackets(ProcessingState encoder, OggStream pages, Stream file)
    {
        while (!pages.Finished && encoder.PacketOut(out var packet))
        {
            pages.PacketIn(packet);
            WritePages(pages, file, all: false);
        }
    }

    private static void WritePages(OggStream pages, Stream file, bool all)
    {
        while (pages.PageOut(out var page, all))
        {
            file.Write(page.Header);
            file.Write(page.Body);
        }
    }
}
