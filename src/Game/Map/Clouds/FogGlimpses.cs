using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Map.Clouds;

/// <summary>
/// The buildings that the player may find next shine through the fog, the fainter the deeper they lie. They are only seen, and can't be
/// touched. Smaller things, as a cart or a signpost, would look as if the fog had forgotten them, and beds of trees as if they lay on it.
/// </summary>
public sealed class FogGlimpses
{
    /// <summary>Cells from open land. Beyond them nothing is seen.</summary>
    private const float Reach = 26;
    private const float Strongest = 0.42f;
    private const float Faintest = 0.14f;

    /// <summary>In units. Nobody would know smaller things again.</summary>
    private const float LeastWidth = 2.2f;

    [Inject] private readonly ItemPortraits _portraits = null!;
    [Inject] private readonly MetaManager _metaManager = null!;

    private readonly Dictionary<MapItemDefinition, Sprite?> _pictures = [];
    private readonly List<Glimpse> _glimpses = [];
    private readonly List<Glimpse> _before = [];

    private readonly record struct Glimpse(MapItemDefinition Item, Sprite Picture, float Opacity);

    /// <summary>Another map comes.</summary>
    public void Forget()
    {
        _pictures.Clear();
        _glimpses.Clear();
        _before.Clear();
    }

    /// <summary>What is to be seen from now on. What was seen before stays known until <see cref="Settle"/>.</summary>
    internal void Look(UnifiedMapDataModel map, CloudField field)
    {
        _glimpses.Clear();
        foreach (var item in map.MapItemDefinitionsByMainPosition.Values.Where(item => IsWorthIt(item, map)))
        {
            var distance = field.DistanceToOpenLand(item.Rect.Center);
            if (distance < Reach
                && PictureOf(item) is { } picture && picture.Area.Width > LeastWidth && IsUnderFog(item, picture, field))
                _glimpses.Add(new(item, picture, float.Lerp(Strongest, Faintest, distance / Reach)));
        }
    }

    public void Settle()
    {
        _before.Clear();
        _before.AddRange(_glimpses);
    }

    /// <summary>From back to front.</summary>
    internal void AddTo(List<Quad> quads)
    {
        foreach (var glimpse in _before.Except(_glimpses)) quads.Add(Draw(glimpse, before: true, now: false));
        foreach (var glimpse in _glimpses) quads.Add(Draw(glimpse, _before.Contains(glimpse), now: true));
        quads.Sort((a, b) => DepthOf(b).CompareTo(DepthOf(a)));
    }

    /// <summary>What lies farther back has more of it.</summary>
    internal static float DepthOf(in Quad quad) => quad.Position.X + quad.Position.Z;

    private static Quad Draw(in Glimpse glimpse, bool before, bool now)
    {
        var (item, picture) = (glimpse.Item, glimpse.Picture);
        return new(item.GetLocalPosition(), before ? picture : null, now ? picture : null)
        {
            Opacity = glimpse.Opacity,
            KeepsSize = true,
            FlipX = item.Flipped,
        };
    }

    /// <summary>Not what the map shows by itself, or what the story hides.</summary>
    private bool IsWorthIt(MapItemDefinition item, UnifiedMapDataModel map) =>
        (item.ItemType.IsLevelUpShowBuilding() || item.ItemType == MapItemType.RestorableBuilding)
        && item.ItemType != MapItemType.TreeFarmBed
        && map.CloudsModel!.IsHidden(item.Rect.Position) && !map.CellsWith(MetaType.VisibleUnderCloud).Overlaps(item.Rect)
        && !_metaManager.IsHiddenByStory(item);

    private Sprite? PictureOf(MapItemDefinition item)
    {
        if (!_pictures.TryGetValue(item, out var picture)) _pictures.Add(item, picture = _portraits.FindUntouched(item));
        return picture;
    }

    /// <summary>All of the picture: high things would rise out of the fog into the land behind it.</summary>
    private static bool IsUnderFog(MapItemDefinition item, Sprite picture, CloudField field)
    {
        var area = picture.Area;
        return IsFoggyAt(area.X, 0) && IsFoggyAt(area.XMax, 0) && IsFoggyAt(area.X, area.YMax) && IsFoggyAt(area.XMax, area.YMax);

        // A cell is twice as wide as it is high, and x and y run to the upper right and the upper left.
        bool IsFoggyAt(float right, float up)
        {
            var (aside, back) = (right * MapConstants.TileWidthInUnits / 2, up * MapConstants.TileWidthInUnits);
            return field.IsFoggyOver(new(item.Rect.X + back + aside, item.Rect.Y + back - aside));
        }
    }
}
