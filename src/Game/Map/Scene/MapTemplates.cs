/*
 * Teaches the template system two kinds of rows, items and whole maps, so Register has to run
 * before such a row is built. NewMap makes the root of a map and hangs ground, scenery and items
 * under it, tying them together by their properties. NewGroundPicture adds three empty meshes,
 * which get their pieces when the map is started, and NewGround makes one touchable surface for
 * each entry of the row's "ground".
 */
using BrindleCove.Game.Map.Interaction.Colliders;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Looks;

namespace BrindleCove.Game.Map.Scene;

/// <summary>What the rows of maps and items can ask for.</summary>
public static class MapTemplates
{
    /// <summary>An item that stands there until it is cleared; see <see cref="MapItemBuilder"/>.</summary>
    public const string SpriteItem = "MapItem.Sprite";

    /// <summary>A whole map; the field "ground" lists {"kind", "rects"}: which cells are water, rock and so on.</summary>
    public const string Map = "ProcessedMap";

    public static void Register()
    {
        Templates.AddKind(SpriteItem, MapItemBuilder.NewMapItem);
        Templates.AddKind(Map, NewMap);
    }

    private static ProcessedMap NewMap(Builder builder, AssetRow row)
    {
        var map = builder.New<ProcessedMap>(row.Name);
        map.GroundCollidersController = builder.New<GroundCollidersController>("Ground", map.Transform);
        map.StaticItemsController = builder.New<StaticItemsController>("Scenery", map.Transform);
        map.StaticItemsController.ProcessedMap = map;
        // Made before the ground surfaces, because NewGround takes the far mesh from it.
        map.StaticItemsController.GroundPicture = NewGroundPicture(builder, map.StaticItemsController.Transform);
        map.MapItemsController = builder.New<MapItemsController>("MapItems", map.Transform);
        // A map without this field gets no surfaces, so IsWater and IsWet are false for all its
        // cells.
        if (!row.Fields.TryGetProperty("ground", out var ground)) return map;
        foreach (var area in ground.EnumerateArray())
        {
            // The kind must be spelt as in GroundColliderType, or Enum.Parse throws; a rect with
            // fewer than four numbers throws as well.
            map.GroundCollidersController.Colliders.Add(NewGround(
                builder, map, Enum.Parse<GroundColliderType>(area.GetProperty("kind").GetString()!),
                [.. area.GetProperty("rects").EnumerateArray().Select(rect => new Rect(
                    rect[0].GetSingle(), rect[1].GetSingle(), rect[2].GetSingle(), rect[3].GetSingle()))]));
        }

        return map;
    }

    private static GroundCollider NewGround(Builder builder, ProcessedMap map, GroundColliderType kind, Rect[] areas)
    {
        var ground = builder.New<GroundCollider>(kind.ToString(), map.GroundCollidersController.Transform);
        // IsWet and IsWater only look at plane colliders, so another kind here would be invisible
        // to them.
        var plane = ground.Object.Add<PlaneCollider>();
        plane.Areas = areas;
        plane.DrawnBy = map.StaticItemsController.GroundPicture.Far;
        (ground.GroundColliderType, ground.Collider) = (kind, plane);
        return ground;
    }

    private static GroundPicture NewGroundPicture(Builder builder, Transform parent)
    {
        var picture = builder.New<GroundPicture>("GroundPicture", parent);
        (picture.Far, picture.Half, picture.Full) = (NewMesh("Far", 0), NewMesh("Half", 1), NewMesh("Full", 2));
        return picture;

        QuadMesh NewMesh(string name, int order)
        {
            var mesh = builder.New<QuadMesh>(name, picture.Transform);
            (mesh.SortingLayer, mesh.Order) = (MapLayers.Ground, order);
            return mesh;
        }
    }
}
