using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Claimables.Popup;
using BrindleCove.Game.Buildings.Restoration.Popup;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Tests.Buildings;

public sealed class BuildingInSightTests
{
    [Fact]
    public void Ruins_and_wells_stand_beside_their_windows_on_screens_of_any_shape()
    {
        using var trade = new TradeGame();
        var game = trade.Whole;
        AssertInSight(well => new RestorationPopupData(well));
        trade.Building(TradeGame.Well);
        AssertInSight(well => new BoostClaimablePopupData(well));
        Assert.Empty(game.Errors);

        void AssertInSight(Func<MapItem, PopupData> about)
        {
            game.Loop.Window.Resize(new(1024, 768));
            var well = trade.Get<IMapPlacementDataManager>().GetMapDataModel("Base")!.MapItemDefinitionsByDefinitionId[TradeGame.Well];
            var popup = trade.Get<PopupManager>().Show(about(
                trade.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(well.Rect.Position)!))!;
            foreach (var size in (Vector2I[])[new(1024, 768), new(1920, 1080), new(720, 1000), new(1024, 768)])
            {
                game.Loop.Window.Resize(size);
                game.Seconds(1);
                var (window, place) = (UIUtils.GetWorldRect(popup.Frame().Window), game.PlaceOnMap(TradeGame.Well));
                var room = 0.1f * Screen.Size.X; // for half of the building
                Assert.True(place.X + room < window.X || place.Y - room > window.YMax, $"{place} lies behind {window} of {popup}");
            }
            trade.Get<PopupManager>().Hide(popup);
            game.Seconds(1);
        }
    }
}
