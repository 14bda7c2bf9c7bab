using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Support;

/// <summary>For a look at something that lies behind a whole island of work.</summary>
public static class OpenGround
{
    /// <summary>
    /// Takes away everything that can be cleared, and the fog with it, until this item stands there. Gives it back. Others that are named
    /// stay, too.
    /// </summary>
    public static Game.Map.Items.MapItem Reveal(this TestGame game, string id, params IReadOnlyList<string> kept)
    {
        var placements = game.Get<IMapPlacementDataManager>();
        var map = placements.GetActiveMapDataModel()!;
        var items = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController;
        foreach (var definition in map.MapItemDefinitionsByDefinitionId.Values.Where(item => item.Id != id && !kept.Contains(item.Id!)
            && IsInTheWay(item)).ToList())
        {
            if (items.GetMapItemAtCell(definition.Rect.Position) is { } item) item.Object.SetActive(false);
            placements.RemoveMapItem(definition);
            items.RemoveMapItemFromLookupDictionary(definition);
        }

        game.Get<ICloudManager>().BuildCloudPositions(asyncWaitNavigationCalculations: false);
        game.Get<ICloudManager>().RefreshComponents();
        game.RunUntil(() => Find() != null, maxSeconds: 30);
        return Find()!;

        Game.Map.Items.MapItem? Find() => items.GetAllMapItems().Find(item => item.Definition.Id == id);
    }

    private static bool IsInTheWay(MapItemDefinition item) => item.ItemType.IsBasicMapItem();
}
