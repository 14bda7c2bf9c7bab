using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;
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
    public void Whoever_quits_while_the_name_stands_comes_back_to_the_usual_view()
    {
        using var game = TestGame.Start(options => options.Island = "GardensOfGold");
        game.RunUntil(() => game.Get<MapDescriptorCinematic>().IsWaitingForTouch);
        var view = game.Get<MapLoadManager>().GetActiveMap()!.MapDefinitions.FirstView!;
        Assert.NotEqual(view.Zoom, game.Get<ICameraController>().CameraZoomController.GetNormalizedZoom(), 0.01f);
        game.CloseFor(60);
        game.TapTitleAway();
        game.Seconds(1);
        Assert.Equal(view.Zoom, game.Get<ICameraController>().CameraZoomController.GetNormalizedZoom(), 0.01f);
        Assert.Equal(view.Cell, game.Get<ICameraController>().CameraPositionController.GetCellPosition());

        game.Get<ICameraController>().SetPositionAndZoom(new(20, 30), 0.5f);
        game.Get<ICameraLastStateManager>().SaveCameraLastState();
        Assert.Equal(new(20, 30), game.Get<ICameraLastStateManager>().GetCameraLastState("GardensOfGold")!.LastPosition);
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData("Base", "WashedCrate")]
    [InlineData("TreasureIsland", "FoxGarden")]
    [InlineData("GardensOfGold", "Marble")]
    [InlineData("BramsDen", "Mussels")]
    [InlineData("GlimmerLake", "SnowPile")]
    [InlineData("HiddenLibrary", "BookStack")]
    public void The_party_looks_at_what_it_has_found_and_is_back_in_its_place_when_the_name_has_gone(string island, string found)
    {
        using var game = TestGame.Start(options => options.Island = island);
        var (card, people, camera) = (game.Get<MapDescriptorCinematic>(), game.Get<ICharacterManager>(), game.Get<ICameraController>().GetCamera());
        game.RunUntil(() => card.IsWaitingForTouch);
        var party = ICharacterManager.MainCharacterList.Select(name => people.GetCharacterController(name)).OfType<CharacterController>().ToList();
        var places = party.ConvertAll(person => person.GetModel().CellPosition);
        var thing = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(Vista.Of(island)!.Subject)!;
        Assert.Equal(found, thing.Definition.ItemSubType);
        Assert.All(thing.Renderers, picture => Assert.Equal(1, picture.Tint.A));
        var middle = camera.WorldToScreen(thing.GetRectCenterWorldPosition()).X;
        Assert.All(party, person => Assert.Equal(
            camera.WorldToScreen(person.Transform.Position).X < middle, CharacterFacingExtensions.ToFacing(person.GetModel().TargetRotation).IsLookingRight()));

        game.TapTitleAway();
        game.Seconds(1);
        Assert.Equal(places, party.ConvertAll(person => person.GetModel().CellPosition));
        Assert.All(party, person => Assert.Equal(CellPlaces.CenterOf(person.GetModel().CellPosition), person.Transform.Position));
        Assert.Equal(1, game.Get<CloudsController>().Alpha);
        Assert.Empty(game.Errors);
    }

    /// <summary>The journey ends a quest, which has a lesson.</summary>
    [Fact]
    public void Nothing_lies_over_the_picture_of_an_island_and_what_led_there_is_celebrated_later()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(41);
        game.TapTitleAway();
        game.Seconds(1);
        var (camera, hud) = (game.Get<ICameraController>().GetCamera(), game.Get<HudController>());
        var (isCovered, isCelebrated) = (false, false);
        game.Get<SignalBus>().Subscribe<StoryQuestClaimedSignal>(_ => isCelebrated = true);
        game.Get<IExpeditionManager>().StartChangeExpedition("TreasureIsland");
        game.RunUntil(() =>
        {
            isCovered |= camera.Horizon != null && hud.CanvasGroup.Alpha > 0;
            return game.Get<MapDescriptorCinematic>().IsWaitingForTouch;
        }, maxSeconds: 40);
        game.Seconds(3);
        Assert.Equal((false, false), (isCovered, isCelebrated));

        game.TapTitleAway();
        game.RunUntil(() => isCelebrated, maxSeconds: 10);
        Assert.Empty(Scenes.All<PictureFrame>());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Repeated_plants_are_left_out_until_the_name_has_gone()
    {
        using var game = TestGame.Start(options => options.Island = "TreasureIsland");
        var (card, map) = (game.Get<MapDescriptorCinematic>(), game.Get<MapLoadManager>().GetActiveMap()!);
        game.RunUntil(() => card.IsWaitingForTouch);
        var ferns = map.MapItemsController.GetAllMapItems().FindAll(item => item.Definition.ItemSubType == "Fern");
        Assert.InRange(ferns.Count(fern => fern.Renderers[0].Tint.A > 0), 1, 3);

        game.TapTitleAway();
        game.Seconds(1);
        Assert.All(ferns, fern => Assert.Equal(1, fern.Renderers[0].Tint.A));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Nothing_of_it_stays_where_a_scene_has_chosen_another_view()
    {
        using var game = TestGame.Start(options => options.Island = "GardensOfGold");
        var card = game.Get<MapDescriptorCinematic>();
        game.RunUntil(() => card.IsWaitingForTouch);
        game.Get<FirstPicture>().Show();
        game.TapTitleAway();
        game.Seconds(1);
        Assert.Null(game.Get<ICameraController>().GetCamera().Horizon);
        Assert.Empty(Scenes.All<PictureFrame>());
        Assert.Empty(game.Errors);
    }
}
