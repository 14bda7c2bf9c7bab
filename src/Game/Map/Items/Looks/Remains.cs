/*
 * Leaves a picture behind where an item stood: the static call makes an object under the item's
 * parent, copies its rotation and scale, and draws the picture with the item's own order and
 * material.
 */
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Items.Looks;

/// <summary>What a cleared thing hung on. It stays in its place until the player leaves the island.</summary>
public sealed class Remains : Component
{
    private static readonly Template<Remains> Template = new("Remains", builder => builder.New<Remains>("Remains"));

    [Inject] private readonly MapItemTemplateManager _templateManager = null!;

    public static void Leave(MapItem item, string picture)
    {
        item.SetNormalView(); // it looked like something that goes
        var remains = Template.Create(item.Transform.Parent, item.Transform.Position);
        (remains.Transform.Rotation, remains.Transform.LocalScale) = (item.Transform.Rotation, item.Transform.LocalScale);
        // Comes after the return to the normal view, since the material is copied as the item has
        // it at that moment.
        remains.Show(item, picture);
    }

    private void Show(MapItem item, string name)
    {
        var (picture, shadow) = (Object.Add<SpriteRenderer>(), Object.Add<SpriteRenderer>());
        (picture.SortingLayer, picture.Order, picture.Material) = (MapLayers.MapItem, item.Renderers[0].Order, item.Renderers[0].Material);
        shadow.SortingLayer = MapLayers.Shadow;
        // With a single name nothing is chosen by place; the definition only decides whether the
        // shadow is mirrored.
        new MapItemPicture(picture, shadow, MapItemBuilder.WorldAtlas, [name]).Fit(item.Definition, _templateManager.GetSprite);
    }
}
