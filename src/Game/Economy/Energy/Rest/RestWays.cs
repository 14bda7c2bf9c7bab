using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Furnaces;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Common.PowerUps;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Economy.Energy.Rest;

/// <summary>Something that goes on without energy, or brings some.</summary>
/// <param name="Icon">Its picture.</param>
/// <param name="Text">A text key.</param>
/// <param name="Amount">So many of it the player has, for the text.</param>
/// <param name="Go">Leads there, or takes it in hand.</param>
public sealed record RestWay(string Icon, string Text, int Amount, Action Go)
{
    public string[] Replacements => ["amount", Amount.ToString(CultureInfo.InvariantCulture)];
}

/// <summary>Knows what a tired player has, the quickest help first. None of it costs gems.</summary>
public sealed class RestWays
{
    [Inject] private readonly ClearableItems _clearableItems = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly IPowerUpManager _powerUpManager = null!;
    [Inject] private readonly DynamiteLock _dynamiteLock = null!;
    [Inject] private readonly IFurnaceManager _furnaceManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly ICloudManager _cloudManager = null!;
    [Inject] private readonly ITaskHintHelper _taskHintHelper = null!;

    /// <summary>The way there would cost energy.</summary>
    private bool IsMarketInFog =>
        _mapPlacementDataManager.GetMapDataModel(_mapLoadManager.GetActiveMapIndex())?.MapItemDefinitionsByDefinitionId.Values
            .FirstOrDefault(item => item.ItemType == MapItemType.MerchantBuilding) is { } market
        && _cloudManager.IsCovered(market.Rect.Position);

    public IEnumerable<RestWay> Find()
    {
        // The window may be too short for all ways, and only these can't be found on the island
        foreach (var kind in Dynamites.Kinds)
            if (_dynamiteLock.IsOpen && _inventoryManager.GetValue(ExchangeType.PowerUp, kind) is > 0 and var owned)
                yield return new(Dynamites.PictureOf(kind), "rest.dynamite", owned, () => _powerUpManager.UseDynamite(kind));
        if (_clearableItems.FindAll().FirstOrDefault(item => item.Definition.ItemType == MapItemType.Chest) is { Definition: var chest })
            yield return new("task-chest", "rest.chest", 1, () => _taskHintHelper.ShowPosition(chest.MapIndex, chest.Rect.Position));
        if (_furnaceManager.FindOpenFishingCabin() is { } cabin)
            yield return new("bait", "rest.cabin", 1, () => _taskHintHelper.ShowMapItem(MapItemType.FurnaceBuilding, cabin.ItemSubType));
        if (!MapTypeHelper.IsTutorialMap(_mapLoadManager.GetActiveMapIndex()) && !IsMarketInFog) // on the first island nobody lives
            yield return new("task-order", "rest.work", 1, () => _taskHintHelper.ShowMapItem(MapItemType.MerchantBuilding, null));
    }
}
