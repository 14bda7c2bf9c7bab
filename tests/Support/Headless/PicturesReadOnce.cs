using System.Collections.Concurrent;
using BrindleCove.Engine.Graphics.Loading;
using SkiaSharp;

namespace BrindleCove.Support.Headless;

/// <summary>All tests of a process look at the same pixels: unpacking them is much of the work of a start that draws.</summary>
internal static class PicturesReadOnce
{
    private static readonly ConcurrentDictionary<string, Lazy<SKImage>> Known = new(StringComparer.Ordinal);

    /// <summary>The tiles of the ground, which aren't PNG files, are too many to keep.</summary>
    public static SKImage Read(string path)
    {
        if (Path.GetExtension(path) != ".png") return PictureFile.Read(path);
        using var pixels = Known.GetOrAdd(SharedFile.OriginalOf(path), file => new(() => PictureFile.Read(file))).Value.PeekPixels();
        return SKImage.FromPixels(pixels);
    }
}
