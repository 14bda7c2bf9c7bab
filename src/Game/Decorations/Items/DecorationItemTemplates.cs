using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Decorations.Items;

/// <summary>
/// The objects of decorations. Their rows name a "picture" of the map, and what moves at it: see <see cref="MapItemFigure"/>. One with
/// a "scene" tells it to whoever taps it, once the player has done its "quest".
/// </summary>
public static class DecorationItemTemplates
{
    public const string Kind = "DecorationItem";

    public static void Register() => Templates.AddKind(Kind, (b, row) =>
    {
        var item = New(b, row.Name, row.Fields.GetProperty("picture").GetString()!);
        if (row.Fields.TryGetProperty("scene", out var scene))
        {
            var telling = item.Object.Add<TellingDecorationItemBehaviour>();
            (telling.Scene, telling.QuestId) = (scene.GetString()!, row.Fields.GetProperty("quest").GetInt32());
            item.Behaviours.Add(telling);
            item.Behaviours.Sort();
        }

        if (!row.Fields.TryGetProperty("figure", out var figure)) return item;
        item.Figure = new(b.New<Rig>("Figure", item.Transform), figure);
        item.Figure.Rig.SortingLayer = MapLayers.MapItem;
        item.Parts.Add(item.Figure);
        return item;
    });

    /// <summary>For a decoration that content has lost: a basket with a bow.</summary>
    public static Template<DecorationItem> Placeholder(string name) => new(name, b => New(b, name, "gift-basket"));

    private static DecorationItem New(Builder b, string name, string picture)
    {
        var item = b.New<DecorationItem>(name);
        var look = b.New("Look", item.Transform);
        (item.Renderer, item.Shadow) = (look.Add<SpriteRenderer>(), look.Add<SpriteRenderer>());
        (item.Renderer.SortingLayer, item.Shadow.SortingLayer) = (MapLayers.MapItem, MapLayers.Shadow);
        var outline = look.Add<PolygonCollider>();
        item.DecorationItemCollider = look.Add<MapItemCollider>();
        item.DecorationItemCollider.MeshCollider = outline;
        item.Anchor = b.New("Anchor", item.Transform).Transform;
        item.Parts.Add(new MapItemPicture(item.Renderer, item.Shadow, MapItemBuilder.WorldAtlas, [picture]));
        item.Parts.Add(new MapItemOutline(outline, item.Renderer, alwaysOnCells: false));
        item.Parts.Add(new MapItemAnchor(item.Renderer, top => item.Anchor.Position = top));
        item.Behaviours.Add(item.Object.Add<ClaimableDecorationItemBehaviour>());
        item.Behaviours.Add(item.Object.Add<IdleDecorationItemBehaviour>());
        return item;
    }
}
