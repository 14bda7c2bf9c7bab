using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Decorations.Items;

/// <summary>The objects of decorations. Their rows name a "picture" and, if it isn't one of the map's, its "atlas".</summary>
public static class DecorationItemTemplates
{
    public const string Kind = "DecorationItem";

    /// <summary>Icons are drawn for windows: on the map they are half as large, and stand in the middle of their cell.</summary>
    private const float IconScale = 0.9f;
    private static readonly Vector3 MiddleOfCell = new(0, 0.62f, 0);

    public static void Register() => Templates.AddKind(Kind, (b, row) => New(
        b, row.Name, row.Fields.GetProperty("picture").GetString()!,
        row.Fields.TryGetProperty("atlas", out var atlas) ? atlas.GetString()! : MapItemBuilder.WorldAtlas));

    /// <summary>For a decoration that content has lost: a parcel.</summary>
    public static Template<DecorationItem> Placeholder(string name) => new(name, b => New(b, name, "gift", "icons"));

    private static DecorationItem New(Builder b, string name, string picture, string atlas)
    {
        var item = b.New<DecorationItem>(name);
        var look = b.New("Look", item.Transform);
        if (atlas != MapItemBuilder.WorldAtlas) (look.Transform.LocalScale, look.Transform.LocalPosition) = (new(IconScale), MiddleOfCell);
        (item.Renderer, item.Shadow) = (look.Add<SpriteRenderer>(), look.Add<SpriteRenderer>());
        (item.Renderer.SortingLayer, item.Shadow.SortingLayer) = (MapLayers.MapItem, MapLayers.Shadow);
        var outline = look.Add<PolygonCollider>();
        item.DecorationItemCollider = look.Add<MapItemCollider>();
        item.DecorationItemCollider.MeshCollider = outline;
        item.Anchor = b.New("Anchor", item.Transform).Transform;
        item.Parts.Add(new MapItemPicture(item.Renderer, item.Shadow, atlas, [picture]));
        item.Parts.Add(new MapItemOutline(outline, item.Renderer, alwaysOnCells: false));
        item.Parts.Add(new MapItemAnchor(item.Renderer, top => item.Anchor.Position = top));
        item.Behaviours.Add(item.Object.Add<ClaimableDecorationItemBehaviour>());
        item.Behaviours.Add(item.Object.Add<IdleDecorationItemBehaviour>());
        return item;
    }
}
