/*
 * Starts a fresh game in each test, plays short scenes in it and checks what they do to locks,
 * camera, people, drawing order and night lights. A scene is built from string arrays, each
 * holding a command name followed by pairs of parameter name and value. It is then started
 * directly through the CutsceneManager or goes through the queue. After that the tests move the
 * game on by frames, by seconds or until a condition holds, and read the state from services and
 * scene objects. Many scenes end in a long Wait, which keeps them running while the state is read.
 */
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Lighthouse;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Hud.Tweens.Targets;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Animations;
using BrindleCove.Game.Map.Characters.Movement;
using BrindleCove.Game.Map.Items.Behaviours;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Cutscenes.Overlay;
using BrindleCove.Game.Story.Cutscenes.Queue;
using BrindleCove.Game.Story.Night;
using BrindleCove.Game.Story.Retelling;
using static BrindleCove.Game.Tests.Story.Cutscenes.SceneGame;

namespace BrindleCove.Game.Tests.Story.Cutscenes;

public class CutsceneTests
{
    /// <summary>
    /// Plays the small scenes one after another in the same game, each once watched and once
    /// skipped, so both ways of ending have to release what the scene locked.
    /// </summary>
    [Fact]
    public void A_scene_leaves_no_lock_behind()
    {
        using var game = SceneGame.Start();
        foreach (var name in SmallScenes.Keys)
        {
            foreach (var isSkipped in (bool[])[false, true])
            {
                SmallStory.Queue(game, name);
                game.RunUntil(() => game.Get<CutscenePlayer>().IsPlaying());
                // Without this check the test would also pass if scenes never took a lock at all.
                Assert.NotEmpty(LocksIn(game));
                if (isSkipped) Skip(game);
                // Speech waits for a tap, so it is tapped away whenever it shows. The bound of 30
                // rounds turns a scene that hangs into a failure that names it, instead of an
                // endless loop.
                for (var second = 0; second < 30 && game.Get<CutscenePlayQueue>().IsPlaying(); second++)
                {
                    if (game.IsShown("NextSpeech")) game.Tap("NextSpeech");
                    game.Seconds(1);
                }

                Assert.False(game.Get<CutscenePlayQueue>().IsPlaying(), $"\"{name}\" doesn't end");
                // Locks get one more second to be released after the queue has stopped playing.
                game.Seconds(1);
                Assert.True(LocksIn(game).Count == 0, $"\"{name}\" leaves {string.Join(", ", LocksIn(game))}");
            }
        }
    }

    /// <summary>
    /// The values after the flag are gathered by params into one command, so the first row becomes
    /// Wait with a Duration of 2.
    /// </summary>
    [Theory]
    [InlineData(false, "Wait", "Duration", "2")]
    [InlineData(true, "Dialogue", "DialogueName", "small")]
    public void Dark_bars_come_only_with_something_to_tell(bool isFramed, params string[] command)
    {
        using var game = SceneGame.Start();
        game.Get<CutsceneManager>().PlayCutscene(SmallStory.Scene(command));
        // At 0.7 seconds the two-second wait is still running, so missing bars can't be explained
        // by a scene that is already over.
        game.Seconds(0.7f);
        Assert.Equal(isFramed, Scenes.First<CutsceneBlackBarsComponent>()!.IsShown());
    }

    [Fact]
    public void What_follows_a_shake_also_comes_when_another_flight_of_the_camera_has_ended_it()
    {
        using var game = SceneGame.Start();
        var (camera, isOver) = (game.Get<ICameraController>().CameraPositionController, false);
        game.Get<CutsceneManager>().PlayCutscene(SmallStory.Scene(["ShakeCamera"], ["MoveCamera", "TargetCellX", "9", "TargetCellY", "24"]))
            .Then(() => isOver = true);
        // No game time passes between the start of the scene and this flight, so it cuts into the
        // shake. The scene must still go on to its own MoveCamera: the view ends at (9, 24) and
        // not at (12, 24), and the scene reports its end.
        camera.MoveToCell(new(12, 24), 0.5f, null);
        game.Seconds(2);
        Assert.Equal((true, new(9, 24)), (isOver, camera.GetCellPosition()));
    }

