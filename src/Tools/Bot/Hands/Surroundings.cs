using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.List;

namespace BrindleCove.Tools.Bot.Hands;

/// <summary>What the machine player sees, and how it gets there.</summary>
public sealed class Surroundings(PlayerHands game)
{
    /// <summary>Something that is needed grows, rests or is made: there is nothing to do for it but wait.</summary>
    public bool IsWaiting { get; set; }

    /// <summary>What is needed lies somewhere behind all that stands here.</summary>
    public bool IsSearching { get; set; }

    /// <summary>Goods that the market's customers don't get, as something else needs them.</summary>
    public HashSet<int> Reserved { get; } = [];

    public string Map => game.Get<MapLoadManager>().GetActiveMapIndex() ?? "";
    public bool IsHome => MapTypeHelper.IsBaseMap(Map);

    /// <summary>For what begins somewhere on the screen.</summary>
    public Transform Anywhere => game.Get<PopupManager>().Transform;

    public int Coins => game.Count(ExchangeType.Score, ScoreType.Coin);

    public MapItem? At(Vector2I cell) => game.Get<MapLoadManager>().ItemAt(cell);

    /// <summary>Buildings and beds that can be used, as they are no ruins.</summary>
    public IEnumerable<MapItem> Working(MapItemType type, string? subType = null) => Standing(type, subType).Where(item => !IsRuin(item));

    public IEnumerable<MapItem> Things => game.Get<MapLoadManager>().GetActiveMap()?.MapItemsController.GetAllMapItems() ?? [];

    public IEnumerable<MapItem> Standing(MapItemType type, string? subType = null) => Things
        .Where(item => item.Definition.ItemType == type && (subType == null || item.Definition.ItemSubType == subType))
        .OrderBy(item => item.Definition.Id, StringComparer.Ordinal);

    public bool IsRuin(MapItem item) => !game.Get<IRestorationManager>().IsWhole(item.Definition);

    /// <summary>Somebody can walk up to it.</summary>
    public bool CanReach(MapItem item) => game.Get<INavigationManager>().CanReach(item.Definition);

    public bool Holds(ExchangeData price) => game.Get<InventoryManager>().GetValue(price.Type, price.SubType) >= price.Value;

    /// <summary>What is still to be handed over. Some of it may have been, in one window or another.</summary>
    public List<ExchangeData> Owed(IPartialProgressController owner, MapItemDefinition? building, IReadOnlyList<ExchangeData>? price) =>
        owner.GetPartialProgressModel(building) is { } begun
            ? game.Get<PartialProgressManager>().GetIncompleteRequirements(begun)
            : [.. price ?? []];

    /// <summary>Looks there and taps it. False: it can't be seen.</summary>
    public async ValueTask<bool> Touch(MapItem item)
    {
        if (await game.LookFor(item) is not { } place) return false;
        if (EventSystem.TopUiAt(place) != null && game.Get<StoryQuestsArea>().Details.Panel.IsShown())
        {
            await game.Press(Key.Escape); // a quest's card lies over it
            await game.Seconds(0.5f);
        }

        await game.Tap(place);
        await game.Seconds(1);
        return true;
    }

    /// <summary>Opens a window and presses its main button.</summary>
    public async ValueTask<bool> Accept(PopupData window)
    {
        game.Get<PopupManager>().Show(window);
        await game.Seconds(1);
        if (!game.Get<PopupManager>().IsAnyPopupOpen()) return false;
        await game.Press(Key.Enter);
        await game.Seconds(2);
        return true;
    }

    public async ValueTask<bool> Sail(string map)
    {
        var journey = game.Get<IExpeditionManager>();
        // From the first island a scene takes everybody home.
        if (Map == map || MapTypeHelper.IsTutorialMap(Map) || !journey.GetExpeditionState(map).IsStillToPlay()) return false;
        game.Do(() => journey.StartChangeExpedition(map));
        await game.Seconds(1);
        if (!journey.IsChangingExpedition()) return false;
        while (journey.IsChangingExpedition())
        {
            await game.Seconds(1);
            await game.Tap(Screen.Size * 0.5f); // the name of the island stays until then
        }

        return true;
    }
}
