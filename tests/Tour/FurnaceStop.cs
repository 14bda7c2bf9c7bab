/*
 * Photographs places that are fed or worked: a campfire on GlimmerLake, and a cabin, a mine and a
 * stove on Base. VisitHome and VisitFire each start their own game, so neither sees the other's
 * stock. Within a game the pattern is the same: set the stock, restore the building, open its
 * popup, and use AddProgress to skip the long wait before the end.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Furnaces;
using BrindleCove.Game.Buildings.Furnaces.Popup;
using BrindleCove.Game.Buildings.Mines.Popup;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>The fishing cabin, from the first crumb to the catch, the old mine, and the fire by the lake.</summary>
public sealed class FurnaceStop : ITourStop
{
    private const int Lamp = 1680;
    private const int Wood = 30;
    private const int Cones = 1040;
    private const int Ember = 4740;

    public int Order => 360;

    public void Visit(Album album)
    {
        VisitHome(album);
        VisitFire(album);
    }

    private static void VisitFire(Album album)
    {
        using var game = TestGame.Start(options => (options.Picture, options.Island) = (Album.Size, "GlimmerLake"));
        game.TapTitleAway();
        // Ember is set to 0, so the popup also has a food that has run out.
        foreach (var (food, amount) in new[] { (Wood, 24), (Cones, 3), (Ember, 0) })
            game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, food, amount);
        var fire = WorkshopStop.Restore(game, "Campfire");
        game.Seconds(2);
        game.Get<PopupManager>().Queue(new WindowedFurnacePopupData(fire));
        game.Seconds(1);
        game.Tap($"Food_{Cones}");
        game.Seconds(1);
        album.Add(game, "fire");
        var prize = game.Get<IFurnaceManager>().GetFurnacePrizeInfo("Cocoa");
        // Adds all but 6 of the target on top of the first feeding, so the next one can fill the
        // fire. With a target of 100 this would add 94.
        game.Get<IFurnaceManager>().AddProgress(fire.Definition, prize.TargetProgress - 6);
        game.Tap($"Food_{Cones}");
        game.Seconds(1);
        album.Add(game, "fire-full");
        game.Seconds(3);
        // Enter answers the finished prize, and only afterwards is the resting fire photographed.
        game.Press(Key.Enter);
        game.Seconds(2);
        album.Add(game, "fire-rests");
        game.Press(Key.Escape);
        game.Seconds(1.5f);
        album.Add(game, "fire-sleeps");
    }

    private static void VisitHome(Album album)
    {
        using var game = TestGame.Start(options => (options.Picture, options.Island) = (Album.Size, "Base"));
        game.TapTitleAway();
        // The level is raised before the buildings are restored, which may depend on it.
        WorkshopStop.ReachLevel(game, 16);
        // The single Lamp is meant for one dig; the later "no-tool" picture relies on it being
        // used up. Food 140 is set to 0 to show an empty one.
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
        // The target is read from the prize the cabin is working on now, not from a fixed name as
        // with the fire, so it fits whichever prize that is.
        var target = game.Get<IFurnaceManager>()
            .GetFurnacePrizeInfo(game.Get<IFurnaceManager>().GetFurnaceModel(cabin.Definition)!.PrizeType).TargetProgress;
        // Leaves 21 to go, less what the first feeding brought: a target of 100 would add 79, and
        // the tap below completes it.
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
        // The lamp is dragged to the middle of the screen and photographed while still held; the
        // digging starts only with Release.
        finger.SlideTo(Screen.Size / 2, 0.4f);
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
        // The popup is opened again for the same mine, now without a lamp.
        game.Get<PopupManager>().Queue(new MinePopupData(mine));
        game.Seconds(1);
        album.Add(game, "no-tool");
        game.Press(Key.Escape);
        game.Seconds(1);

        var stove = WorkshopStop.Restore(game, "NutFurnace");
        game.Seconds(3.2f);
        album.Add(game, "stove");
        // CheckInitial comes before the progress, so that the stove has been set up when the 1000
        // are added.
        game.Get<IFurnaceManager>().CheckInitial(stove.Definition);
        game.Get<IFurnaceManager>().AddProgress(stove.Definition, 1000);
        game.Seconds(1);
        album.Add(game, "stove-rests");
    }
}
