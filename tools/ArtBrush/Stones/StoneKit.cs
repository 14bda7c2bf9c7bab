/*
 * Mixes Stone and Grey half and half, shade by shade, for the stone painters.
 */
namespace BrindleCove.ArtBrush.Stones;

/// <summary>Colours of sunny stone.</summary>
public static class StoneKit
{
    public static readonly string[] Warm = [.. Palette.Stone.Zip(Palette.Grey, (a, b) => Palette.Mix(a, b, .5))];
}
