/*
 * Tests the painting that covers an island while its name waits for a touch. The usual path is to
 * start on an island, wait until MapDescriptorCinematic waits for the touch, look at the painting,
 * tap the name away and give it a second. After that no PictureLayer may be left, the camera has
 * to stand at the FirstView of the map, and the characters have to be back on their cells. Other
 * tests disturb this path by early clicks, held keys, a resized window, a restart or a journey.
 */
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Idling;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Cutscenes.Queue;
using BrindleCove.Game.Story.TitleCards;

namespace BrindleCove.Game.Tests.Story;

public class FirstPictureTests
{
    [Fact]
    public void A_new_island_is_a_painting_until_its_name_is_touched_away()
    {
        using var game = TestGame.Start(options => options.Island = "GardensOfGold");
        var (card, cameras) = (game.Get<MapDescriptorCinematic>(), game.Get<ICameraController>());
        game.RunUntil(() => card.IsWaitingForTouch);
        Assert.True(game.Get<FirstPicture>().Stands);

        game.TapTitleAway();
        game.Seconds(1);
        Assert.Empty(Scenes.All<PictureLayer>());
        var view = game.Get<MapLoadManager>().GetActiveMap()!.MapDefinitions.FirstView!;
        // The zoom is compared with a tolerance of 0.01, as it is a fraction; the cell has to
        // match exactly.
        Assert.Equal(view.Zoom, cameras.CameraZoomController.GetNormalizedZoom(), 0.01f);
        Assert.Equal(view.Cell, cameras.CameraPositionController.GetCellPosition());
        Assert.Empty(game.Errors);
    }