    /// <summary>Scenes take as long as ever when a maker lets the game run faster.</summary>
    [Fact]
    public void A_long_wait_is_not_given_up_in_a_fast_game()
    {
        using var game = SceneGame.Start();
        var (begun, over) = (Time.RealNow, 0.0);
        // At this speed six real seconds are 6 × 18 = 108 seconds of scaled time. The wait has to
        // be measured by the real clock, and nothing on the way may take the long scaled time for
        // a hang and report an error.
        Time.Scale = 18;
        game.Get<CutsceneManager>().PlayCutscene(SmallStory.Scene(["Wait", "Duration", "6"])).Then(() => over = Time.RealNow);
        game.RunUntil(() => over > 0);
        Assert.True(over - begun >= 6);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void What_flies_to_its_counter_stays_behind_the_bars_of_a_scene()
    {
        using var game = SceneGame.Start();
        var (flights, bars) = (game.Get<TweenRootComponent>().Transform, Scenes.Find("CutsceneBars")!.Transform);
        // The place among the siblings decides what covers what, the higher index lying in front.
        // The old index is kept because the flights must return to exactly that place after the
        // scene, not just to somewhere in front of the bars.
        var before = flights.SiblingIndex;
        Assert.True(before > bars.SiblingIndex);
        SmallStory.Queue(game, "plain");
        game.RunUntil(() => game.Get<CutscenePlayer>().IsPlaying());
        Assert.True(flights.SiblingIndex < bars.SiblingIndex);
        Skip(game);
        game.RunUntil(() => !game.Get<CutscenePlayer>().IsPlaying());
        Assert.Equal(before, flights.SiblingIndex);
    }

    [Fact]
    public void What_flies_to_its_counter_doesnt_hide_a_question()
    {
        using var game = SceneGame.Start();
        var (flights, windows) =
            (game.Get<TweenRootComponent>().Transform, Scenes.Find(SceneNames.PopupContainer)!.Transform);
        var before = flights.SiblingIndex;
        Assert.True(before > windows.SiblingIndex);
        // With no window open, Escape brings up the confirmation, and the second Escape closes it
        // again. The flights lie behind the window container only in between.
        game.Press(Key.Escape);
        game.RunUntil(() => game.IsShown(nameof(ConfirmationPopup)));
        Assert.True(flights.SiblingIndex < windows.SiblingIndex);
        game.Press(Key.Escape);
        game.RunUntil(() => !game.Get<PopupManager>().IsAnyPopupOpen());
        Assert.Equal(before, flights.SiblingIndex);
    }

    [Fact]
    public void The_view_follows_people_only_as_long_as_their_scene_lasts()
    {
        using var game = SceneGame.Start();
        var camera = game.Get<ICameraController>();
        camera.LockMove("Test"); // as during every scene of the story
        // The follow command is slipped in between the first command of the walk and the rest, so
        // the camera is already following when Arlen sets out. The lock taken above must not hold
        // the camera back from him.
        Play(game, [.. SmallScenes["walk"][..1], ["StartCameraFollow", "Character", "Arlen"], .. SmallScenes["walk"][1..], Pause]);
        var (seen, arlen) = (camera.CameraPositionController.GetWorldPosition(),
            game.Get<CharacterManager>().GetCharacterController("Arlen")!.Transform.Position);
        // Only X and Z are compared, as height plays no part in whether the view is centred on
        // him.
        Assert.InRange(Vector2.Distance(new(seen.X, seen.Z), new(arlen.X, arlen.Z)), 0, 0.1f);

        camera.UnlockMove("Test");
        // A drag by 200 pixels has to move the view for good. If the camera still followed Arlen,
        // it would be drawn back to him and the distance would stay small.
        game.Loop.Finger.Drag(new(640, 360), new(440, 360));
        Assert.True(Vector3.Distance(seen, camera.CameraPositionController.GetWorldPosition()) > 1);
    }

    [Fact]
    public void People_look_at_each_other_and_the_view_lets_go_of_whoever_walks_on()
    {
        using var game = SceneGame.Start();
        game.Get<CutsceneManager>().PlayCutscene(SmallStory.Scene(
            ["ShowCharacter", "Character", "Tobo", "CellX", "8", "CellY", "27", "Facing", "Right"], SmallScenes["walk"][0],
            ["LookAtCharacter", "Character", "Arlen", "OtherCharacter", "Tobo"],
            ["LookAtCharacter", "Character", "Tobo", "OtherCharacter", "Nobody"], ["StartCameraFollow", "Character", "Arlen"], Pause,
            ["StopCameraFollow", "Character", "Arlen"], SmallScenes["walk"][1], ["Wait", "Duration", "9"]));
        // Pause is a Wait as well, so this stops at the pause and not at the nine-second wait:
        // both have turned, but Arlen hasn't set out yet.
        game.RunUntil(() => game.Get<CutscenePlayer>().GetPlayingCutsceneCommands()[0].CommandName == "Wait");
        // Arlen has turned to 0 to look at Tobo. Tobo keeps the 135 of his Facing Right, because
        // looking at somebody who isn't there changes nothing and reports no error.
        Assert.Equal((0, 135), (RotationOf("Arlen"), RotationOf("Tobo")));
        game.Seconds(5);
        Assert.Equal(135, RotationOf("Arlen")); // he has arrived
        // The camera stays at the cell where it let go of Arlen, although he has walked on. The
        // nine-second wait is still running, so this isn't the work of the scene's end.
        Assert.Equal(new(8, 24), game.Get<ICameraController>().CameraPositionController.GetCellPosition());
        Assert.Empty(game.Errors);

        float RotationOf(string name) => game.Get<CharacterManager>().GetCharacterController(name)!.GetModel().TargetRotation;
    }

    [Fact]
    public void Another_page_takes_the_place_of_the_one_that_is_held_up()
    {
        using var game = SceneGame.Start();
        game.Get<CutsceneManager>().PlayCutscene(SmallStory.Scene(
            ["ShowPage", "TranslationKey", "small.short"], ["ShowPage", "TranslationKey", "small.later"], ["Wait", "Duration", "50"]));
        // Nobody taps here, so the second page has to come by itself. The long wait behind it
        // keeps the scene from ending and taking the page away before it is read.
        game.RunUntil(() => IsRead("Look, a boot!"));
        game.RunUntil(() => IsRead("The next morning"));
        Assert.False(IsRead("Look, a boot!"));

        static bool IsRead(string text) => Scenes.All<Label>().Any(label => label.Object.ActiveInHierarchy && label.Text == text);
    }

    [Fact]
    public void The_night_ends_with_its_scene_and_boats_are_gone()
    {
        using var game = SceneGame.Start();
        Play(game, SmallScenes["night"]);
        Assert.Equal(7, Scenes.All<NightBoat>().Count());
        game.Seconds(2);
        // The sky isn't destroyed but only switched off. The plain search therefore finds nothing,
        // while the one that includes inactive objects finds the sky and can show that no boat is
        // left under it.
        Assert.Null(Scenes.First<NightSky>());
        Assert.Empty(Scenes.First<NightSky>(inactive: true)!.Transform.Children);
    }

    [Fact]
    public void A_night_that_travels_lights_the_island_where_it_arrives()
    {
        using var game = SceneGame.Start("GardensOfGold");
        game.Get<CutsceneManager>().PlayCutscene(SmallStory.Scene(
            ["Nightfall"], ["ChangeMap", "MapIndex", "Base", "CameraPosition.X", "15", "CameraPosition.Y", "92", "CameraZoom", "0.1"],
            ["Wait", "Duration", "50"]));
        game.RunUntil(() => game.Get<MapLoadManager>().GetActiveMapIndex() == "Base", maxSeconds: 60);
        // The new map is already the active one before the change of expedition is over, so both
        // have to be awaited before the lights are read.
        game.RunUntil(() => !game.Get<IExpeditionManager>().IsChangingExpedition(), maxSeconds: 60);
        var lights = Scenes.First<NightSky>()!.Lights;
        // Assert.All also passes on an empty list, which is why the check for any lights at all
        // has to follow. A light tied to something on the map left behind would not be alive.
        Assert.All(lights, light => Assert.True(light.Place.IsAlive()));
        Assert.NotEmpty(lights);
    }

    [Fact]
    public void The_lamp_shines_in_the_night_only_while_it_is_lit()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Get<CutsceneManager>().PlayCutscene(SmallStory.Scene(["Nightfall"], ["Wait", "Duration", "50"]));
        game.RunUntil(() => Scenes.First<NightSky>() != null);
        var (sky, states) = (Scenes.First<NightSky>()!, game.Get<IMapItemCustomStateDataManager>());
        var lighthouse = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Single(item => item.GetMapItemBehaviour<LightHouseBehaviour>() != null);
        // The states are run through in one and the same night, so the lamp has to go on and off
        // while the sky exists. The empty state sends no notice and checks how the lighthouse
        // starts out.
        foreach (var (state, shines) in new[] { ("", false), ("1", true), ("0", false), ("4", true) })
        {
            if (state != "") states.NotifyCustomState("Base", lighthouse.Definition.Id!, VisualStateItemBehaviour.CUSTOM_STATE_KEY, state);
            game.Frames(2);
            Assert.Equal(shines, sky.Lamp != null);
            Assert.DoesNotContain(sky.Lights, light => light.Place == lighthouse.Transform); // a ruin has no windows
        }
    }

