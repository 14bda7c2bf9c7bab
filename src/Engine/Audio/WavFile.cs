/*
 * Turns the bytes of a WAV file into floats, with the channel count and the sample rate. The
 * public Read walks through the chunks, keeps the format and hands it on with the first sound
 * data, so the format has to come first. The private Read then chooses the conversion by kind and
 * bits.
 */
using System.Buffers.Binary;
using System.Runtime.InteropServices;

namespace BrindleCove.Engine.Audio;

/// <summary>Reads WAV files of 16 bits or of floats, not those of 24 bits.</summary>
internal static class WavFile
{
    private const ushort Integers = 1;
    private const ushort Floats = 3;
    private const ushort Extended = 0xfffe;

    public static (float[] Samples, int Channels, int SampleRate) Read(byte[] file)
    {
        if (!HasText(file, 0, "RIFF") || !HasText(file, 8, "WAVE")) throw new InvalidDataException("No WAV file");
        ReadOnlySpan<byte> format = default;
        for (var at = 12; at + 8 <= file.Length;)
        {
            // Cut to what is left of the file, so a chunk that claims more than there is still
            // gives the part that exists.
            var length = (int)Math.Min(BinaryPrimitives.ReadUInt32LittleEndian(file.AsSpan(at + 4)), (uint)(file.Length - at - 8));
            var chunk = file.AsSpan(at + 8, length);
            if (HasText(file, at, "fmt ")) format = chunk;
            if (HasText(file, at, "data")) return Read(format, chunk);
            // A chunk of odd length is followed by a filler byte: 5 bytes of content move on by 8
            // + 5 + 1 = 14.
            at += 8 + length + (length & 1);
        }
        throw new InvalidDataException("A WAV file without sound");
    }

    private static (float[] Samples, int Channels, int SampleRate) Read(ReadOnlySpan<byte> format, ReadOnlySpan<byte> data)
    {
        if (format.Length < 16) throw new InvalidDataException("A WAV file that doesn't say how its sound is written");
        int Number(ReadOnlySpan<byte> from, int at) => BinaryPrimitives.ReadUInt16LittleEndian(from[at..]);
        var (kind, channels, bits) = (Number(format, 0), Number(format, 2), Number(format, 14));
        // The extended format names its real kind at byte 24.
        if (kind == Extended && format.Length >= 26) kind = Number(format, 24);
        if (channels == 0) throw new InvalidDataException("A WAV file without channels");

        // Cast drops an incomplete last sample: 7 bytes of 16-bit sound give 3 samples.
        var samples = (kind, bits) switch
        {
            (Integers, 16) => FromShorts(MemoryMarshal.Cast<byte, short>(data)),
            (Floats, 32) => MemoryMarshal.Cast<byte, float>(data).ToArray(),
            _ => throw new InvalidDataException($"A WAV file of kind {kind} with {bits} bits isn't known here"),
        };
        return (samples, channels, BinaryPrimitives.ReadInt32LittleEndian(format[4..]));
    }

    private static float[] FromShorts(ReadOnlySpan<short> shorts)
    {
        var samples = new float[shorts.Length];
        // -32768 becomes -1, 16384 becomes 0.5.
        for (var i = 0; i < samples.Length; i++) samples[i] = shorts[i] / KeptStream.Loudest;
        return samples;
    }

    /// <summary>
    /// False if the file ends too early, so an empty one is refused as no WAV file.
    /// </summary>
    private static bool HasText(byte[] file, int at, string text) =>
        file.Length >= at + text.Length && System.Text.Encoding.ASCII.GetString(file, at, text.Length) == text;
}
