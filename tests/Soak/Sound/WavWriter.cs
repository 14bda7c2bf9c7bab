/*
 * Writes float samples as a PCM WAV file: a header whose sizes come from the sample count, then
 * each sample as a 16-bit integer.
 */
using System.Text;
using BrindleCove.Support.Headless;

namespace BrindleCove.Soak.Sound;

/// <summary>Writes what was heard, in 16 bits, for any program that plays it.</summary>
internal static class WavWriter
{
    private const int BytesOfSample = sizeof(short);

    public static void Write(string file, IReadOnlyList<float> samples)
    {
        var size = samples.Count * BytesOfSample;
        using var writer = new BinaryWriter(File.Create(file), Encoding.ASCII);
        writer.Write("RIFF"u8);
        // The bytes after this field: 36 more of header, then the samples.
        writer.Write(36 + size);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)Speakers.Channels);
        writer.Write(Speakers.SampleRate);
        writer.Write(Speakers.SampleRate * Speakers.Channels * BytesOfSample);
        writer.Write((short)(Speakers.Channels * BytesOfSample));
        writer.Write((short)(BytesOfSample * 8));
        writer.Write("data"u8);
        writer.Write(size);
        // Clamping keeps the cast in range: 1.5 gives 32767, -1 gives -32767.
        foreach (var sample in samples) writer.Write((short)(Math.Clamp(sample, -1, 1) * short.MaxValue));
    }
}