    [Fact]
    public void At_night_light_falls_from_houses_and_neither_from_posts_nor_from_bridges()
    {
        using var game = TestGame.Start(options => (options.Island, options.Content) = ("Base", content => content.LiftFog("Base")));
        var items = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems();
        // Everything restorable is finished before night falls, since ruins give no light. ToList
        // settles which buildings are meant before the first restoration can change what the
        // filter sees.
        foreach (var ruin in items.Where(item => item.Definition.ItemType.IsRestorableBuilding()).ToList())
            game.Get<IRestorationManager>().AutoCompleteRestoration("Base", ruin.Definition);
        game.Get<CutsceneManager>().PlayCutscene(SmallStory.Scene(["Nightfall"], ["Wait", "Duration", "50"]));
        game.RunUntil(() => Scenes.First<NightSky>() != null);
        var lights = Scenes.First<NightSky>()!.Lights.Select(light => light.Place).ToHashSet();
        // Splits the subtypes into lit (true) and dark (false) ones. A subtype with several items
        // can land in both groups, so finding it among the dark ones doesn't prove that none of
        // its kind is lit; the last check does that.
        var buildings = items.ToLookup(item => lights.Contains(item.Transform), item => item.Definition.ItemSubType);
        Assert.Superset(new HashSet<string> { "Merchant", "Lighthouse", "NetLoft" }, buildings[true].ToHashSet());
        string[] dark = ["Bridge", "StoneStairs", "Main", "Flower", "FarSignpost"];
        Assert.Superset(dark.ToHashSet(), buildings[false].ToHashSet());
        Assert.Empty(dark.Intersect(buildings[true]));
    }

