using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Map.Interaction;

/// <summary>Finds what the player could clear next.</summary>
public sealed class ClearableItems
{
    /// <summary>Beyond the size of the item from which the search starts.</summary>
    private const int SearchRadius = 30;

    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly INavigationManager _navigationManager = null!;
    [Inject] private readonly MetaManager _metaManager = null!;
    [Inject] private readonly MapItemInfoManager _mapItemInfoManager = null!;
    [Inject] private readonly IMapItemRequirementChecker _requirementChecker = null!;
    [Inject] private readonly IMapInteractionManager _mapInteractionManager = null!;
    [Inject] private readonly ItemsInSight _itemsInSight = null!;
    [Inject] private readonly Ornaments _ornaments = null!;

    /// <summary>One can walk up to it, and it is an ordinary thing: no building, encounter or other kind with rules of its own.</summary>
    public bool IsReachableBasicItem(MapItemDefinition definition) =>
        definition.ItemType.IsBasicMapItem() && _navigationManager.CanReach(definition);

    /// <summary>All that could be cleared on this map, also what can't be touched just now.</summary>
    public IEnumerable<MapItem> FindAll() => _mapPlacementDataManager.GetActiveMapDataModel() is { } map
        ? map.MapItemDefinitionsByMainPosition.Values.Select(definition => FindInteractable(definition, evenIfLocked: true))
            .OfType<MapItem>()
        : [];

    /// <summary>From anywhere on the map.</summary>
    /// <param name="count">So many at most.</param>
    /// <param name="filter">What else must hold.</param>
    public List<MapItem> GetRandomInteractableItems(int count, Func<MapItem, bool>? filter = null)
    {
        var found = new List<MapItem>();
        if (count <= 0 || _mapPlacementDataManager.GetActiveMapDataModel() is not { } map) return found;
        var definitions = map.MapItemDefinitionsByMainPosition.Values.ToList();
        Chance.Looks.Shuffle(definitions);
        foreach (var definition in definitions)
        {
            if (FindInteractable(definition) is not { } item || filter?.Invoke(item) == false) continue;
            found.Add(item);
            if (found.Count == count) break;
        }

        return found;
    }

    /// <summary>Something that the player can see, and no ornament.</summary>
    /// <param name="definition">Where the search starts.</param>
    /// <param name="evenIfLocked">Also what can't be touched just now.</param>
    public MapItem? FindNearest(MapItemDefinition definition, bool evenIfLocked = false)
    {
        var rect = definition.Rect;
        var center = new Vector2I((int)rect.Center.X, (int)rect.Center.Y);
        return _mapLoadManager.GetActiveMapIndex() is { } map
            && _mapPlacementDataManager.GetNearestMapItemDefinition(
                map, center, Math.Max(rect.Width, rect.Height) + SearchRadius,
                candidate => candidate != definition && FindInteractable(candidate, evenIfLocked) is { } item
                    && !_ornaments.Contains(item) && _itemsInSight.Sees(item)) is { } nearest
            ? ItemAt(nearest)
            : null;
    }

    /// <summary>None if nobody can clear it now.</summary>
    public MapItem? FindInteractable(MapItemDefinition definition, bool evenIfLocked = false) =>
        ItemAt(definition) is { } item && _mapItemInfoManager.GetInfo(definition) != null && IsReadyForInteraction(definition)
        && IsReachableBasicItem(definition) && (evenIfLocked || !_mapInteractionManager.IsMapItemLocked(item))
            ? item
            : null;

    private MapItem? ItemAt(MapItemDefinition definition) =>
        _mapLoadManager.GetActiveMap()?.MapItemsController.Find(definition);

    private bool IsReadyForInteraction(MapItemDefinition definition) =>
        _requirementChecker.IsLevelRequirementReady(definition) && !_metaManager.IsHeldBack(definition);
}
