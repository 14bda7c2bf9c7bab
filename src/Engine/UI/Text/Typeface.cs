using System.Collections.Concurrent;
using HarfBuzzSharp;
using SkiaSharp;
using SkiaSharp.HarfBuzz;

namespace BrindleCove.Engine.UI.Text;

/// <summary>A font file, ready for shaping and drawing. It never changes, so that all loops of a process can share it.</summary>
internal sealed class Typeface
{
    private static readonly ConcurrentDictionary<string, Lazy<Typeface>> Shipped = new(StringComparer.Ordinal);

    private readonly HarfBuzzSharp.Font _shaper;
    private readonly SKFont _probe;

    public Typeface(SKTypeface skia)
    {
        Skia = skia;
        UnitsPerEm = skia.UnitsPerEm > 0 ? skia.UnitsPerEm : 1000;
        using var blob = skia.OpenStream(out var index).ToHarfBuzzBlob(); // keeps the stream, and reads from it as long as the shaper lives
        using var face = new Face(blob, index) { UnitsPerEm = UnitsPerEm };
        _shaper = new HarfBuzzSharp.Font(face);
        _shaper.SetScale(UnitsPerEm, UnitsPerEm);
        _shaper.SetFunctionsOpenType();

        _probe = new SKFont(skia, 1000);
        _probe.GetFontMetrics(out var metrics);
        Ascent = -metrics.Ascent / 1000;
        Descent = metrics.Descent / 1000;
    }

    public SKTypeface Skia { get; }
    public int UnitsPerEm { get; }

    /// <summary>Above and below the baseline, in shares of the size.</summary>
    public float Ascent { get; }
    public float Descent { get; }

    /// <summary>One of the fonts in the program's own folder.</summary>
    public static Typeface Load(string name) => Shipped.GetOrAdd(name, n => new Lazy<Typeface>(() => Read(n))).Value;

    public bool Has(int character) => _probe.ContainsGlyph(character);

    public void Shape(HarfBuzzSharp.Buffer buffer) => _shaper.Shape(buffer);

    private static Typeface Read(string name)
    {
        var file = Path.Combine(AppContext.BaseDirectory, "Fonts", name + ".ttf");
        return new Typeface(SKTypeface.FromFile(file, 0)
            ?? throw new FileNotFoundException($"No font \"{name}\" beside the program", file));
    }
}
