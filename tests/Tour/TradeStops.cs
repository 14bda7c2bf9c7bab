/*
 * Takes the pictures of trade on the home island: market, tavern, port, and the map with its
 * shortcuts. Each stop gets a well-stocked game from TradeShots.Start and finds its buildings
 * through Building, which restores ruins first. The stops mix taps with direct calls to the
 * managers, and where a picture needs a shortage they set single stocks low again. Since each stop
 * has its own game, such changes don't reach the next one.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.CargoPort;
using BrindleCove.Game.Buildings.CargoPort.Popup;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Buildings.Merchant.Popup;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.Taverns;
using BrindleCove.Game.Buildings.Taverns.Popup;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>The market: its board, the stall in its states, the chest.</summary>
public sealed class MarketStop : ITourStop
{
    public int Order => 410;

    public void Visit(Album album)
    {
        using var game = TradeShots.Start();
        var market = game.Building("MerchantBuilding_Merchant_1_1");
        game.Get<PopupManager>().Show(new MerchantPopupData(market));
        game.Seconds(1.5f);
        album.Add(game, "market");
        game.Tap("CompleteButton");
        game.Seconds(1.5f);
        album.Add(game, "market-packing");
        game.Seconds(5);
        game.Tap("ChestButton");
        game.Seconds(0.6f);
        album.Add(game, "market-chest");
        game.Press(Key.Escape);
        game.Tap("DeleteButton");
        game.Seconds(1);
        album.Add(game, "market-question");
        game.Press(Key.Escape);
        game.Seconds(1);

        // Kept for the rest of the visit: the order to delete and the one to run short are both
        // taken from this model.
        var board = game.Get<IMerchantManager>().GetMerchantModel(market.MapIndex, market.Id!)!;
        game.Get<IMerchantManager>().DeleteOrder(board.Orders[0]);
        game.Seconds(1);
        album.Add(game, "market-nobody");
        var goods = game.Get<ResourceItemManager>();
        // Passes over the first place, whose order was just deleted, and takes the first order
        // whose goods all have a gem value. First throws if there is none.
        var lacking = board.Orders.Skip(1).First(order => order.Requirements.All(item => goods.GetGemValue(item.Type, item.SubType) > 0));
        // SetValue replaces the amount, so each of these goods falls from the 60 of TradeShots to
        // 1.
        foreach (var item in lacking.Requirements) game.Get<InventoryManager>().SetValue(item.Type, item.SubType, 1);
        game.Get<PopupManager>().GetActivePopup<MerchantPopup>()!.GetOrderItems()
            .First(note => note.GetOrderModel() == lacking).SetSelection(true, false);
        game.Seconds(1);
        album.Add(game, "market-lacking");
        game.Tap("CompleteButton");
        game.Seconds(1);
        album.Add(game, "missing-goods");
        game.Press(Key.Escape);
        game.Seconds(1);
        // The second Escape is for the market itself, which is opened afresh below.
        game.Press(Key.Escape);
        game.Seconds(1);

        game.Get<PopupManager>().Show(new MerchantPopupData(market));
        game.Seconds(1);
        game.Tap("FilmNote");
        game.Seconds(1);
        album.Add(game, "market-film");
        game.Tap("WatchAdButton");
        game.Seconds(1);
        album.Add(game, "market-film-question");
    }
}

/// <summary>The kitchen, open and closed.</summary>
public sealed class TavernStop : ITourStop
{
    public int Order => 420;

    public void Visit(Album album)
    {
        using var game = TradeShots.Start();
        var tavern = game.Building("TavernBuilding_BaseTavern_1_1");
        game.Get<PopupManager>().Show(new TavernPopupData(tavern));
        game.Seconds(1.5f);
        album.Add(game, "tavern");
        game.Tap("CookButton");
        game.Seconds(0.6f);
        album.Add(game, "tavern-cooking");
        game.Seconds(2);
        game.Tap("InfoButton");
        game.Seconds(1);
        album.Add(game, "tavern-info");
        game.Press(Key.Escape);
        game.Seconds(1);
        // With the tap above, this makes ten taps on CookButton before the picture of the closed
        // kitchen.
        for (var i = 0; i < 9; i++)
        {
            game.RunUntil(() => game.Get<ITavernManager>().IsAnyOrderCookable(tavern), maxSeconds: 5);
            game.Tap("CookButton");
            game.Seconds(1);
            // A gift can come after any round, and its picture carries the round's index: one in
            // the third round becomes "tavern-gift-2". It must be gone before the next tap on
            // CookButton.
            if (game.IsShown("AnimatedRewardPopup"))
            {
                game.Seconds(2);
                album.Add(game, $"tavern-gift-{i}");
                game.Press(Key.Enter);
                game.RunUntil(() => !game.IsShown("AnimatedRewardPopup"));
            }

            game.Seconds(1.5f);
        }

        album.Add(game, "tavern-closed");
    }
}

/// <summary>The port: a ship to buy, barrels to load, a voyage, and what comes back.</summary>
public sealed class PortStop : ITourStop
{
    public int Order => 430;

    public void Visit(Album album)
    {
        // Gem offers are wanted here because calling the ship back, further down, is paid in gems.
        using var game = TradeShots.Start(wantsGemOffers: true);
        var building = game.Building("CargoPortBuilding_PortBuilding_1_1");
        var ports = game.Get<ICargoPortManager>();
        game.Get<PopupManager>().Show(new CargoPortPopupData(building));
        game.Seconds(1);
        album.Add(game, "port-new");
        var port = ports.GetCargoPortModel(building.MapIndex, building.Id!)!;
        game.TapIn("Quay", "BuyShipButton");
        game.Seconds(3);
        album.Add(game, "port-bought");
        game.TapIn("Quay", "InfoButton");
        game.Seconds(0.6f);
        album.Add(game, "port-info");
        game.Get<PopupManager>().GetActivePopup<CargoPortPopup>()!.CloseInfoBubble();
        game.Seconds(0.5f);
        game.TapIn("Barrel", "barrel-open");
        game.Seconds(0.6f);
        album.Add(game, "port-load");
        game.Tap("LoadButton");
        game.Seconds(1);
        // Completes the second order of the first ship through the manager, without dragging or
        // tapping; the popup's transform goes along as an argument.
        ports.CompleteOrder(port, port.Slots[0], port.Slots[0].Orders[1], game.Get<PopupManager>()
            .GetActivePopup<CargoPortPopup>()!.Transform);
        game.Seconds(3);
        album.Add(game, "port-away");
        game.Tap("CallBackButton");
        game.Seconds(0.5f);
        game.AgreeToSpendGems();
        game.Seconds(3);
        album.Add(game, "port-back");

        // Buys the second ship directly, before its orders are read on the next line.
        ports.BuyNewVehicle(port, port.Slots[1]);
        // Orders without requirements are left out, as the first requirement is read right after.
        var last = port.Slots[1].Orders.Last(order => order.Requirements.Count > 0);
        // Leaves 1 of the wanted good and, below, 150 coins in place of whatever remained of 60
        // and 20000, so that the barrel lacks something.
        game.Get<InventoryManager>().SetValue(last.Requirements[0].Type, last.Requirements[0].SubType, 1);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Coin, 150);
        // The port is closed and opened again, so that its popup is built from the lowered stocks.
        game.Press(Key.Escape);
        game.Seconds(1);
        game.Get<PopupManager>().Show(new CargoPortPopupData(building));
        game.Seconds(1);
        // Vehicle 1 belongs to slot 1, bought above. The barrel is found by its order, not by its
        // position.
        game.Get<PopupManager>().GetActivePopup<CargoPortPopup>()!.GetVehicles()[1].GetOrderItems()
            .First(barrel => barrel.GetOrderModel() == last).Item.Clicked.Invoke();
        game.Seconds(1);
        album.Add(game, "port-lacking");
    }
}

/// <summary>Where trade happens on the home island, and the shortcuts to it.</summary>
public sealed class TradeMapStop : ITourStop
{
    public int Order => 440;

    public void Visit(Album album)
    {
        using var game = TradeShots.Start();
        var ports = game.Get<ICargoPortManager>();
        var port = game.Building("CargoPortBuilding_PortBuilding_1_1");
        game.Get<IMerchantManager>().CheckInitial(game.Building("MerchantBuilding_Merchant_1_1"));
        // The port's model can be used without opening its popup, so the ships are bought and
        // loaded entirely through the manager.
        var berths = ports.GetCargoPortModel(port.MapIndex, port.Id!)!;
        foreach (var berth in berths.Slots) ports.BuyNewVehicle(berths, berth);
        // The first order of the second ship stays open while the others are completed. ToList
        // copies them first, so that completing one can't disturb the loop.
        foreach (var barrel in berths.Slots[1].Orders.Skip(1).ToList())
            ports.CompleteOrder(berths, berths.Slots[1], barrel, game.Get<PopupManager>().Transform);
        foreach (var (id, name) in new[]
        {
            ("MerchantBuilding_Merchant_1_1", "market"), ("TavernBuilding_BaseTavern_1_1", "tavern"),
            ("CargoPortBuilding_PortBuilding_1_1", "port"),
            ("ClaimableBuilding_WishingWell_1_1", "well"),
        })
        {
            // Building lets two seconds pass before the camera moves, and two more follow before
            // the picture.
            game.Get<ICameraController>().SetPositionAndZoom(game.Building(id).Rect.Position, 0.1f);
            game.Seconds(2);
            album.Add(game, "map-" + name);
        }

        var well = game.Building("ClaimableBuilding_WishingWell_1_1");
        // The well's definition only says where it stands; clicking needs the item on the map,
        // found by its cell.
        var item = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(well.Rect.Position)!;
        foreach (var name in new[] { "rests", "boost" })
        {
            // Handlers are called in turn until one returns true, and those after it are not
            // called. The same click is made twice: the first gives "well-rests", the second
            // "well-boost".
            _ = item.Behavivours.Exists(behaviour => behaviour.MapItemOnClickHandler());
            game.Seconds(1.5f);
            album.Add(game, "well-" + name);
        }

        game.Press(Key.Escape);
        game.Seconds(1);
        game.Tap("ShortcutsButton");
        game.Seconds(1);
        album.Add(game, "shortcuts");
    }
}

/// <summary>
/// Building looks only in the map data of "Base", so it belongs with a game from Start, which
/// chooses that island.
/// </summary>
internal static class TradeShots
{
    /// <summary>Somebody rich, on the home island.</summary>
    public static TestGame Start(bool wantsGemOffers = false)
    {
        var game = TestGame.Start(options => (options.Picture, options.Island, options.WantsGemOffers, options.Content) =
            (Album.Size, "Base", wantsGemOffers, content => content.LiftFog("Base")));
        var inventory = game.Get<InventoryManager>();
        // Gives 60 of each resource item the game knows; gems and coins are scores and are set
        // separately.
        foreach (var info in game.Get<ResourceItemManager>().GetAllResourceItemInfos())
            inventory.SetValue(ExchangeType.ResourceItem, info.Type, 60);
        inventory.SetValue(ExchangeType.Score, ScoreType.Gem, 500);
        inventory.SetValue(ExchangeType.Score, ScoreType.Coin, 20000);
        game.TapTitleAway();
        return game;
    }

    /// <summary>Restored, if it was a ruin.</summary>
    public static MapItemDefinition Building(this TestGame game, string id)
    {
        var building = game.Get<IMapPlacementDataManager>().GetMapDataModel("Base")!.MapItemDefinitionsByDefinitionId[id];
        var restorations = game.Get<IRestorationManager>();
        // A building that is already whole is left alone, so asking twice is harmless to it but
        // costs two more seconds each time. TradeMapStop asks for the port once for its model and
        // again for the camera.
        if (!restorations.IsWhole(building)) restorations.AutoCompleteRestoration(building.MapIndex, building);
        game.Seconds(2);
        return building;
    }
}
