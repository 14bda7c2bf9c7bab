/*
 * Draws the larger buildings deep in the fog as faint sprites in one mesh. Find picks them from
 * the map and asks for their sprites, and Show makes quads of those already loaded. A sprite may
 * arrive after Show, so its arrival draws again with the field kept from there.
 */
using BrindleCove.Framework.Ui.Sprites;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Clouds;

/// <summary>The buildings that wait in the fog: one sees them as faint shapes long before one gets there.</summary>
internal sealed class FogShapes : Component
{
    /// <summary>In cells. Smaller things don't show.</summary>
    private const int LeastArea = 6;

    private static readonly Color Faint = new(0.44f, 0.46f, 0.88f, 0.38f);

    private readonly Dictionary<string, Sprite> _sprites = new(StringComparer.Ordinal);
    private List<MapItemDefinition> _buildings = [];
    private CloudField? _field;
    private QuadMesh _mesh = null!; // made by OnCreate

    public float Transition { get => _mesh.Transition; set => _mesh.Transition = value; }

    public void Find(UnifiedMapDataModel map)
    {
        // The area counts cells: 2 by 3 makes 6 and is taken, 1 by 5 is not.
        _buildings = [.. map.MapItemDefinitionsByMainPosition.Values.Where(item =>
            item.ItemType.IsBuilding() && !item.ItemType.IsFarmBuilding() && !item.ItemType.IsTreeFarmBed()
                && item.Rect.Width * item.Rect.Height >= LeastArea)];
        // Buildings of one subtype share a sprite, so a name is asked for once, and not again when
        // an earlier map has loaded it.
        foreach (var name in _buildings.Select(building => building.ItemSubType).Distinct().Where(name => !_sprites.ContainsKey(name)))
        {
            Assets.Load<Sprite>(DynamicSpriteBundleNames.BUILDING_THUMBNAILS_BUNDLENAME, name, sprite =>
            {
                if (sprite == null || !this.IsAlive()) return;
                _sprites[name] = sprite;
                if (_field != null) Show(_field);
            });
        }
    }

    public void Show(CloudField field)
    {
        _field = field;
        _mesh.SetQuads([.. _buildings.Where(building => _sprites.ContainsKey(building.ItemSubType)).Select(building =>
        {
            // First what was seen, then what will be: a building that is no longer deep goes from
            // its sprite to null.
            var (place, sprite) = (field.PlaceAt(building.Rect.Position), _sprites[building.ItemSubType]);
            return new Quad(new(building.Rect.X, 0, building.Rect.Y), place.WasDeep ? sprite : null, place.IsDeep ? sprite : null);
        })]);
    }

    /// <summary>
    /// Loaded sprites stay for the next map. Without a field, one that arrives late draws nothing.
    /// </summary>
    public void Clear()
    {
        (_buildings, _field) = ([], null);
        _mesh.SetQuads([]);
    }

    protected override void OnCreate()
    {
        _mesh = Object.Add<QuadMesh>();
        (_mesh.SortingLayer, _mesh.Order, _mesh.Tint) = (MapLayers.Cloud, 1, Faint);
    }
}
