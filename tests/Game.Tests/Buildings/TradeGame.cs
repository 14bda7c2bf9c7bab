/*
 * Starts a complete test game for the building tests and offers short ways into it. The
 * constructor prepares the content, fills the storage and taps the title away, so a test can act
 * at once. Building and MendAll then restore ruins and let game time pass, while Board and Berths
 * look their models up anew at each use. Disposing it disposes the game underneath, so each test
 * holds it in a using declaration.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.CargoPort;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Buildings.Merchant.Popup;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Start;

namespace BrindleCove.Game.Tests.Buildings;

/// <summary>The whole game with its shipped content on the home island, where trade has begun and the storage is full.</summary>
internal sealed class TradeGame : IDisposable
{
    /// <summary>
    /// The building names are keys into MapItemDefinitionsByDefinitionId of the home island. Each
    /// begins with the item type and sub type, as in TavernBuilding and BaseTavern, which quest
    /// parameters name separately.
    /// </summary>
    public const string Market = "MerchantBuilding_Merchant_1_1";
    public const string Tavern = "TavernBuilding_BaseTavern_1_1";
    public const string Port = "CargoPortBuilding_PortBuilding_1_1";
    public const string Coop = "AnimalBuilding_Poultry_1_1";
    public const string Well = "ClaimableBuilding_WishingWell_1_1";
    private const string Home = "Base";
    /// <summary>
    /// How much there is of each resource that is not hidden. Tests can reckon from this number,
    /// because the constructor sets the amount instead of adding to it.
    /// </summary>
    public const int Stock = 60;

    /// <summary>Frames until everything is on the disk.</summary>
    public const int LongEnough = 1200;

    public const int Egg = 140;
    public const int Wheat = 80;
    public const int EggsForPella = 928;

    /// <param name="change">Of the content.</param>
    /// <param name="wantsGemOffers">See <see cref="TestGameOptions.WantsGemOffers"/>.</param>
    /// <param name="level">Of the player.</param>
    /// <param name="configure">Whatever else is different.</param>
    public TradeGame(Action<TestContent>? change = null, bool wantsGemOffers = true, int level = OpenIsland.HighLevel,
        Action<TestGameOptions>? configure = null)
    {
        Whole = TestGame.Start(options =>
        {
            (options.Island, options.Level, options.WantsGemOffers) = (Home, level, wantsGemOffers);
            options.Content = content =>
            {
                // Land and fog are cleared before the caller's change runs, so that change works
                // on the opened island and has the last word.
                content.ClearLand(Home);
                content.LiftFog(Home);
                change?.Invoke(content);
            };
            // Runs after the settings above, so whatever it assigns replaces the island, level or
            // gem offers chosen there.
            configure?.Invoke(options);
        });
        // The kind is ExchangeType.ResourceItem for them all, and the Type of the info serves as
        // the sub type.
        foreach (var info in Get<ResourceItemManager>().GetAllResourceItemInfos()
            .Where(info => info.Category != ResourceItemCategory.Hidden))
            Set(ExchangeType.ResourceItem, info.Type, Stock); // hidden ones are tokens, which carry the player along a track of gifts
        Set(ExchangeType.Score, ScoreType.Gem, 500);
        Set(ExchangeType.Score, ScoreType.Coin, 20000);
        Whole.TapTitleAway();
    }

    public TestGame Whole { get; }
    /// <summary>
    /// The exclamation mark only quiets the compiler. If the manager has no model for the building,
    /// the null comes out at its first use in the test.
    /// </summary>
    public MerchantModel Board => Get<IMerchantManager>().GetMerchantModel(Home, Market)!;
    public CargoPortModel Berths => Get<ICargoPortManager>().GetCargoPortModel(Home, Port)!;

    public T Get<T>() => Whole.Get<T>();
    public void Set(int type, int subType, int value) => Get<InventoryManager>().SetValue(type, subType, value);
    public int Count(ExchangeData thing) => Whole.Count(thing.Type, thing.SubType);
    public int Coins => Whole.Count(ExchangeType.Score, ScoreType.Coin);
    public int Gems => Whole.Count(ExchangeType.Score, ScoreType.Gem);
    public int Experience => Whole.Count(ExchangeType.Score, ScoreType.Experience);

    /// <summary>Restored, if it was a ruin.</summary>
    public MapItemDefinition Building(string id)
    {
        // The id must exist on the home island, since the lookup has no fallback.
        var building = Get<IMapPlacementDataManager>().GetMapDataModel(Home)!.MapItemDefinitionsByDefinitionId[id];
        Mend(building);
        // As if somebody had looked at it
        if (building.ItemType == MapItemType.MerchantBuilding) Get<IMerchantManager>().CheckInitial(building);
        // These two seconds pass at every call, even if the building was whole already. Calling
        // this in the middle of a test therefore also moves running timers on.
        Whole.Seconds(2);
        return building;
    }

    /// <summary>No ruin is left on the island.</summary>
    public void MendAll()
    {
        // Goes over a copy, so that restoring a building cannot disturb the loop. The wait comes
        // once after all of them, not once for each.
        foreach (var building in Get<IMapPlacementDataManager>().GetMapDataModel(Home)!.MapItemDefinitionsByDefinitionId.Values.ToList())
            Mend(building);
        Whole.Seconds(2);
    }

    /// <summary>For what begins somewhere on the screen.</summary>
    public Transform Anywhere => Get<PopupManager>().Transform;

    public void LookAt(MapItemDefinition building)
    {
        Get<ICameraController>().SetPositionAndZoom(building.Rect.Position, 0.2f);
        // A few frames let the camera and what depends on it catch up before positions are read.
        Whole.Frames(3);
    }

    /// <summary>
    /// Single throws unless exactly one behaviour of this type is on the active map, so this suits
    /// only kinds that occur once.
    /// </summary>
    public T OnMap<T>() =>
        Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems().SelectMany(item => item.Behavivours).OfType<T>().Single();

    /// <summary>Takes a note from the board.</summary>
    public void Choose(MerchantOrderModel order)
    {
        // The merchant window must be open already, and First throws if no note on it holds this
        // order.
        Get<PopupManager>().GetActivePopup<MerchantPopup>()!.GetOrderItems().First(note => note.GetOrderModel() == order)
            .SetSelection(true, false);
        Whole.Seconds(0.5f);
    }

    public void Dispose() => Whole.Dispose();

    /// <summary>
    /// Does nothing to a building that is already whole, so Building may be called repeatedly for
    /// the same id.
    /// </summary>
    private void Mend(MapItemDefinition building)
    {
        var restorations = Get<IRestorationManager>();
        if (!restorations.IsWhole(building)) restorations.AutoCompleteRestoration(building.MapIndex, building);
    }
}