    [Fact]
    public void A_window_that_waits_opens_by_daylight()
    {
        using var game = SceneGame.Start();
        Play(game, ["Nightfall"], Pause);
        var (night, popups) = (game.Get<Nightfall>(), game.Get<PopupManager>());
        popups.Queue(new ToldPopupData([new("", "small")]));
        game.Seconds(0.5f);
        // After half a second the window is still held back and it is still night. By the time it
        // opens, the night must be gone.
        Assert.Equal((true, false), (night.IsNight, popups.IsOpen<ToldPopup>()));
        game.RunUntil(popups.IsOpen<ToldPopup>, maxSeconds: 5);
        Assert.False(night.IsNight);
    }

    [Fact]
    public void Whoever_comes_in_the_night_brings_a_light_and_takes_it_along()
    {
        using var game = SceneGame.Start();
        game.Get<CutsceneManager>().PlayCutscene(SmallStory.Scene(
            ["Nightfall"], ["ShowCharacter", "Character", "Bram", "CellX", "8", "CellY", "24"], ["Wait", "Duration", "2"],
            ["HideCharacter", "Character", "Bram"], ["Wait", "Duration", "50"]));
        var people = game.Get<ICharacterManager>();
        game.RunUntil(() => people.GetCharacterController("Bram") != null);
        // Stays within the two seconds before Bram is hidden, yet leaves his light time to grow
        // beyond a radius of 1.
        game.Seconds(1.5f);
        var (sky, bram) = (Scenes.First<NightSky>()!, people.GetCharacterController("Bram")!.Transform);
        Assert.Contains(sky.LightsOfPeople, light => light.Place == bram && light.Radius > 1);
        game.RunUntil(() => people.GetCharacterController("Bram") == null);
        game.Seconds(0.1f);
        Assert.DoesNotContain(sky.LightsOfPeople, light => light.Place == bram);
        // One light for each person present: Bram's is gone and nobody else has lost theirs.
        Assert.Equal(people.Present.Count, sky.LightsOfPeople.Count);
    }

