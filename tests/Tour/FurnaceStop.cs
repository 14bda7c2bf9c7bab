using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Furnaces;
using BrindleCove.Game.Buildings.Furnaces.Popup;
using BrindleCove.Game.Buildings.Mines.Popup;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>The fishing cabin, from the first crumb to the catch, and the old mine.</summary>
public sealed class FurnaceStop : ITourStop
{
    private const int Lamp = 1680;

    public int Order => 360;

    public void Visit(Album album)
    {
        using var game = TestGame.Start(options => (options.Picture, options.Island) = (Album.Size, "Base"));
        game.TapTitleAway();
        WorkshopStop.ReachLevel(game, 16);
        foreach (var (food, amount) in new[] { (80, 6), (100, 5), (40, 2), (140, 0), (2200, 3), (Lamp, 1) })
            game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, food, amount);

        var cabin = WorkshopStop.Restore(game, "FishingCabin");
        game.Seconds(2);
        game.Get<PopupManager>().Queue(new ZoomedFurnacePopupData(cabin));
        game.Seconds(1);
        album.Add(game, "cabin");
        game.Tap("Food_2200");
        game.Seconds(1);
        album.Add(game, "fed");
        var target = game.Get<IFurnaceManager>().GetFurnacePrizeInfo(game.Get<IFurnaceManager>().GetFurnaceModel(cabin.Definition)!.PrizeType).TargetProgress;
        game.Get<IFurnaceManager>().AddProgress(cabin.Definition, target - 21);
        game.Tap("Food_2200");
        game.Seconds(2.5f);
        album.Add(game, "catch");
        game.Press(Key.Enter);
        game.Seconds(2);
        album.Add(game, "rest");
        game.Press(Key.Escape);
        game.Seconds(1);

        var mine = WorkshopStop.Restore(game, "Mine");
        game.Seconds(2);
        game.Get<PopupManager>().Queue(new MinePopupData(mine));
        game.Seconds(1);
        album.Add(game, "mine");
        var finger = game.Loop.Finger;
        finger.Press(game.PlaceOf($"Tool_{Lamp}"));
        finger.SlideTo(new(960, 540), 0.4f);
        game.Seconds(0.2f);
        album.Add(game, "mine-drag");
        finger.Release();
        game.Seconds(1);
        album.Add(game, "digging");
        game.Seconds(2);
        album.Add(game, "finds");
        game.TapIn("Find_0", "price-bubble-item");
        game.Seconds(0.5f);
        album.Add(game, "fetched");
        game.Seconds(2);
        game.Get<PopupManager>().Queue(new MinePopupData(mine));
        game.Seconds(1);
        album.Add(game, "no-tool");
    }
}
