namespace BrindleCove.Game.Map.Scene;

/// <summary>
/// A picture of an item with its shadow. Of several that only differ in their drawing each place has its own, the same
/// one on every machine and at every start.
/// </summary>
public sealed class MapItemPicture(SpriteRenderer renderer, SpriteRenderer? shadow, IReadOnlyList<(Sprite? Picture, Sprite? Shadow)> variants)
{
    public SpriteRenderer Renderer => renderer;

    public void Choose(Vector2I cell)
    {
        var (picture, itsShadow) = variants[Scatter(cell, variants.Count)];
        renderer.Sprite = picture;
        if (shadow != null) shadow.Sprite = itsShadow;
    }

    /// <summary>Neighbours get different numbers, without any visible pattern.</summary>
    private static int Scatter(Vector2I cell, int count)
    {
        if (count == 1) return 0;
        var mixed = ((uint)cell.X * 73856093u) ^ ((uint)cell.Y * 19349663u);
        mixed = (mixed ^ (mixed >> 13)) * 1274126177u;
        return (int)((mixed ^ (mixed >> 16)) % (uint)count);
    }
}