    [Fact]
    public void A_fade_closes_from_the_open_view_though_the_last_one_broke_off_in_the_dark()
    {
        using var game = SceneGame.Start();
        var fade = game.Get<CutsceneFadeComponent>();
        fade.PlayFadeIn(new(0.5f), "", () => { });
        // The first fade takes half a second, so it is fully closed when Reset breaks it off. One
        // frame into the next fade the size must still be close to 1; had the closed state been
        // kept, it would start far below.
        game.Seconds(1);
        fade.Reset();
        fade.PlayFadeIn(new(0.5f), "", () => { });
        game.Frames(1);
        Assert.InRange(fade.Image.Size, 0.9f, 1);
    }

    /// <summary>
    /// Arlen starts at X 8. Five cells away, at 13, he walks; six away, at 14, he is put there at
    /// once, and so he is when the scene is skipped, however near the target. Cell and facing come
    /// out the same in all rows.
    /// </summary>
    [Theory]
    [InlineData(false, 5, true)]
    [InlineData(false, 6, false)] // too far to walk
    [InlineData(true, 3, false)]
    public void People_are_where_the_scene_wants_them(bool isSkipped, int cellsAway, bool walks)
    {
        using var game = SceneGame.Start();
        Play(game, ["ShowCharacter", "Character", "Arlen", "CellX", "8", "CellY", "24", "Facing", "Right"]);
        var arlen = game.Get<CharacterManager>().GetCharacterController("Arlen")!;
        var target = (8 + cellsAway).ToString(System.Globalization.CultureInfo.InvariantCulture);
        var isOver = false;
        var scene = SmallStory.Scene(Pause, ["ShowCharacter", "Character", "Arlen", "CellX", target, "CellY", "24", "Facing", "LeftUp"]);
        game.Get<CutsceneManager>().PlayCutscene(scene).Then(() => isOver = true);
        // The scene is still at its Pause here, so the skip itself has to carry out the
        // ShowCharacter behind it.
        if (isSkipped) game.Get<CutscenePlayer>().Skip();
        var hasMoved = false;
        game.RunUntil(() =>
        {
            // Walking is noted at every check, because by the time the scene is over he stands
            // still again.
            hasMoved |= arlen.MoveController.IsMoving();
            return isOver;
        });
        Assert.Equal(walks, hasMoved);
        Assert.Equal(new Vector2I(8 + cellsAway, 24), arlen.GetModel().CellPosition);
        Assert.Equal(CharacterFacing.LeftUp.ToRotation(), arlen.GetModel().TargetRotation);
    }

    [Fact]
    public void Whoever_appears_with_a_clip_is_never_seen_before_it_begins()
    {
        using var game = SceneGame.Start();
        game.Get<CutsceneManager>().PlayCutscene(SmallStory.Scene(
            ["ShowCharacter", "Character", "Bram", "CellX", "8", "CellY", "24", "Animation", "Cheer"], Pause));
        var people = game.Get<ICharacterManager>();
        // Stops as soon as Bram can be found and lets no further time pass, so the clip must
        // already be playing then, with no other pose before it.
        game.RunUntil(() => people.GetCharacterController("Bram") != null);
        Assert.Equal(CharacterAnimationController.CUSTOM_START_ANIMATION_STATE_NAME,
            people.GetCharacterController("Bram")!.AnimationController.Player.Current().Name);
    }

    /// <summary>They would else stroll on while they speak.</summary>
    [Fact]
    public void Whoever_just_passes_their_place_in_a_scene_stops_there()
    {
        using var game = SceneGame.Start();
        Play(game, ["ShowCharacter", "Character", "Arlen", "CellX", "8", "CellY", "24", "Facing", "Right"]);
        var arlen = game.Get<CharacterManager>().GetCharacterController("Arlen")!;
        game.Get<ICharacterMoveManager>().MoveCharacter(
            arlen, new(12, 24), teleport: false, isUserMove: false, run: false, closeBubble: true, onComplete: null);
        // Halfway on his stroll from 8 to 12 he is in the very cell the scene will ask for.
        // Looking at his cell alone would make him seem to have arrived, though he is still on the
        // move and would go on to 12.
        game.RunUntil(() => arlen.GetModel().CellPosition == new Vector2I(10, 24));
        Play(game, ["MoveCharacter", "Character", "Arlen", "CellX", "10", "CellY", "24", "Facing", "Left"]);
        Assert.False(arlen.MoveController.IsMoving());
        Assert.Equal(new Vector2I(10, 24), arlen.GetModel().CellPosition);
    }
}
