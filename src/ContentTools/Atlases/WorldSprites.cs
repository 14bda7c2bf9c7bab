using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Painting;
using SkiaSharp;

namespace BrindleCove.ContentTools.Atlases;

/// <summary>Sprites of things that stand on the map: the picture and, by its side, the shadow, which is drawn under everything.</summary>
public static class WorldSprites
{
    /// <summary>Shadows are soft: half their size shows the same.</summary>
    private const float ShadowSharpness = 0.5f;

    /// <summary>A cell is a diamond of 128 pixels, and its side measures one unit of the world.</summary>
    public static readonly float PixelsPerUnit = 128 / MathF.Sqrt(2);

    /// <param name="isReflected">The water below it shows it upside down.</param>
    public static IEnumerable<BakedSprite> Bake(SvgPicture picture, float scale = 1, bool isReflected = false)
    {
        var thing = BakedSprite.Trimmed(picture.Name, picture.Body(), picture.Box, picture.Foot, scale, PixelsPerUnit * scale);
        if (picture.HasShadow) LowSun.Light(thing.Pixels, scale);
        yield return thing with
        {
            Outline = Silhouette.Of(thing.Pixels, thing.Pivot, thing.PixelsPerUnit),
            Painted = Silhouette.SquaresOf(thing.Pixels),
        };
        if (!picture.HasShadow) yield break;
        if (isReflected) yield return BelowThing(MapItemPicture.ShadowEnding, Reflection.Of(picture));
        yield return BelowThing(
            isReflected ? MapItemPicture.ShadowOnIceEnding : MapItemPicture.ShadowEnding, LowSun.Shadow(picture));

        BakedSprite BelowThing(string ending, (SKPicture Drawing, SKRect Box) below) =>
            BakedSprite.Trimmed(picture.Name + ending, below.Drawing, below.Box, picture.Foot, ShadowSharpness,
                PixelsPerUnit * ShadowSharpness);
    }
}
