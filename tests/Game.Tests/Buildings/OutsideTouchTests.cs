using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Restoration.Popup;
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Buildings.Sail.Popup;
using BrindleCove.Game.Decorations.Popup;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;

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
}
