/*
 * Leads the watermill through its states: asleep, open, working, short of goods, full, ready and
 * upgraded, and then shows two of its windows again in German. Visit sets level and stocks before
 * each stage, because they decide which picture comes out. Recipes are dragged by finger onto the
 * popup's drop area. ReachLevel and Restore are internal, and prepare a game for such pictures
 * without playing up to them.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Buildings.Production.Popup;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>The old mill: its recipes and places, what lacks, and a better mill.</summary>
public sealed class WorkshopStop : ITourStop
{
    private const int Wheat = 80;
    private const int Wood = 30;

    public int Order => 350;

    public void Visit(Album album)
    {
        using var game = TestGame.Start(options => (options.Picture, options.Island) = (Album.Size, "Base"));
        game.TapTitleAway();
        ReachLevel(game, 9);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Coin, 640);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Gem, 31);
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, Wheat, 12);
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, Wood, 1);
        // Level and stocks are set before the mill is restored; the returned map item is what each
        // production popup below is opened for.
        var mill = Restore(game, "Watermill");
        game.Seconds(4);
        album.Add(game, "asleep");

        game.Get<PopupManager>().Queue(new ProductionPopupData(mill));
        game.Seconds(1);
        album.Add(game, "open");

        var finger = game.Loop.Finger;
        // Measured once while the popup is open, and used again after it is reopened and after the
        // change of language. It holds only as long as the drop area keeps its place on the
        // screen.
        var place = PlaceOf(game.Get<PopupManager>().GetActivePopup<ProductionPopup>()!.DragEndArea.Rect());
        finger.Press(game.PlaceOf("Recipe_160"));
        finger.SlideTo(place, 0.4f);
        // The finger is still down here, so the picture shows the recipe in mid-drag.
        game.Seconds(0.3f);
        album.Add(game, "drag");
        finger.Release();
        game.Seconds(0.7f);
        album.Add(game, "begun");
        game.Seconds(3);

        finger.Press(game.PlaceOf("Recipe_60"));
        finger.SlideTo(place, 0.4f);
        finger.Release();
        game.Seconds(1);
        album.Add(game, "missing");

        game.Press(Key.Escape);
        // Two more of the recipe begun above, three in all, fill the places for the "full"
        // picture.
        Start(game, 160, place);
        Start(game, 160, place);
        album.Add(game, "full");
        game.Press(Key.Escape);
        game.Seconds(1.5f);
        album.Add(game, "calls");
        // Long enough for the started recipes to be done before the "ready" picture.
        game.Seconds(100);
        album.Add(game, "ready");

        ReachLevel(game, 14);
        game.Get<PopupManager>().Queue(new ProductionPopupData(mill));
        game.Seconds(1);
        game.Get<PopupManager>().GetActivePopup<ProductionPopup>()!.SlotArea.OpenUpgradePopup(-1);
        game.Seconds(1);
        album.Add(game, "upgrade");
        game.Tap("BuffButton");
        game.Seconds(0.5f);
        album.Add(game, "upgrade-bubble");
        // Hides what is open, waits three seconds and asks again, so that a popup which appears
        // after another has closed is hidden too.
        for (; game.Get<PopupManager>().IsAnyPopupOpen(); game.Seconds(3)) game.Get<PopupManager>().HideActivePopups();

        // German words are long.
        game.Get<LocalizationManager>().ChangeLanguage("de");
        game.Seconds(1);
        // With only 2 wheat left, the recipe that could begin before now leads to the picture of
        // missing goods.
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, Wheat, 2);
        game.Get<PopupManager>().Queue(new ProductionPopupData(mill));
        game.Seconds(1);
        Start(game, 160, place);
        album.Add(game, "missing-de");
        game.Get<PopupManager>().GetActivePopup<ProductionPopup>()!.SlotArea.OpenUpgradePopup(-1);
        game.Seconds(1);
        album.Add(game, "upgrade-de");
    }

    /// <summary>The middle of it, where a finger meets it.</summary>
    private static Vector2 PlaceOf(RectTransform area)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        area.WorldCorners(corners);
        // Corners 0 and 2 lie opposite each other, so half their sum is the middle: (100, 200) and
        // (300, 260) give (200, 230).
        return new Vector2(corners[0].X + corners[2].X, corners[0].Y + corners[2].Y) / 2;
    }

    /// <summary>
    /// Needs an open production popup that shows the recipe. It drags the recipe to the place and
    /// waits, but doesn't check whether production began.
    /// </summary>
    private static void Start(TestGame game, int recipe, Vector2 place)
    {
        game.Loop.Finger.Press(game.PlaceOf($"Recipe_{recipe}"));
        game.Loop.Finger.SlideTo(place, 0.4f);
        game.Loop.Finger.Release();
        game.Seconds(1.5f);
    }

    /// <summary>Puts the player at a level, without its celebration and rewards.</summary>
    internal static void ReachLevel(TestGame game, int level)
    {
        // The level must change between the two signals, which tell listeners that a cheat is at
        // work.
        var signals = game.Get<SignalBus>();
        signals.Fire<LevelCheatStartedSignal>();
        game.Get<LevelManager>().SetLevel(level);
        signals.Fire<LevelCheatFinishedSignal>();
        // Experience is set to match the level, using the target of the level below: for level 9,
        // that of level 8.
        game.Get<InventoryManager>().SetValue(
            ExchangeType.Score, ScoreType.Experience, game.Get<ExperienceManager>().GetExperienceTargetForLevel(level - 1));
    }

    /// <summary>Makes a building whole that the story still hides, and all that stands round it.</summary>
    internal static MapItem Restore(TestGame game, string subType)
    {
        const int reach = 20;
        var map = game.Get<MapLoadManager>().GetActiveMap()!;
        var definitions = game.Get<IMapPlacementDataManager>()
            .GetMapDataModel(map.MapDefinitions.Index)!.MapItemDefinitionsByMainPosition.Values.ToList();
        // Takes the first definition of this subtype; the active map must have one, or the next
        // line fails on null.
        var building = definitions.Find(item => item.ItemSubType == subType)!;
        game.Get<IRestorationManager>().AutoCompleteRestoration(building.MapIndex, building);
        game.Get<ICloudManager>().Clear();
        // Creates what is not yet visible and lies less than 20 from the building. The building
        // itself, at distance 0, is included, which the lookup at the end relies on.
        foreach (var item in definitions.Where(item => !map.MapItemsController.IsItemVisible(item)
            && (item.Rect.Position - building.Rect.Position).ToVector2().Length() < reach)) map.MapItemsController.CreateMapItem(item);
        game.Get<ICameraController>().SetPositionAndZoom(building.Rect.Position, 0.15f);
        return map.MapItemsController.GetMapItemAtCell(building.Rect.Position)!;
    }
}
