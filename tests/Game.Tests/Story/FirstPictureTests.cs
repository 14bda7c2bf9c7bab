using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Clouds;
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

    [Fact]
    public void The_party_poses_side_by_side_and_is_back_in_its_place_when_the_name_has_gone()
    {
        using var game = TestGame.Start(options => options.Island = "GlimmerLake");
        var (card, people) = (game.Get<MapDescriptorCinematic>(), game.Get<ICharacterManager>());
        game.RunUntil(() => card.IsWaitingForTouch);
        var party = ICharacterManager.MainCharacterList.Select(name => people.GetCharacterController(name)!).ToList();
        var places = party.ConvertAll(person => person.GetModel().CellPosition);
        var camera = game.Get<ICameraController>().GetCamera();
        var seen = party.ConvertAll(person => camera.WorldToScreen(person.Transform.Position));
        Assert.All(seen, feet => Assert.InRange(feet.Y / seen[0].Y, 0.9f, 1.1f));
        Assert.All(party, person => Assert.True(CharacterFacingExtensions.ToFacing(person.GetModel().TargetRotation).IsLookingDown()));

        game.TapTitleAway();
        game.Seconds(1);
        Assert.Equal(places, party.ConvertAll(person => person.GetModel().CellPosition));
        Assert.All(party, person => Assert.Equal(CellPlaces.CenterOf(person.GetModel().CellPosition), person.Transform.Position));
        Assert.Equal(1, game.Get<CloudsController>().Alpha);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Nothing_stands_before_the_party_until_the_name_has_gone()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var (card, map) = (game.Get<MapDescriptorCinematic>(), game.Get<MapLoadManager>().GetActiveMap()!);
        game.RunUntil(() => card.IsWaitingForTouch);
        var turtle = map.MapItemsController.GetAllMapItems().Find(item => item.Definition.ItemSubType == "OctaviasPost")!;
        Assert.All(turtle.Renderers, picture => Assert.Equal(0, picture.Tint.A));

        game.TapTitleAway();
        game.Seconds(1);
        Assert.All(turtle.Renderers, picture => Assert.Equal(1, picture.Tint.A));
        Assert.Empty(game.Errors);
    }
}
