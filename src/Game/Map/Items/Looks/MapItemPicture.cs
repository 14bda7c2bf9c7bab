using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Map.Items.Looks;

/// <summary>
/// A picture of an item with its shadow. Of several that only differ in their drawing each place has its own, the same
/// one on every machine and at every start.
/// </summary>
public sealed class MapItemPicture(SpriteRenderer renderer, SpriteRenderer shadow, string atlas, IReadOnlyList<string> names) : IMapItemPart
{
    public const string ShadowEnding = "-shadow";

    /// <summary>What is reflected in open water throws a shadow on ice.</summary>
    public const string ShadowOnIceEnding = "-on-ice";

    /// <summary>What is higher than this share of its width stands.</summary>
    private const float StandingShape = 0.85f;

    public SpriteRenderer Renderer => renderer;

    public void Fit(MapItemDefinition definition, Func<SpriteNameAtlasTuple, Sprite?> sprites)
    {
        var name = Choose(names, definition);
        renderer.Sprite = sprites(new(name, atlas));
        shadow.Sprite = sprites(new(name + ShadowEnding, atlas));
        shadow.FlipX = definition.Flipped && renderer.Sprite is { Area: var area } && IsStanding(area.Width, area.Height);
    }

    /// <summary>Mirrored, it still has its shadow on the side away from the sun.</summary>
    public static bool IsStanding(float width, float height) => height > width * StandingShape;

    /// <summary>The one that stands in this place.</summary>
    public static T Choose<T>(IReadOnlyList<T> pictures, MapItemDefinition definition) =>
        pictures[Scatter(definition.Rect.Position, pictures.Count)];

    /// <summary>Mixes the numbers without any visible pattern. Neighbours may get the same one.</summary>
    private static int Scatter(Vector2I cell, int count)
    {
        if (count == 1) return 0;
        var mixed = CellSeed.Of(cell);
        mixed = (mixed ^ (mixed >> 13)) * 1274126177u;
        return (int)((mixed ^ (mixed >> 16)) % (uint)count);
    }
}
