using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Items.Looks;

/// <summary>Of boats that are no items of the map.</summary>
public static class FloatingPicture
{
    /// <summary>The picture, and its shadow on the water. Nothing on land covers it.</summary>
    public static void AddFloatingPicture(this SceneObject boat, string name, MapItemTemplateManager templates)
    {
        var (picture, shadow) = (boat.Add<SpriteRenderer>(), boat.Add<SpriteRenderer>());
        (picture.SortingLayer, picture.Order, shadow.SortingLayer) = (MapLayers.MapItem, short.MaxValue, MapLayers.Shadow);
        picture.Sprite = templates.GetSprite(new(name, MapItemBuilder.WorldAtlas));
        shadow.Sprite = templates.GetSprite(new(name + MapItemPicture.ShadowEnding, MapItemBuilder.WorldAtlas));
    }
}
