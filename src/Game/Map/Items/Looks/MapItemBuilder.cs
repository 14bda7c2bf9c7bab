using System.Text.Json;
using BrindleCove.Game.Map.Ambience;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items.Behaviours;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Items.Looks;

/// <summary>
/// Builds the objects of map items. A row of the content tells what one looks like; kinds that do more than stand there
/// begin with <see cref="NewMapItem"/> and add their behaviours.
/// </summary>
/// <remarks>
/// Fields of a row:
/// <list type="table">
/// <item><term>picture</term><description>its sprite, or a list of which each place takes one</description></item>
/// <item><term>floats</term><description>true: the picture hovers over its shadow</description></item>
/// <item><term>stages</term><description>in place of a picture: a sprite for each stage, of a building the ruin first</description></item>
/// <item><term>touch</term><description>"cells" if only its cells can be touched, not the picture above them; of stages that is the
/// first</description></item>
/// <item><term>flat</term><description>true: it lies on the ground, and people are drawn over it</description></item>
/// <item><term>atlas</term><description>"world" if it isn't said</description></item>
/// <item><term>bits</term><description>what flies about when it is cleared, if its type doesn't tell: one of <see
/// cref="ClearingEffects.ByName"/></description></item>
/// <item><term>remains</term><description>a picture of what it hung on, which stays when it is cleared, until the player leaves the
/// island</description></item>
/// <item><term>weather</term><description>"None", "Rainy" or "Snowy": what it is like on the island once this is mended or
/// cleared</description></item>
/// <item><term>quake</term><description>true: the ground trembles then</description></item>
/// <item><term>sleeper</term><description>who lies here asleep, and wakes when it is cleared</description></item>
/// <item><term>groupOf</term><description>of special chests: so many come and go together, else each by itself</description></item>
/// </list>
/// </remarks>
public static class MapItemBuilder
{
    /// <summary>Holds everything that stands on islands, so that each map draws from it.</summary>
    public const string WorldAtlas = "world";

    /// <summary>Below all shadows. There is room between for light that falls on the ground.</summary>
    private const int GroundPictureOrder = -10;

    private static readonly Clip FloatClip = Clip.Build(MapItemFloatAnimation.Float, 3.2f, clip => clip
        .Animate("", Property.Y, new(0, 0), new(1.6f, 0.2f, Ease.InOutSine), new(3.2f, 0, Ease.InOutSine)), loops: true);

    /// <summary>An item as its row describes it.</summary>
    public static MapItem NewMapItem(this Builder builder, AssetRow row)
    {
        var item = builder.New<MapItem>(row.Name);
        var atlas = Text(row, "atlas") ?? WorldAtlas;
        var onCells = Text(row, "touch") == "cells";
        if (row.Fields.TryGetProperty("stages", out var stages)) item.AddStages(builder, Texts(stages), atlas, onCells);
        else if (IsTrue(row, "floats")) item.AddFloatingPicture(builder, Texts(row.Fields.GetProperty("picture")), atlas, onCells);
        else if (row.Fields.TryGetProperty("picture", out var picture)) item.AddPicture(item.Object, Texts(picture), atlas, onCells);
        else item.AddOutline(item.Object, null, onCells: true);
        if (IsTrue(row, "flat")) item.LieFlat();
        item.AddNaturalElements(row);
        if (Text(row, "bits") is { } bits) item.ClearAnimationTemplate = ClearingEffects.ByName[bits];
        item.Remains = Text(row, "remains");
        if (Text(row, "sleeper") is { } sleeper) item.AddBehaviour<SleeperBehaviour>().Character = sleeper;
        return item;
    }

    /// <summary>One child for each stage; only the first one is shown.</summary>
    private static void AddStages(this MapItem item, Builder builder, IEnumerable<string> pictures, string atlas, bool onCells)
    {
        foreach (var picture in pictures)
        {
            var stage = builder.New("Stage" + item.StageRoots.Count, item.Transform);
            var renderer = item.AddPicture(stage, [picture], atlas, onCells && item.StageRoots.Count == 0);
            var anchor = builder.New("UIAnchor", stage.Transform).Transform;
            item.StageAnchors.Add(anchor);
            item.Parts.Add(new MapItemAnchor(renderer, top => anchor.Position = top));
            stage.SetActive(item.StageRoots.Count == 0);
            item.StageRoots.Add(stage);
        }
    }

