/*
 * Builds a small TrueType font in memory, so that tests know the exact width of a letter. With
 * collects the drawings, ToFile turns them into seven tables, Join puts a directory before these,
 * and ToFont hands the bytes to the engine's reader. Glyph numbers tie the tables together:
 * outline 0 is empty, and letter i of the sorted list has number i + 1 in cmap, glyf, loca and
 * hmtx alike. Bytes writes the numbers and pads each piece.
 */
using System.Buffers.Binary;

namespace BrindleCove.Tests.Engine.UI;

/// <summary>
/// Cuts a font file from letters that are drawn as rows of '#' and '.'. A machine that tests the game need not have fonts
/// for every script.
/// </summary>
/// <param name="advance">Columns from one letter to the next.</param>
internal sealed class PixelFont(int advance = PixelFont.Em)
{
    /// <summary>Rows that make up the size of the font.</summary>
    public const int Em = 8;

    private const int Pixel = 100; // units

    private readonly List<(char Letter, string[] Rows)> _letters = [];

    /// <summary>From above; the last row stands on the baseline.</summary>
    public PixelFont With(char letter, params string[] rows)
    {
        _letters.Add((letter, rows));
        // A cmap of format 12 needs its groups in rising order of character, and Letters writes
        // them in the order of this list.
        _letters.Sort((a, b) => a.Letter.CompareTo(b.Letter));
        return this;
    }

    public Font ToFont() => Font.Read(ToFile()) ?? throw new InvalidDataException("No font");

    private byte[] ToFile()
    {
        var outlines = _letters.Select(letter => Outline(letter.Rows)).Prepend([]).ToList(); // the first one stands for what is missing
        // Offsets into glyf, one more than there are outlines, as a glyph's length is the distance
        // to the next offset. The empty outline 0 makes the list begin with 0, 0. They are four
        // bytes long, as the 1 near the end of head declares.
        var places = new Bytes().Long(0);
        foreach (var end in outlines.Select((_, i) => outlines.Take(i + 1).Sum(outline => outline.Length))) places.Long(end);
        return Join(
            ("cmap", Letters()),
            ("glyf", [.. outlines.SelectMany(outline => outline)]),
            ("head", new Bytes().Long(0x00010000).Long(0).Long(0).Long(0x5F0F3CF5).Short(0, Em * Pixel).Long(0).Long(0).Long(0).Long(0)
                .Short(0, 0, Em * Pixel, Em * Pixel, 0, 8, 2, 1, 0).ToArray()),
            ("hhea", new Bytes().Long(0x00010000)
                .Short(Em * Pixel, 0, 0, advance * Pixel, 0, 0, Em * Pixel, 1, 0, 0, 0, 0, 0, 0, 0, outlines.Count).ToArray()),
            ("hmtx", [.. outlines.SelectMany(_ => new Bytes().Short(advance * Pixel, 0).ToArray())]),
            ("loca", places.ToArray()),
            ("maxp", new Bytes().Long(0x00010000).Short(outlines.Count, 4 * Em * Em, Em * Em, 0, 0, 2, 0, 0, 0, 0, 0, 0, 0, 0).ToArray()));
    }

    /// <summary>Each row of neighbours is a rectangle.</summary>
    private static byte[] Outline(string[] rows)
    {
        var corners = new List<(int X, int Y)>();
        for (var row = 0; row < rows.Length; row++)
        {
            var (low, high) = ((rows.Length - row - 1) * Pixel, (rows.Length - row) * Pixel);
            for (var start = rows[row].IndexOf('#'); start >= 0;)
            {
                // The added '.' ends a run that reaches the right edge: in "##.#" the runs are 0
                // to 2 and 3 to 4.
                var end = (rows[row] + '.').IndexOf('.', start);
                corners.AddRange([(start * Pixel, low), (start * Pixel, high), (end * Pixel, high), (end * Pixel, low)]);
                start = rows[row].IndexOf('#', end);
            }
        }

        var outline = new Bytes().Short(corners.Count / 4, 0, 0, rows[0].Length * Pixel, rows.Length * Pixel);
        for (var i = 3; i < corners.Count; i += 4) outline.Short(i);
        outline.Short(0);
        // Flag 1 is a point on the curve. As the flags for short or repeated coordinates are not
        // set, each number below is a two-byte difference from the point before.
        foreach (var _ in corners) outline.Byte(1);
        for (var i = 0; i < corners.Count; i++) outline.Short(corners[i].X - (i > 0 ? corners[i - 1].X : 0));
        for (var i = 0; i < corners.Count; i++) outline.Short(corners[i].Y - (i > 0 ? corners[i - 1].Y : 0));
        return outline.ToArray();
    }

    private byte[] Letters()
    {
        var table = new Bytes().Short(0, 1, 3, 10).Long(12).Short(12, 0).Long(16 + (12 * _letters.Count)).Long(0).Long(_letters.Count);
        for (var i = 0; i < _letters.Count; i++) table.Long(_letters[i].Letter).Long(_letters[i].Letter).Long(i + 1);
        return table.ToArray();
    }

    private static byte[] Join(params (string Name, byte[] Content)[] tables)
    {
        // 64 and 2 belong to the largest power of two in the table count, four entries of 16
        // bytes, and so hold for four to seven tables.
        var head = new Bytes().Long(0x00010000).Short(tables.Length, 64, 2, (tables.Length * 16) - 64);
        // Content begins behind 12 bytes of header and 16 per entry, at 124 for seven tables. That
        // divides by four, so ToArray adds no padding that would shift it.
        var at = 12 + (tables.Length * 16);
        foreach (var (name, content) in tables)
        {
            foreach (var letter in name) head.Byte(letter);
            head.Long(0).Long(at).Long(content.Length);
            at += content.Length;
        }

        return [.. head.ToArray(), .. tables.SelectMany(table => table.Content)];
    }

    /// <summary>Font files count from the largest byte down. Every piece is padded to four bytes.</summary>
    private sealed class Bytes
    {
        private readonly List<byte> _all = [];

        public Bytes Byte(int value)
        {
            _all.Add((byte)value);
            return this;
        }

        public Bytes Short(params int[] values)
        {
            foreach (var value in values) Byte(value >> 8).Byte(value);
            return this;
        }

        public Bytes Long(long value)
        {
            Span<byte> four = stackalloc byte[4];
            BinaryPrimitives.WriteUInt32BigEndian(four, (uint)value);
            _all.AddRange(four);
            return this;
        }

        /// <summary>
        /// A count of 10 gives -10 &amp; 3 = 2 zero bytes; a multiple of four gives none.
        /// </summary>
        public byte[] ToArray() => [.. _all, .. new byte[-_all.Count & 3]];
    }
}
