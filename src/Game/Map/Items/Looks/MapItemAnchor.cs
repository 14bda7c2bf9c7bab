using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Map.Items.Looks;

/// <summary>Finds the place for bubbles and pointers: the middle of the picture's upper edge, in the world.</summary>
public sealed class MapItemAnchor(SpriteRenderer picture, Action<Vector3> place) : IMapItemPart
{
    public void Fit(MapItemDefinition definition, Func<SpriteNameAtlasTuple, Sprite?> sprites)
    {
        if (picture.Sprite is { Area: var area }) place(picture.Transform.ToWorld(new(area.Center.X, area.YMax, 0)));
    }
}