    /// <summary>A picture with its shadow, and the place where it can be touched, all on one object.</summary>
    /// <param name="item">The item.</param>
    /// <param name="part">Its object or one below.</param>
    /// <param name="names">Of several, each place on the map takes one.</param>
    /// <param name="atlas">Where they are.</param>
    /// <param name="onCells">Only the cells can be touched.</param>
    /// <param name="ground">Where its shadow lies, if it doesn't move with the picture.</param>
    public static SpriteRenderer AddPicture(
        this MapItem item, SceneObject part, IReadOnlyList<string> names, string atlas = WorldAtlas, bool onCells = false,
        SceneObject? ground = null)
    {
        var picture = item.AddSprites(part, names, atlas, ground);
        item.AddOutline(part, picture, onCells);
        if (part == item.Object || ground == item.Object)
            item.Parts.Add(new MapItemAnchor(picture, top => item.UIAnchorOffset = top - item.Transform.Position));
        return picture;
    }

    /// <summary>The same without any place to touch.</summary>
    public static SpriteRenderer AddSprites(
        this MapItem item, SceneObject part, IReadOnlyList<string> names, string atlas = WorldAtlas, SceneObject? ground = null)
    {
        // The first renderer of an object decides what is touched first.
        var (picture, shadow) = (part.Add<SpriteRenderer>(), (ground ?? part).Add<SpriteRenderer>());
        shadow.SortingLayer = MapLayers.Shadow;
        item.Renderers.Add(picture);
        item.Shadows.Add(shadow);
        item.Parts.Add(new MapItemPicture(picture, shadow, atlas, names));
        return picture;
    }

    private static void AddFloatingPicture(
        this MapItem item, Builder builder, IReadOnlyList<string> names, string atlas, bool onCells)
    {
        var air = builder.New("Air", item.Transform);
        item.AddPicture(air, names, atlas, onCells, ground: item.Object);
        var player = air.Add<StatePlayer>();
        player.Graph.Add(FloatClip.Name, FloatClip);
        air.Add<MapItemFloatAnimation>().Animator = player;
    }

    /// <summary>As <see cref="AddPicture"/>, for what lies flat on the ground.</summary>
    public static void AddGroundPicture(this MapItem item, string name)
    {
        item.AddPicture(item.Object, [name], onCells: true);
        item.LieFlat();
    }

    /// <summary>People and their shadows are seen over its pictures, and what is near never hides behind them.</summary>
    private static void LieFlat(this MapItem item)
    {
        foreach (var shadow in item.Shadows) shadow.Order = GroundPictureOrder - 1;
        foreach (var picture in item.Renderers) (picture.SortingLayer, picture.Order) = (MapLayers.Shadow, GroundPictureOrder);
        item.Shadows.AddRange(item.Renderers);
        item.Renderers.Clear();
    }

    /// <summary>What moves at an item, as its row tells under "figure"; see <see cref="MapItemFigure"/>.</summary>
    public static Rig AddFigure(this MapItem item, Builder builder, SceneObject part, AssetRow row)
    {
        var rig = builder.New<Rig>("Figure", part.Transform);
        item.Renderers.Add(rig);
        item.Parts.Add(new MapItemFigure(rig, row.Fields.GetProperty("figure")));
        return rig;
    }

    public static T AddBehaviour<T>(this MapItem item) where T : MapItemBehaviour
    {
        var behaviour = item.Object.Add<T>();
        behaviour.MapItem = item;
        item.Behavivours.Add(behaviour);
        return behaviour;
    }

    private static void AddNaturalElements(this MapItem item, AssetRow row)
    {
        var (weather, quake) = (Text(row, "weather"), IsTrue(row, "quake"));
        if (weather == null && !quake) return;
        var behaviour = item.AddBehaviour<NaturalElementBehaviour>();
        behaviour.ActivateStationary = weather != null;
        if (weather != null) behaviour.StationaryElement = Enum.Parse<NaturalStationaryElementType>(weather);
        behaviour.ActivateMomentary = quake;
        if (quake) behaviour.MomentaryElement = NaturalMomentaryElementType.Earthquake;
    }

    /// <summary>The place where a part can be touched: its picture, or else the cells.</summary>
    public static MapItemCollider AddOutline(this MapItem item, SceneObject part, SpriteRenderer? picture, bool onCells = false,
        Vector2[]? drawn = null)
    {
        var outline = part.Add<PolygonCollider>();
        var touch = part.Add<MapItemCollider>();
        (touch.MapItem, touch.MeshCollider) = (item, outline);
        item.Colliders.Add(touch);
        item.Parts.Add(new MapItemOutline(outline, picture, onCells, drawn));
        return touch;
    }

    private static bool IsTrue(AssetRow row, string field) => row.Fields.TryGetProperty(field, out var value) && value.GetBoolean();
    private static string? Text(AssetRow row, string field) => row.Fields.TryGetProperty(field, out var value) ? value.GetString() : null;

    private static List<string> Texts(JsonElement value) =>
        value.ValueKind == JsonValueKind.Array ? [.. value.EnumerateArray().Select(text => text.GetString()!)] : [value.GetString()!];
}
