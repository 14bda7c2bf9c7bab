/*
 * Plays the opening story as a player would and looks at what shows on the way: quests, camera,
 * fog, tooltips, speech and rewards. A Beachcomber plays quests by their id. A typical test takes
 * the story up to the quest before the one it is about, by TakeWhile, and then looks at the game's
 * services. To look into the middle of a quest, a test hands Play a callback, or hands the
 * Beachcomber one that hears of each moment. State carries over from quest to quest within one
 * game, so the order of the calls matters.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Levels.Popup;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Animations;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Bubbles;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Dialogues;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Story.TitleCards;
using BrindleCove.Game.Tutorial.Lessons.FirstIsland;
using BrindleCove.Game.Tutorial.Overlay;
using BrindleCove.Support.LongPlay;
using BrindleCove.Tools.Bot.Hands;

namespace BrindleCove.Game.Tests.Story;

public sealed class FirstIslandTests
{
    /// <summary>For somebody who reads fast. More, and two things wait for each other.</summary>
    private const double LongestQuestSeconds = 34;

    /// <summary>
    /// Tells when the game is killed in each quest: AfterScenes does it once Play has returned,
    /// BeforeScenes hands Kill to Play as its callback. None lets the game run on, and is the only
    /// case in which quests are timed.
    /// </summary>
    public enum Ending { None, AfterScenes, BeforeScenes }

    /// <summary>The game may be killed after each step of the story, also before anybody has said a word about it.</summary>
    [Theory]
    [InlineData(Ending.None)]
    [InlineData(Ending.AfterScenes)]
    [InlineData(Ending.BeforeScenes)]
    public void Taps_lead_from_the_wreck_to_the_cove(Ending killed)
    {
        using var game = TestGame.Start();
        var player = new Beachcomber(game);
        var gems = game.Count(ExchangeType.Score, ScoreType.Gem);
        foreach (var quest in Beachcomber.Quests)
        {
            // A list of exactly one: no second quest may be open yet, and after a kill the right
            // one must have come back from what was saved.
            Assert.Equal([quest], game.Get<StoryQuestManager>().GetActiveQuestsIds());
            // Quest 1135 is the only one expected at home, on the map "Base" and at level 2. For
            // 1137, say, the pair has to be ("Tutorial", 1), so the level may not rise before the
            // voyage.
            Assert.Equal(quest == 1135 ? ("Base", 2) : ("Tutorial", 1),
                (game.Get<MapLoadManager>().GetActiveMapIndex(), game.Get<LevelManager>().GetLevel()));
            // Taken anew for each quest, so that a slow one can't hide behind quick ones. With a
            // kill, the restart would count as well, which is why only the undisturbed run is held
            // to the limit.
            var begun = Time.RealNow;
            player.Play(quest, killed == Ending.BeforeScenes ? game.Kill : null);
            // This second go gets no callback, so it isn't killed again and can reach the end.
            // Without it the next round would find the old quest still active.
            if (game.Get<StoryQuestManager>().IsActive(quest)) player.Play(quest); // killed before the last task could be saved
            if (killed == Ending.AfterScenes) game.Kill();
            if (killed == Ending.None) Assert.InRange(Time.RealNow - begun, 0, LongestQuestSeconds);
        }
        Assert.True(game.Get<StoryQuestManager>().IsFinished(1135));
        Assert.True(game.Count(ExchangeType.Score, ScoreType.Gem) > gems); // nothing had to be bought
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void What_is_done_out_of_turn_counts_when_its_quest_comes()
    {
        using var game = TestGame.Start();
        var player = new Beachcomber(game);
        // 1142 is played here before 1140, 1146 and 1141. It isn't played again below, so if it is
        // finished after 1141, that can only come from what was done early.
        foreach (var quest in (int[])[1137, 1138, 1139, 1142, 1140, 1146]) player.Play(quest);
        game.RunUntil(() => game.Get<StoryQuestManager>().IsActive(1141));
        player.Play(1141);
        Assert.True(game.Get<StoryQuestManager>().IsFinished(1142));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Nobody_on_the_island_is_hidden_by_the_answers_to_their_question()
    {
        // The size is set because the places of figures, bubble and answers on the screen are
        // compared below, and they depend on it.
        using var game = TestGame.Start(options => options.Picture = (1440, 810));
        var player = new Beachcomber(game);
        foreach (var quest in Beachcomber.Quests.TakeWhile(quest => quest != 1145)) player.Play(quest);
        player.Play(1145, () =>
        {
            // Looks for the answers before each press, so Enter is not pressed any more once they
            // are there, and none of them gets chosen by accident.
            for (; !game.IsShown("Answer"); game.Seconds(0.5f)) game.Press(Key.Enter); // Arlen asks for the name of the boat
            game.Seconds(1);
            var bubble = UIUtils.GetWorldRect(Scenes.First<BaseSpeechBubbleUI>()!.Paper.RectTransform);
            // The bubble with the question joins the places of the figures, so each answer is held
            // against all of them. One overlap with any is enough to fail.
            foreach (var answer in Scenes.All<ChoiceButton>().Select(answer => UIUtils.GetWorldRect(answer.Button.Rect())))
                Assert.DoesNotContain(game.Get<FiguresInSight>().FindPlaces().Append(bubble), seen => seen.Overlaps(answer));
        });
        Assert.Empty(game.Errors);
    }

    /// <summary>The net before the bridge can go at any time; past the bridge nobody gets before the story is there.</summary>
    [Theory]
    [InlineData(27, 36, "Nobody gets through there yet. Let's clear the way from our side.")]
    [InlineData(36, 33, "The way there begins with \"Sea grapes for breakfast\".")]
    public void The_fog_tells_what_really_opens_it(int x, int y, string answer)
    {
        using var game = TestGame.Start();
        var player = new Beachcomber(game);
        foreach (var quest in (int[])[1137, 1138, 1139]) player.Play(quest);
        // How far the story has come decides the answer: at the same cell (36, 33) the fog says
        // something else while quest 1143 is played, as the next test shows.
        game.RunUntil(() => game.Get<StoryQuestManager>().IsActive(1146));
        game.Seconds(1);
        Assert.Equal(answer, AskFog(game, x, y));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Where_only_a_broken_bridge_lies_in_the_way_the_fog_says_so()
    {
        using var game = TestGame.Start();
        var player = new Beachcomber(game);
        foreach (var quest in Beachcomber.Quests.TakeWhile(quest => quest != 1143)) player.Play(quest);
        var answers = new List<string>();
        player.Play(1143, () =>
        {
            // Play may call this more than once. Without the return, a second answer would be
            // added after the mending, and the list of one below would not match.
            if (answers.Count > 0) return; // it is mended
            player.ListenToStory();
            answers.Add(AskFog(game, 36, 33));
        });
        // Comparing the whole list also proves that the callback has run at all; with no call the
        // list would be empty.
        Assert.Equal(["This has to let us through first."], answers);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Brings the cell into view, taps the ground there and returns what the tooltip says. Line
    /// breaks are taken out without a space in their place, so words at a break stay apart only if
    /// the text has a space there too.
    /// </summary>
    private static string AskFog(TestGame game, int x, int y)
    {
        game.Get<ICameraController>().SetPositionAndZoom(new(x, y), 0.3f);
        game.Seconds(1);
        // A cell's y is the world's z, as the ground lies at height 0: the cell (27, 36) is tapped
        // at (27, 0, 36).
        game.Loop.Finger.Tap(game.Get<ICameraController>().GetCamera().WorldToScreen(new(x, 0, y)));
        game.Seconds(0.5f);
        return game.Get<TooltipComponent>().Text.Text.ReplaceLineEndings("").Trim();
    }

    /// <summary>Nothing of it can be used, and a lesson keeps the ground shut.</summary>
    [Fact]
    public void What_the_storm_left_on_the_beach_answers_a_click()
    {
        using var game = TestGame.Start();
        var player = new Beachcomber(game);
        foreach (var quest in (int[])[1137, 1138]) player.Play(quest);
        game.RunUntil(() => game.Get<StoryQuestManager>().IsActive(1139));
        game.Seconds(5);
        // All clicks below are made from this one view; their places are world x and z, with
        // fractions, because they aim at parts of a picture and not at cells.
        game.Get<ICameraController>().SetPositionAndZoom(new(8, 21), 0.1f);
        game.Seconds(1);
        (string, float, float)[] clicks =
        [
            ("barrel", 10.8f, 18.2f), ("boat", 2.7f, 18.5f), ("wreck", 7.9f, 18),
            ("boat", 4.1f, 18.6f), ("boat", 5, 20.1f), // its bow, its mast
            ("wreck.sock", 8.6f, 19.1f), // the plank on top; whoever looks again finds more
            ("wreck", 7.9f, 18),
        ];
        // The order matters: the wreck is clicked before and after the plank with the sock, at the
        // same place, and has to give its own answer both times.
        foreach (var (thing, x, y) in clicks)
        {
            game.Loop.Finger.Tap(game.Get<ICameraController>().GetCamera().WorldToScreen(new(x, 0, y)));
            game.Seconds(0.5f);
            // The expected text comes from the localization by key, "scenery.barrel" for the
            // barrel, so rewording it doesn't break the test. Breaks become spaces here, since the
            // tooltip may wrap the line.
            Assert.Equal(game.Get<LocalizationManager>().GetLocalizedString("scenery." + thing),
                game.Get<TooltipComponent>().Text.Text.Replace('\n', ' ').Trim());
            game.Seconds(4);
            // By now four and a half seconds have gone by since the tap, half a second before the
            // comparison and four after it.
            if (thing == "wreck.sock") Assert.True(game.Get<TooltipComponent>().IsShowing); // that takes longer to read
        }

        Assert.True(game.Get<GivenAnswers>().Has("scenery.wreck.sock")); // Arlen comes back to it
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Energy_is_not_seen_on_the_first_island_before_it_runs_short()
    {
        using var game = TestGame.Start();
        var player = new Beachcomber(game);
        player.Play(1137);
        player.ListenToStory();
        var (inventory, energy) = (game.Get<InventoryManager>(), game.Get<EnergyArea>());
        // 45 of 50 stands for plenty and 4, further down, for running short. Both values are set
        // by hand so that nothing depends on what clearing has cost so far.
        inventory.SetValue(ExchangeType.Score, ScoreType.MaxEnergy, 50);
        inventory.SetValue(ExchangeType.Score, ScoreType.Energy, 45);
        game.Loop.Window.Report(new PlatformEvent.MouseMoved(new Vector2(0.5f, 0.97f) * Screen.Size));
        game.Seconds(3);
        // The experience area has to be there at the same time. Otherwise energy could be missing
        // just because nothing of the bar is shown at all.
        Assert.Equal((true, false), (game.Get<ExperienceArea>().IsShown(), energy.IsShown()));

        inventory.SetValue(ExchangeType.Score, ScoreType.Energy, 4);
        game.Seconds(3);
        // Alpha is checked besides IsShown, because an area could count as shown and still be half
        // faded.
        Assert.Equal((true, 1), (energy.IsShown(), energy.Quiet!.Alpha));
        // Back to plenty: the area has to follow the amount both ways, and not stay once it has
        // come.
        inventory.SetValue(ExchangeType.Score, ScoreType.Energy, 45);
        game.Seconds(3);
        Assert.False(energy.IsShown());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Buttons_that_are_of_no_use_on_the_first_island_come_at_home()
    {
        using var game = TestGame.Start();
        new Beachcomber(game).ListenToStory();
        game.Seconds(1);
        Assert.Equal((true, false), (game.Get<SettingsArea>().IsShown(), game.Get<InventoryArea>().IsShown()));
        // Travels home directly, without playing the quests, because only the change of the map
        // matters here.
        game.Get<IExpeditionManager>().StartChangeExpedition("Base");
        game.RunUntil(() => game.Get<MapLoadManager>().GetActiveMapIndex() == "Base", maxSeconds: 60);
        // This wait is the check itself: the inventory area was hidden on the first island and has
        // to come within 120 seconds at home.
        game.RunUntil(() => game.Get<InventoryArea>().IsShown(), maxSeconds: 120);
    }

    [Fact]
    public void A_click_on_the_name_of_an_island_is_no_question_about_what_lies_below()
    {
        using var game = TestGame.Start();
        game.RunUntil(() => game.Get<MapDescriptorCinematic>().IsWaitingForTouch);
        // A spot on the beach behind the name. It is worked out while the name still stands, so
        // the tap hits the card and that spot at once, and only the card may react.
        var rope = game.Get<ICameraController>().GetCamera().WorldToScreen(new(5.6f, 0, 19.1f));
        game.Loop.Finger.Tap(new(rope.X, rope.Y));
        game.Seconds(0.5f);
        Assert.False(game.Get<TooltipComponent>().IsShowing);
    }

    [Fact]
    public void The_first_thing_to_do_shows_itself_when_everybody_has_spoken()
    {
        using var game = TestGame.Start();
        // Waits for the first sign of the story. Before that nothing would be focused anyway, and
        // the check for null would prove little.
        game.RunUntil(() => game.IsShown("NextSpeech") || game.Get<ICutscenePlayQueue>().IsPlaying());
        Assert.Null(Focused(game));
        new Beachcomber(game).ListenToStory();
        game.RunUntil(() => Focused(game) != null, maxSeconds: 3);
        Assert.Equal("Driftwood", Focused(game)!.Definition.ItemSubType);
    }

    /// <summary>Nothing points at it before they have had time to look round, and it can be cleared all the same.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_looks_round_finds_the_first_thing_by_themselves(bool isFound)
    {
        // The setting is passed as text and has to be there before the start, as an option of the
        // game.
        using var game = TestGame.Start(options => options.Settings[RestingPlayer.SecondsToHesitateKey] = "20");
        game.RunUntil(() => game.IsShown("NextSpeech") || game.Get<ICutscenePlayQueue>().IsPlaying());
        var player = new Beachcomber(game);
        player.ListenToStory();
        game.Seconds(4);
        Assert.Null(Focused(game));
        // One run clears the driftwood although nothing points at it. The other only waits, and
        // the hint has to come between 4 and 12 seconds after the talk.
        if (isFound) player.Play(1137);
        else game.RunUntil(() => Focused(game)?.Definition.ItemSubType == "Driftwood", maxSeconds: 8);
        // Holds for both runs: played means finished, and mere waiting must not finish the quest.
        Assert.Equal(isFound, game.Get<StoryQuestManager>().IsFinished(1137));
        Assert.Empty(game.Errors);
    }

    /// <summary>Also what comes after that until the next scene, if it lies near.</summary>
    [Fact]
    public void A_scene_ends_on_what_it_has_brought_to_be_done()
    {
        using var game = TestGame.Start();
        var player = new Beachcomber(game);
        player.ListenToStory();
        // No time passes between these three, so a single view has to hold all of them, wherever
        // the scene has left the camera.
        Expect(10, 23); // the driftwood
        Expect(8, 26); // the palm trunk
        Expect(9, 32); // Maren sleeps there, under the fog
        foreach (var quest in Beachcomber.Quests.TakeWhile(quest => quest != 1144)) player.Play(quest);
        Expect(43, 42); // the compass

        // Takes the middle of the cell, (10.5, 0, 23.5) for (10, 23), and turns it into a share of
        // the screen, so that the size of the window doesn't matter. The limits are uneven: more
        // room is kept free on the left and at the high end of Y.
        void Expect(int x, int y)
        {
            var place = Camera.Main!.WorldToScreen(new(x + 0.5f, 0, y + 0.5f)) / Screen.Size;
            Assert.True(place is { X: > 0.25f and < 0.9f, Y: > 0.1f and < 0.7f }, $"{x}, {y} is seen at {place}");
        }
    }

    [Fact]
    public void A_click_on_the_picture_at_the_edge_leads_to_what_is_out_of_sight()
    {
        using var game = TestGame.Start();
        var player = new Beachcomber(game);
        foreach (var quest in Beachcomber.Quests.TakeWhile(quest => quest != 1144)) player.Play(quest);
        game.RunUntil(() => Focused(game) != null, maxSeconds: 3);
        game.Get<ICameraController>().SetPositionAndZoom(new(10, 23), 0.3f); // back at the wreck
        // The picture at the edge is there only while its goal is out of sight, so the view has to
        // be moved away first.
        game.RunUntil(() => game.Get<GuidePictures>().Signpost != null);
        game.Seconds(0.5f);
        game.Loop.Finger.Tap(UIUtils.GetWorldRect(game.Get<GuidePictures>().Signpost!).Center);
        game.Seconds(1.2f);
        // The focus has to be on the same thing as the click was meant for; the two ranges below
        // then show that the camera has really gone there.
        Assert.Equal(new(43, 42), Focused(game)!.Definition.Rect.Position); // on the other side of the bridge
        var place = Camera.Main!.WorldToScreen(Focused(game)!.GetUIAnchorPosition()) / Screen.Size;
        Assert.InRange(place.X, 0.2f, 0.8f);
        Assert.InRange(place.Y, 0.2f, 0.8f);
    }

    [Fact]
    public void Rewards_have_landed_when_the_next_scene_begins()
    {
        using var game = TestGame.Start();
        var player = new Beachcomber(game);
        foreach (var quest in Beachcomber.Quests.TakeWhile(quest => quest != 1139)) player.Play(quest);
        var flying = new List<int>();
        // Subscribed only after the earlier quests, so that their scenes don't count. Each start
        // of the queue notes how many rewards are still on their way.
        game.Get<SignalBus>().Subscribe<CutsceneQueuePlayStartedSignal>(() => flying.Add(Scenes.All<QuestFinishRewardTween>().Count()));
        player.Play(1139);
        // Exactly one start, with nothing in flight: [] would mean that no scene came, [0, 0] that
        // there were two.
        Assert.Equal([0], flying);
    }

    /// <summary>And before they are paid for it.</summary>
    [Fact]
    public void People_speak_of_a_deed_where_it_was_done()
    {
        // Quest ids with the cell where each deed is done. Quests that are not listed here are
        // played too, but nothing is checked while people talk about them.
        var deeds = new Dictionary<int, Vector2I> { [1139] = new(9, 32), [1141] = new(9, 47), [1143] = new(26, 35) };
        using var game = TestGame.Start();
        var (paid, told, present) = (new HashSet<int>(), new HashSet<int>(), 0);
        game.Get<SignalBus>().Subscribe<StoryQuestClaimedSignal>(signal => paid.Add(signal.StoryQuestModel.QuestInfo.QuestId));
        // Called at each moment of the play, but only speech after the deed counts: the present
        // quest has to be finished already and must not be paid yet.
        var player = new Beachcomber(game, moment =>
        {
            if (moment != Beachcomber.Moment.Speech || !deeds.TryGetValue(present, out var place)
                || !game.Get<StoryQuestManager>().IsFinished(present)) return;
            told.Add(present);
            Assert.DoesNotContain(present, paid);
            var way = game.Get<ICharacterManager>().GetCharacterController("Maren")!.GetModel().CellPosition - place;
            // Two cells each way are allowed. For 1139, done at (9, 32), Maren may stand at (11,
            // 30), but not at (12, 32), which is three away.
            Assert.True(Math.Abs(way.X) <= 2 && Math.Abs(way.Y) <= 2, $"Maren speaks of {present} from {way} away");
            var (left, right) = (PlaceOf("Maren"), PlaceOf("Arlen"));
            Assert.True(right.X - left.X > 0.03f, $"Maren hides Arlen while they speak of {present}");
        });
        // The assignment happens before Play starts, so the callback above already sees the new
        // quest during its first speech.
        foreach (var quest in Beachcomber.Quests.TakeWhile(quest => quest != 1144)) player.Play(present = quest);
        // Without this the test would also pass if nobody ever spoke of a deed, since the checks
        // sit inside the callback.
        Assert.Equal(deeds.Keys.Order(), told.Order());
        game.RunUntil(() => deeds.Keys.All(paid.Contains), maxSeconds: 5);

        Vector2 PlaceOf(string person) =>
            Camera.Main!.WorldToScreen(game.Get<ICharacterManager>().GetCharacterController(person)!.Transform.Position) / Screen.Size;
    }

    [Fact]
    public void Before_the_voyage_one_clears_what_one_likes_or_hears_that_chests_come_along()
    {
        using var game = TestGame.Start();
        var player = new Beachcomber(game);
        foreach (var quest in Beachcomber.Quests.TakeWhile(quest => quest != 1145)) player.Play(quest);
        // The lesson must be running before the first tap, because it is what decides which things
        // may be cleared here.
        game.RunUntil(() => game.Get<ITutorialManager>().GetActiveTutorial<TutorialStep>() is EscapeTutorial);
        game.Seconds(1.2f);
        // The first of two cases: the palm at (39, 34) may still be cleared and gets the focus.
        // With energy down to 10, the thing at (39, 36) is refused with a tooltip.
        var palm = TapAt(new(39, 34));
        Assert.Same(palm, Focused(game));

        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 10); // the story needs that much
        game.Seconds(8);
        TapAt(new(39, 36));
        Assert.Equal((true, "Leave the rest. What lies in chests comes along."),
            (game.Get<TooltipComponent>().IsShowing, game.Get<TooltipComponent>().Text.Text.Trim()));

        // The lesson gives up on whoever goes on like that, and they celebrate at home all the same
        for (var taps = 0; taps < 60 && game.Get<ITutorialManager>().IsAnyTutorialActive(); taps++) TapAt(new(39, 36));
        // Tells the two ends of the loop apart: the lesson has given up, or 60 taps of 0.6
        // seconds, some 36 seconds, were not enough.
        Assert.False(game.Get<ITutorialManager>().IsAnyTutorialActive());
        // Enough experience for a new level. The level has to rise, but its popup has to stay away
        // for the 20 seconds that follow.
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Experience, 1000);
        game.Seconds(20);
        Assert.True(game.Get<LevelManager>().GetLevel() > 1);
        Assert.False(game.IsShown(nameof(LevelUpPopup)));
        Assert.Empty(game.Errors);

        // Taps a part of the thing that can really be seen, since its cell may be covered by
        // others. The item is looked up before the tap and returned, as afterwards it might be
        // gone from the map.
        MapItem TapAt(Vector2I cell)
        {
            var item = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(cell)!;
            game.Loop.Finger.Tap(KeenEye.FindVisiblePart(item)!.Value);
            game.Seconds(0.6f);
            return item;
        }
    }

    [Fact]
    public void The_tree_stays_when_the_sail_is_free()
    {
        using var game = TestGame.Start();
        var player = new Beachcomber(game);
        foreach (var quest in Beachcomber.Quests.TakeWhile(quest => quest != 1145)) player.Play(quest);
        player.Play(1145, () =>
        {
            // The remains may come a little after the callback, hence the wait of up to three
            // seconds.
            game.RunUntil(() => Scenes.Find("Remains") != null, maxSeconds: 3);
            var tree = Scenes.Find("Remains")!.Get<SpriteRenderer>()!;
            Assert.Equal(("sail-tree", MapLayers.MapItem), (tree.Sprite?.Name, tree.SortingLayer)); // or the ground would hide it
        });
        Assert.Equal("Base", game.Get<MapLoadManager>().GetActiveMapIndex());
        // They belong to the scene on the first island and must not be carried along to the map at
        // home.
        Assert.Null(Scenes.Find("Remains"));
    }

    [Fact]
    public void Maren_gets_up_before_her_quest_is_celebrated()
    {
        using var game = TestGame.Start();
        var player = new Beachcomber(game);
        foreach (var quest in Beachcomber.Quests.TakeWhile(quest => quest != 1139)) player.Play(quest);
        var wasUp = new List<bool>();
        // Notes at each payment whether the awakening is over. Looking only at the end would be
        // too late to tell which came first.
        game.Get<SignalBus>().Subscribe<StoryQuestClaimedSignal>(() => wasUp.Add(!game.Get<Awakening>().IsPlaying));
        player.Play(1139, () =>
        {
            Assert.True(game.Get<Awakening>().IsPlaying);
            // The awakening can be playing before Maren's controller exists, so she gets half a
            // second to appear before her pose and cell are read.
            game.RunUntil(() => game.Get<ICharacterManager>().GetCharacterController("Maren") != null, maxSeconds: 0.5f);
            Assert.Equal(CharacterAnimationController.CUSTOM_START_ANIMATION_STATE_NAME,
                game.Get<ICharacterManager>().GetCharacterController("Maren")!.AnimationController.Player.Current().Name); // she lies
            Assert.NotEqual(CellOf("Arlen") + new Vector2I(1, 1), CellOf("Maren")); // there he would hide her
        });
        // TrueForAll is true for an empty list as well, so the count has to show that a payment
        // was seen.
        Assert.True(wasUp.Count > 0 && wasUp.TrueForAll(isUp => isUp));
        Assert.Empty(game.Errors);

        Vector2I CellOf(string who) => game.Get<ICharacterManager>().GetCharacterController(who)!.GetModel().CellPosition;
    }

    /// <summary>The net hangs where the fog begins.</summary>
    [Fact]
    public void What_shows_at_the_rim_of_the_fog_can_be_tapped()
    {
        using var game = TestGame.Start();
        var player = new Beachcomber(game);
        foreach (var quest in Beachcomber.Quests.TakeWhile(quest => quest != 1142)) player.Play(quest);
        game.Seconds(2);
        while (game.Get<TutorialHandController>().IsShown) player.FollowHand(); // a lesson leads there: over the quest, and its button
        var net = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(new(15, 35))!;
        player.LookAt(net.Definition.Rect.Position);
        // Takes away any focus the lesson has left, so that what is found two frames later comes
        // from the tap.
        game.Get<IBasicMapItemInteractionHandler>().ClearAll();
        // Aims at the middle of the picture and not of the cell, because what sticks out of the
        // fog is the picture.
        game.Loop.Finger.Tap(Camera.Main!.WorldToScreen(net.Renderers[0].Bounds.Center));
        game.Frames(2);
        Assert.True(Focused(game) == net || !game.Get<IMapItemRemoveManager>().IsQueueEmpty()); // the lesson may have shown its price again
    }

    /// <summary>
    /// The thing whose interaction UI is open, or null when none is. Tests use it to learn what the
    /// game points at or what a tap has chosen.
    /// </summary>
    private static MapItem? Focused(TestGame game) => game.Get<IBasicMapItemInteractionHandler>().GetFocusedInteractionUI()?.MapItem;
}
