using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Farming.Popup;
using BrindleCove.Game.Buildings.Restoration.Popup;
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Buildings.Sail.Popup;
using BrindleCove.Game.Decorations.Popup;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.List;

namespace BrindleCove.Game.Tests.Buildings;

/// <summary>Windows that leave the island bright, so that one may want to touch it.</summary>
public sealed class OutsideTouchTests
{
    private static readonly Vector2 Beside = new(0.05f, 0.5f);

    [Fact]
    public void A_touch_beside_a_window_ends_it_and_reaches_nothing_else()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var popups = game.Get<PopupManager>();
        game.Get<ISailManager>().HardSetStage(ItemOf(MapItemType.SailBuilding).Definition, 1); // there is something left to build
        PopupData[] windows =
        [
            new RestorationPopupData(ItemOf(MapItemType.RestorableBuilding)), new SailUpgradePopupData(ItemOf(MapItemType.SailBuilding)),
            new DecorationPopupData(ItemOf(MapItemType.DecorationSlot)),
        ];
        foreach (var window in windows)
        {
            popups.Show(window);
            game.Seconds(1);
            Assert.True(popups.IsOpen(window.Name));
            game.Loop.Finger.Tap(Beside * Screen.Size);
            game.Seconds(1);
            Assert.False(popups.IsOpen(window.Name));
            if (popups.IsAnyPopupOpen()) game.Press(Key.Enter); // a neighbour has brought what the ruin lacks
            game.Seconds(1);
        }

        MapItem ItemOf(MapItemType type) =>
            game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems().First(item => item.Definition.ItemType == type);
    }

    /// <summary>Wherever the field lies: here below the list.</summary>
    [Theory]
    [InlineData(0.05f)]
    [InlineData(0.5f)]
    public void Seeds_cover_no_quest(float zoom)
    {
        using var game = StartAtHome();
        var bed = LookAtEmptyBed(game, zoom);
        var rows = Scenes.All<QuestAreaItem>().Where(row => row.IsVisible).Select(row => UIUtils.GetWorldRect(row.Button.Rect())).ToList();
        Assert.NotEmpty(rows);
        game.Drag(Screen.Size / 2, (Screen.Size / 2) + rows[0].Center - new Vector2(0, Screen.Size.Y * 0.2f) - PlaceOf(bed));
        game.Seconds(2);
        game.Get<PopupManager>().Show(new FarmPopupData(bed));
        game.Seconds(1);
        var menu = game.Get<PopupManager>().GetActivePopup<FarmPopup>()!.RecipeSelectArea;
        Assert.NotEmpty(menu.SelectItems);
        RectTransform[] things = [.. menu.SelectItems.Select(seed => seed.Rect()), menu.InfoArea.Root.RectTransform];
        Assert.All(things, thing => Assert.DoesNotContain(rows, row => row.Overlaps(UIUtils.GetWorldRect(thing))));
    }

    [Fact]
    public void A_click_beside_the_seeds_does_at_once_what_it_says()
    {
        using var game = StartAtHome();
        var bed = LookAtEmptyBed(game, 0.5f);
        game.Get<PopupManager>().Show(new FarmPopupData(bed));
        game.Seconds(1);
        var market = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .First(item => item.Definition.ItemType == MapItemType.MerchantBuilding);
        game.Get<ICameraController>().SetPositionAndZoom(market.Definition.Rect.Position, 0.1f);
        game.Seconds(1);
        game.Loop.Finger.Tap(game.PlaceOnMap(market.Definition.Id!));
        game.RunUntil(() => game.IsShown("MerchantPopup"), maxSeconds: 3);
        Assert.False(game.IsShown("FarmPopup"));
        Assert.Empty(game.Errors);
    }

    private static Vector2 PlaceOf(MapItem item) => Camera.Main!.WorldToScreen(item.GetRectCenterWorldPosition());

    private static TestGame StartAtHome() => TestGame.Start(options => options.Island = "Base");

    private static MapItem LookAtEmptyBed(TestGame game, float zoom)
    {
        game.TapTitleAway();
        game.Seconds(1);
        var bed = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .First(item => item.Definition.ItemType == MapItemType.FarmBuilding);
        game.Get<IFarmManager>().GetFarmModel(bed.Definition).State = FarmState.Empty;
        game.Get<ICameraController>().SetPositionAndZoom(bed.Definition.Rect.Position, zoom);
        game.Seconds(1);
        return bed;
    }
}
