using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story.TitleCards;

namespace BrindleCove.Game.Tests.Story;

public class FirstPictureTests
{
    [Fact]
    public void A_new_island_lies_below_a_sky_until_its_name_is_touched_away()
    {
        using var game = TestGame.Start(options => options.Island = "GardensOfGold");
        var (card, cameras) = (game.Get<MapDescriptorCinematic>(), game.Get<ICameraController>());
        game.RunUntil(() => card.IsWaitingForTouch);
        Assert.NotNull(cameras.GetCamera().Horizon);

        game.TapTitleAway();
        game.Seconds(1);
        Assert.Null(cameras.GetCamera().Horizon);
        var view = game.Get<MapLoadManager>().GetActiveMap()!.MapDefinitions.FirstView!;
        Assert.Equal(view.Zoom, cameras.CameraZoomController.GetNormalizedZoom(), 0.01f);
        Assert.Equal(view.Cell, cameras.CameraPositionController.GetCellPosition());
        Assert.Empty(game.Errors);
    }
}
