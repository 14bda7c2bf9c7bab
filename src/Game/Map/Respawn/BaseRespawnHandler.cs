using BrindleCove.Game.Map.Characters.LastStates;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;

namespace BrindleCove.Game.Map.Respawn;

/// <summary>What can come back, and how: as the designers put it there, on a place that is still free.</summary>
public abstract class BaseRespawnHandler : Service, IMapItemRespawnHandler
{
    [Inject] protected readonly IMapPlacementDataManager MapPlacementDataManager = null!;
    [Inject] protected readonly INavigationManager NavigationManager = null!;
    [Inject] private readonly ICharacterLastStateManager _characterLastStateManager = null!;

    public abstract void RespawnMapItems(string mapIndex);

    /// <summary>Puts the item back into the data of its map. It has no object yet.</summary>
    protected void RespawnMapItem(MapItemDefinition itemDefinition) => MapPlacementDataManager.AddMapItem(itemDefinition);

    protected UnifiedMapDataModel MapOf(string mapIndex) =>
        MapPlacementDataManager.GetMapDataModel(mapIndex) ?? throw new InvalidOperationException($"The map \"{mapIndex}\" isn't loaded");

    protected bool IsPresent(MapItemDefinition definition) =>
        MapOf(definition.MapIndex).MapItemDefinitionsByDefinitionId.ContainsKey(definition.Id!);

    /// <summary>Gone, nothing stands on its place, and nobody was last seen there.</summary>
    protected virtual bool CanReturn(MapItemDefinition definition)
    {
        if (IsPresent(definition)) return false;
        var taken = MapOf(definition.MapIndex).MapItemDefinitionsByRectPositions;
        foreach (var cell in definition.Rect)
        {
            if (taken.ContainsKey(cell)) return false;
        }

        return !_characterLastStateManager.GetCharacterLastStatesOfMap(definition.MapIndex)
            .Any(person => definition.Rect.Contains(person.LastPosition));
    }

    protected bool IsWithinReach(MapItemDefinition definition, NavigationGroupType group) =>
        NavigationManager.IsAnyNeighbourInNavGroup(definition.MapIndex, definition.Rect, group, allowDirtiedMap: false);
}