    /// <summary>The painting stands nearer than any view that a player gets.</summary>
    [Fact]
    public void A_first_scene_that_keeps_the_view_keeps_that_of_the_island_and_not_of_its_painting()
    {
        // A scene with nothing but a wait: it moves no camera itself and is still running when the
        // view is looked at.
        var scene = SmallStory.Scene("arrival", ["Wait", "Duration", "5"]);
        scene.Data[0].Parameters = CutsceneCommandParameters.Of(("KeepsView", "true"));
        using var game = TestGame.Start(options =>
            (options.Island, options.Content) = ("Base", content => SmallStory.AddTo(content, [scene])));
        game.TapTitleAway();
        // Queued for the other island before the journey starts, so that it is ready to play on
        // arrival. The name of the home island had to go first.
        game.Get<CutscenePlayQueue>().EnqueueCutsceneByMap(new("arrival", [], IsPreCutscene: true), "GardensOfGold");
        game.Get<IExpeditionManager>().StartChangeExpedition("GardensOfGold");
        game.RunUntil(() => game.Get<MapDescriptorCinematic>().IsWaitingForTouch, maxSeconds: 40);
        game.TapTitleAway();
        // The scene begins only after the name has gone. One second later the view must be that of
        // the island, though the scene has kept what it found.
        game.RunUntil(game.Get<CutscenePlayer>().IsPlaying);
        game.Seconds(1);
        var view = game.Get<MapLoadManager>().GetActiveMap()!.MapDefinitions.FirstView!;
        Assert.Equal(view.Zoom, game.Get<ICameraController>().CameraZoomController.GetNormalizedZoom(), 0.01f);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Nobody_moves_the_view_under_a_painting()
    {
        using var game = TestGame.Start(options => options.Island = "GardensOfGold");
        game.RunUntil(() => game.Get<MapDescriptorCinematic>().IsWaitingForTouch);
        // Kept to compare with after the keys and the drag. Both place and zoom have to be exactly
        // the same.
        var painted = View();
        Hold(Key.W, Key.D, Key.Minus);
        game.Loop.Finger.BeforePress = null; // it would touch the name away
        // Pressed and moved but not let go: a drag over the map that must not shift it. Letting go
        // further down is what touches the name away.
        game.Loop.Finger.Press(new(640, 360));
        game.Loop.Finger.SlideTo(new(300, 300), 0.3f);
        Assert.Equal(painted, View());

        game.Loop.Finger.Release(); // and now it goes
        game.Seconds(1);
        var free = View();
        // The counter-check: W and Minus move and zoom now, so the view stood still before because
        // of the painting and not because the keys do nothing.
        Hold(Key.W, Key.Minus);
        Assert.NotEqual(free.Place, View().Place);
        Assert.NotEqual(free.Zoom, View().Zoom);
        Assert.Empty(game.Errors);

        (Vector3 Place, float Zoom) View()
        {
            var camera = game.Get<ICameraController>();
            return (camera.CameraPositionController.GetWorldPosition(), camera.CameraZoomController.GetZoom());
        }

        // Holds all keys together for half a second. The single frame at the end lets the game
        // take in their release before anything else is compared.
        void Hold(params Key[] keys)
        {
            foreach (var key in keys) game.Loop.Window.Report(new PlatformEvent.KeyChanged(key, true, false, false));
            game.Seconds(0.5f);
            foreach (var key in keys) game.Loop.Window.Report(new PlatformEvent.KeyChanged(key, false, false, false));
            game.Frames(1);
        }
    }

    /// <summary>The name comes slowly, and some click before they can read it.</summary>
    [Fact]
    public void Nobody_touches_what_a_painting_hides()
    {
        using var game = TestGame.Start(options => options.Island = "GardensOfGold");
        var (card, clicks, touched) = (game.Get<MapDescriptorCinematic>(), 0, new List<object>());
        // Touches of the ground and of things go into the same list, which has to stay empty
        // whichever of them a click would hit.
        game.Get<SignalBus>().Subscribe<GroundTouchSuccessSignal>(touched.Add);
        game.Get<SignalBus>().Subscribe<MapItemTouchSuccessSignal>(touched.Add);
        // Waits for the painting only and not for the name, because the time between the two is
        // what is tested.
        game.RunUntil(() => game.Get<FirstPicture>().Stands);
        game.Loop.Finger.BeforePress = null; // it would wait for the name
        for (; !card.IsWaitingForTouch; clicks++)
        {
            // Wanders over the middle of the screen, from 0.3 to 0.7 of its width and back to 0.3
            // with the sixth click, so that not only one spot is tried.
            game.Loop.Finger.Tap(Screen.Size * new Vector2(0.3f + (0.1f * (clicks % 5)), 0.5f));
            game.Seconds(0.1f);
        }

        // If the name came at once there would be hardly a click, and the empty list would prove
        // nothing.
        Assert.True(clicks > 2);
        Assert.Empty(touched);
        Assert.True(game.Get<FirstPicture>().Stands);
    }

    [Fact]
    public void Whoever_quits_while_the_name_stands_comes_back_to_the_usual_view()
    {
        using var game = TestGame.Start(options => options.Island = "GardensOfGold");
        game.RunUntil(() => game.Get<MapDescriptorCinematic>().IsWaitingForTouch);
        var view = game.Get<MapLoadManager>().GetActiveMap()!.MapDefinitions.FirstView!;
        // Makes sure that the painting has a zoom of its own. If it were the usual one, the
        // comparison after the return could not fail.
        Assert.NotEqual(view.Zoom, game.Get<ICameraController>().CameraZoomController.GetNormalizedZoom(), 0.01f);
        game.CloseFor(60);
        game.TapTitleAway();
        game.Seconds(1);
        Assert.Equal(view.Zoom, game.Get<ICameraController>().CameraZoomController.GetNormalizedZoom(), 0.01f);
        Assert.Equal(view.Cell, game.Get<ICameraController>().CameraPositionController.GetCellPosition());

        // The other half: a view chosen after the painting has gone is saved as it is, so saving
        // is not blocked for good.
        game.Get<ICameraController>().SetPositionAndZoom(new(20, 30), 0.5f);
        game.Get<ICameraLastStateManager>().SaveCameraLastState();
        Assert.Equal(new(20, 30), game.Get<ICameraLastStateManager>().GetCameraLastState("GardensOfGold")!.LastPosition);
        Assert.Empty(game.Errors);
    }

    /// <summary>The last scenes lead far away, and nobody moves the view before they stop.</summary>
    [Fact]
    public void After_the_story_the_view_begins_at_home_and_not_in_the_woods()
    {
        using var game = TestGame.Start(options => (options.Island, options.Content) = ("Base", content => content.LiftFog("Base")));
        game.TapTitleAway();
        var (view, map) = (game.Get<FirstView>(), game.Get<MapLoadManager>().GetActiveMap()!.MapDefinitions);
        // The first thing that lies in the wilds but neither at sea nor in the fog, so that only
        // the wilds can be the reason for not coming back there.
        var woods = map.MapItemDefinitions.ConvertAll(item => item.Rect.Position)
            .First(cell => view.IsInWilds(cell) && !view.IsAtSea(cell) && !view.IsAtFog(cell));
        var market = map.MapItemDefinitions.First(item => item.ItemType == MapItemType.MerchantBuilding).Rect.Position;
        // A view of the market is kept over the break, while one of the woods gives way to the
        // first view of the map. Only the pair shows that the place decides.
        Assert.Equal(market, ComeBackTo(market));
        Assert.Equal(map.FirstView!.Cell, ComeBackTo(woods));
        Assert.Empty(game.Errors);

        // Leaves the game with the view at the given cell, comes back after a break and returns
        // the cell that the camera stands at then.
        Vector2I ComeBackTo(Vector2I place)
        {
            game.Get<ICameraController>().SetPositionAndZoom(place, 0.3f);
            game.CloseFor(60);
            game.TapTitleAway();
            return game.Get<ICameraController>().CameraPositionController.GetCellPosition();
        }
    }

    [Fact]
    public void The_party_stands_in_the_painting_and_is_back_in_its_place_when_the_name_has_gone()
    {
        const string island = "Event_KiteHill"; // where everybody is painted, nobody has to stand
        using var game = TestGame.Start(options => options.Island = "Base");
        var (card, people) = (game.Get<MapDescriptorCinematic>(), game.Get<ICharacterManager>());
        var camera = game.Get<ICameraController>().GetCamera();
        game.RunUntil(() => card.IsWaitingForTouch);
        // Shows the painting of another island while the map is still that of "Base", whose own
        // name is waiting.
        game.Get<FirstPicture>().Show(island);
        game.Frames(1);
        // As many of the main characters as the painting has places for, in their fixed order.
        // Those without a controller on this map drop out by OfType.
        var party = ICharacterManager.MainCharacterList.Take(Vista.Of(island)!.Party.Length)
            .Select(name => people.GetCharacterController(name)).OfType<CharacterController>().ToList();
        foreach (var person in party) person.Object.Get<DefaultIdleBehaviour>()!.LockBin.Add("Test"); // they could set out at once
        // Read while the painting stands. The cells have to be the same afterwards; what the
        // painting changes is where the characters are drawn, how they stand and on which layer.
        var places = party.ConvertAll(person => person.GetModel().CellPosition);
        var looks = party.ConvertAll(person => person.AnimationController.View.Body);
        var poses = party.ConvertAll(person => person.AnimationController.Player.Current().Clip);
        Assert.All(party, person =>
        {
            // Divided by the size in pixels, so the ranges are shares of the picture: the middle
            // half across, and a narrow band in height.
            var feet = camera.WorldToScreen(person.Transform.Position) / camera.PixelSize;
            Assert.InRange(feet.X, 0.25f, 0.75f);
            Assert.InRange(feet.Y, 0.25f, 0.4f); // over the name
        });
        Assert.All(looks, body => Assert.Equal(MapLayers.MapUI, body.SortingLayer));

        game.TapTitleAway();
        game.Seconds(1);
        Assert.Equal(places, party.ConvertAll(person => person.GetModel().CellPosition));
        // The cell alone would not show that somebody still hangs in the painting, so the drawn
        // position has to be the centre of that cell again.
        Assert.All(party, person => Assert.Equal(CellPlaces.CenterOf(person.GetModel().CellPosition), person.Transform.Position));
        Assert.All(looks, body => Assert.Equal((MapLayers.MapItem, null), (body.SortingLayer, body.Material)));
        // Each one is paired with the clip from the painting, and nobody may keep that pose.
        Assert.All(party.Zip(poses), pair => Assert.NotEqual(pair.Second, pair.First.AnimationController.Player.Current().Clip));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_party_stays_where_the_painting_wants_it_when_the_window_changes()
    {
        const string island = "Event_KiteHill";
        using var game = TestGame.Start(options => options.Island = "Base");
        game.RunUntil(() => game.Get<MapDescriptorCinematic>().IsWaitingForTouch);
        game.Get<FirstPicture>().Show(island);
        game.Frames(1);
        // Changes the proportions and not just the size, so places that were worked out for the
        // old window would be off now.
        game.Loop.Window.Resize(new(1720, 720));
        game.Seconds(0.5f);
        var (camera, people) = (game.Get<ICameraController>().GetCamera(), game.Get<ICharacterManager>());
        // Computed for the new size. A place in the painting is multiplied by the scale and moved
        // by the corner to get its pixel in the window.
        var (corner, scale) = Vista.Fill(camera.PixelSize);
        Assert.All(Vista.Of(island)!.Party.Zip(ICharacterManager.MainCharacterList), pair =>
        {
            var feet = camera.WorldToScreen(people.GetCharacterController(pair.Second)!.Transform.Position);
            var wanted = corner + (pair.First.Feet * scale);
            // The painting counts y from the opposite edge to the camera, so it is turned round:
            // at a height of 720, a y of 500 becomes 220. Two pixels of difference are allowed.
            Assert.InRange((feet - (wanted with { Y = camera.PixelSize.Y - wanted.Y })).Length(), 0, 2);
        });
        game.TapTitleAway();
        game.Seconds(1);
        Assert.Empty(Scenes.All<PictureLayer>());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Shadows_come_with_those_who_throw_them()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.RunUntil(() => game.Get<MapDescriptorCinematic>().IsWaitingForTouch);
        var person = game.Get<ICharacterManager>().GetCharacterController(ICharacterManager.MainCharacterList[0])!;
        var standing = new Standing(Vector2.Zero, 1, person.AnimationController.View.Body);
        Assert.Equal(1, standing.Seen);
        // Seen has to follow the body without being told: 1 at first, something between after 0.1
        // seconds, and 0 after 0.6.
        person.AnimationController.FadeOut(() => { });
        game.Seconds(0.1f);
        Assert.InRange(standing.Seen, 0.1f, 0.9f);
        game.Seconds(0.5f);
        Assert.Equal(0, standing.Seen);
    }

    [Fact]
    public void Every_island_has_a_painting()
    {
        using var game = TestGame.Start();
        var maps = game.Get<MapInfoManager>().GetAllTemplateNames();
        Assert.All(maps, map =>
        {
            Assert.NotNull(Vista.Of(map));
            // Light is only needed where somebody stands in the painting; an empty party passes
            // without it.
            Assert.True(Vista.Of(map)!.Party.Length == 0 || Light.Of(map) != default, $"Nothing lights those who stand in {map}");
            // Two pictures for each map, found by its name: "Skies/GardensOfGold" and
            // "Skies/GardensOfGold-near", for instance.
            Assert.NotNull(Assets.Resource<Sprite>("Skies/" + map));
            Assert.NotNull(Assets.Resource<Sprite>($"Skies/{map}-near"));
        });
    }

    /// <summary>The journey ends a quest, which has a lesson.</summary>
    [Fact]
    public void Nothing_lies_over_the_picture_of_an_island_and_what_led_there_is_celebrated_later()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(41);
        game.TapTitleAway();
        game.Seconds(1);
        var (picture, hud) = (game.Get<FirstPicture>(), game.Get<HudController>());
        var (isCovered, isCelebrated) = (false, false);
        game.Get<SignalBus>().Subscribe<StoryQuestClaimedSignal>(_ => isCelebrated = true);
        game.Get<IExpeditionManager>().StartChangeExpedition("TreasureIsland");
        // The condition also keeps watch: it adds up with |= at each check, so a single moment of
        // the HUD over the painting is remembered to the end of the journey.
        game.RunUntil(() =>
        {
            isCovered |= picture.Stands && hud.CanvasGroup.Alpha > 0;
            return game.Get<MapDescriptorCinematic>().IsWaitingForTouch;
        }, maxSeconds: 40);
        // Three more seconds with the name still standing, to show that the celebration is held
        // back and not merely late.
        game.Seconds(3);
        Assert.Equal((false, false), (isCovered, isCelebrated));

        game.TapTitleAway();
        game.RunUntil(() => isCelebrated, maxSeconds: 10);
        Assert.Empty(Scenes.All<PictureLayer>());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Nothing_of_it_stays_where_a_scene_has_chosen_another_view()
    {
        using var game = TestGame.Start(options => options.Island = "GardensOfGold");
        var card = game.Get<MapDescriptorCinematic>();
        game.RunUntil(() => card.IsWaitingForTouch);
        // Called while the painting already stands, so it is set up a second time. One tap still
        // has to clear away every layer.
        game.Get<FirstPicture>().Show();
        game.TapTitleAway();
        game.Seconds(1);
        Assert.Empty(Scenes.All<PictureLayer>());
        Assert.Empty(game.Errors);
    }
}
