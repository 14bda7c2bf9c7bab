/*
 * Plays small made-up scenes and parts of the real story in a running game, and checks how scenes
 * branch, queue up, are skipped and end, and what they leave behind for map, camera, windows and
 * save. Start puts the scenes of the dictionary into the game's content and passes the opening, so
 * a test begins with the island free. Such scenes are queued by name through CutscenePlayQueue;
 * others are built on the spot and given to CutsceneManager, whose promise tells when they are
 * over. LocksIn gathers what still holds the player back.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.Restoration.Ruins;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Company.Clans.Hud;
using BrindleCove.Game.Economy.Energy.Rest;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Levels.Popup;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Hud.Popup;
using BrindleCove.Game.Hud.Tweens.Targets;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Idling;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Cutscenes.Overlay;
using BrindleCove.Game.Story.Cutscenes.Queue;
using BrindleCove.Game.Story.Dialogues;
using BrindleCove.Game.Story.Night;
using BrindleCove.Game.Story.Retelling;
using BrindleCove.Game.Tutorial;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Story;

public class CutsceneTests
{
    /// <summary>Seconds.</summary>
    private const int LongestOpening = 120;

    /// <summary>
    /// A command is its name followed by pairs of parameter and value. Talk waits for the player to
    /// tap its lines away, while Pause ends by itself after a second.
    /// </summary>
    private static readonly string[] Talk = ["Dialogue", "DialogueName", "small"];
    private static readonly string[] Pause = ["Wait", "Duration", "1"];

    /// <summary>What can go wrong in a scene, by the name under which it is played.</summary>
    private static readonly Dictionary<string, string[][]> Scenes = new()
    {
        ["plain"] = [Pause, Talk, Pause],
        ["moment"] = [Pause],
        ["nobody there"] =
            [["MoveCharacter", "Character", "Bram", "CellX", "8", "CellY", "24"], ["HideCharacter", "Character", "Bram"], Pause],
        ["unknown guest"] = [["ShowCharacter", "Character", "Nobody", "CellX", "8", "CellY", "24", "Facing", "Left"], Pause],
        ["missing animation"] = [["PlayCharacterAnimation", "Character", "Maren", "Animation", "Moonwalk"], Pause],
        ["unknown dialogue"] = [["Dialogue", "DialogueName", "never written"], Pause],
        ["unknown command"] = [["Somersault"], Pause],
        ["unreadable number"] = [["Wait", "Duration", "soon"], Pause],
        ["covered screen"] = [["CutsceneFadeIn", "TranslationKey", "small.later"]],
        ["saving off"] = [["SaveState", "EnableSave", "false"], Pause],
        ["shaken camera"] = [["ShakeCamera"], ["ZoomCamera", "TargetZoom", "0.2"], ["MoveCamera", "TargetCellX", "9", "TargetCellY", "24"]],
        ["bubble"] = [["SpeechBubble", "SpeechBubbleName", SmallStory.Bubble, "Character", "Maren", "Duration", "1"]],
        ["night"] =
            [["Nightfall"], ["SendBoats", "CellX", "0", "CellY", "20", "TargetCellX", "4", "TargetCellY", "20", "Count", "7"], Pause],
        ["page that nobody puts away"] = [["ShowPage", "TranslationKey", "story.keepers"],
            ["ShowPage", "TranslationKey", "story.keepers", "CrossedOut", "2"], Talk],
        ["walk"] = [["ShowCharacter", "Character", "Arlen", "CellX", "8", "CellY", "24", "Facing", "Right"],
            ["MoveCharacter", "Character", "Arlen", "CellX", "12", "CellY", "24", "Facing", "Right"]],
        ["unknown puzzle"] = [["SkippableJigsawPuzzle", "PuzzleName", "none"], Pause],
    };

    [Fact]
    public void A_scene_leaves_no_lock_behind()
    {
        using var game = Start();
        foreach (var name in Scenes.Keys)
        {
            // Each scene is played out and then skipped, since the two ways of ending may let go
            // of different locks. One game serves for them all, so a later scene also has to cope
            // with what an earlier one left.
            foreach (var isSkipped in (bool[])[false, true])
            {
                SmallStory.Queue(game, name);
                game.RunUntil(() => game.Get<CutscenePlayer>().IsPlaying());
                // If the scene took no lock at all, finding none afterwards would prove nothing.
                Assert.NotEmpty(LocksIn(game));
                if (isSkipped) Skip(game);
                // Up to 30 seconds, with one line tapped away in each. A scene that waits for
                // something else runs out of them and is named in the failure.
                for (var second = 0; second < 30 && game.Get<CutscenePlayQueue>().IsPlaying(); second++)
                {
                    if (game.IsShown("NextSpeech")) game.Tap("NextSpeech");
                    game.Seconds(1);
                }

                Assert.False(game.Get<CutscenePlayQueue>().IsPlaying(), $"\"{name}\" doesn't end");
                // Grants a second to locks that are let go a little after the queue has stopped.
                game.Seconds(1);
                Assert.True(LocksIn(game).Count == 0, $"\"{name}\" leaves {string.Join(", ", LocksIn(game))}");
            }
        }
    }

    /// <summary>What is skipped by mistake is lost.</summary>
    [Fact]
    public void Escape_goes_on_by_one_line_and_skip_wants_two_clicks()
    {
        using var game = Start();
        var (player, lines) = (game.Get<CutscenePlayer>(), 0);
        game.Get<SignalBus>().Subscribe<DialogueSpeechChangedSignal>(() => lines++);
        SmallStory.Queue(game, "plain");
        // With one line told, the dialogue stands at its beginning, so there is plenty left that a
        // skip could lose.
        game.RunUntil(() => game.IsShown("NextSpeech") && lines == 1);
        game.Seconds(2);
        Assert.True(game.IsShown("SkipCutsceneButton"));
        game.Tap("SkipCutsceneButton");
        game.Tap("SkipCutsceneButton"); // a double click, out of habit
        game.Seconds(1);
        // The first click only asks, and the second comes too soon after it to count as a yes.
        Assert.True(player.IsPlaying() && !player.IsSkipping());
        game.Seconds(4); // they have thought better of it
        game.Tap("SkipCutsceneButton");
        // Escape between the two clicks mustn't pass for the second one; the tap that follows
        // does.
        game.Press(Key.Escape);
        // Long enough after the first click not to be a double click, and soon enough for the
        // question still to stand.
        game.Seconds(0.6f);
        Assert.False(player.IsSkipping());
        game.Tap("SkipCutsceneButton");
        // A skipped scene may be over within the same tap, so either state will do.
        Assert.True(player.IsSkipping() || !player.IsPlaying());
    }

    [Fact]
    public void Who_began_to_skip_one_scene_is_asked_again_in_the_next()
    {
        using var game = Start();
        var (scenes, player) = (game.Get<CutsceneManager>(), game.Get<CutscenePlayer>());
        // Engine.Objects is spelled out because Scenes alone means the dictionary of this class.
        var skip = Engine.Objects.Scenes.First<CutsceneSkipButton>()!.Button;
        string[] music = ["PlayMusic"];
        // The second scene starts in the callback of the first, so there is no quiet time between
        // them in which the button could forget the click.
        scenes.PlayCutscene(SmallStory.Scene(music, ["Wait", "Duration", "6"])).Then(() =>
            scenes.PlayCutscene(SmallStory.Scene(music, ["Wait", "Duration", "9"])));
        // Half a second before the 6 seconds of the first scene are up. The click below falls into
        // that scene, and the one 2 seconds later into the next.
        game.Seconds(5.5f);
        skip.Clicked.Invoke();
        game.Seconds(2);
        Assert.True(game.IsShown("SkipCutsceneButton"));
        skip.Clicked.Invoke();
        // If the click from the first scene still counted, this one would be the second and would
        // skip at once.
        Assert.True(player.IsPlaying() && !player.IsSkipping());
    }

    /// <summary>It begins while the first one is still being skipped.</summary>
    [Fact]
    public void Who_has_skipped_one_scene_can_skip_the_next_one_that_follows_at_once()
    {
        using var game = Start();
        var scenes = game.Get<CutsceneManager>();
        // With 50 seconds neither scene ends by itself during the test, so the next one can only
        // have come by skipping.
        string[][] commands = [["PlayMusic"], ["Wait", "Duration", "50"]];
        var isNextOn = false;
        scenes.PlayCutscene(SmallStory.Scene(commands)).Then(() =>
        {
            isNextOn = true;
            scenes.PlayCutscene(SmallStory.Scene(commands));
        });
        game.Seconds(2);
        game.Tap("SkipCutsceneButton");
        game.Seconds(0.6f);
        game.Tap("SkipCutsceneButton");
        game.Seconds(1);
        Assert.True(isNextOn && game.IsShown("SkipCutsceneButton"));
    }

    [Theory]
    [InlineData(false, "Wait", "Duration", "2")]
    [InlineData(true, "Dialogue", "DialogueName", "small")]
    public void Dark_bars_come_only_with_something_to_tell(bool isFramed, params string[] command)
    {
        using var game = Start();
        game.Get<CutsceneManager>().PlayCutscene(SmallStory.Scene(command));
        // Early enough for both kinds to be still running: the wait takes 2 seconds, and the
        // dialogue stands until somebody taps.
        game.Seconds(0.7f);
        Assert.Equal(isFramed, Engine.Objects.Scenes.First<CutsceneBlackBarsComponent>()!.IsShown());
    }

    [Fact]
    public void One_choice_may_follow_another()
    {
        using var game = Start();
        var isOver = false;
        game.Get<CutsceneManager>().PlayCutscene(
            SmallStory.Scene(["CutsceneChoice", "Choice", "oak"], ["CutsceneChoice", "Choice", "pine"])).Then(() => isOver = true);
        foreach (var choice in (string[])["Choice_oak", "Choice_pine"])
        {
            // Checked before each tap, so that the answer to the first choice can't have ended the
            // scene already.
            Assert.False(isOver);
            game.Seconds(1);
            game.Tap(choice);
        }

        Assert.True(isOver);
    }

    /// <summary>The other one is never over. The island would stay locked if the scene waited for it.</summary>
    [Theory]
    [InlineData(true, "Choice_oak")]
    [InlineData(true, "Choice_pine")]
    [InlineData(false, "Choice_pine")]
    public void Of_two_choices_side_by_side_the_player_takes_one(bool hasEachItsEnd, string choice)
    {
        using var game = Start();
        var scene = SmallStory.Scene(["CutsceneChoice", "Choice", "oak"], ["CutsceneChoice", "Choice", "pine"]);
        // SmallStory.Scene gives a chain, with the start first and the end last. It is rewired so
        // that start leads to both choices at once and each of them to an end.
        var (start, oak, pine, end) = (scene.Data[0], scene.Data[1], scene.Data[2], scene.Data[3]);
        (start.NextCommands, pine.Requirements, oak.NextCommands) = ([oak.Id, pine.Id], [start.Id], [end.Id]);
        // The common end asks for both choices though one alone gets an answer: the case in which
        // a scene could wait for good.
        end.Requirements = [oak.Id, pine.Id];
        // Here pine gets an end of its own, with Id 5, and the first end asks for oak alone.
        // Either answer then reaches an end whose requirements are met, and no error is expected.
        if (hasEachItsEnd)
        {
            (pine.NextCommands, end.Requirements) = ([5], [oak.Id]);
            scene.Data.Add(new() { Id = 5, CommandName = CutsceneCommands.End, Requirements = [pine.Id] });
        }

        var isOver = false;
        game.Get<CutsceneManager>().PlayCutscene(scene).Then(() => isOver = true);
        game.Seconds(1);
        Assert.False(isOver);
        game.Tap(choice);
        Assert.True(isOver);
        Assert.Equal(!hasEachItsEnd, game.Errors.Any()); // the scene's author hears of it
    }

    /// <summary>The choice that was passed over still waits there, but not for the player.</summary>
    [Fact]
    public void What_follows_a_choice_can_be_skipped_and_leaves_the_other_one_out()
    {
        using var game = Start();
        var scene = SmallStory.Scene(["CutsceneChoice", "Choice", "oak"], ["CutsceneChoice", "Choice", "pine"],
            ["Wait", "Duration", "5"], ["Wait", "Duration", "6"]);
        // The chain becomes two branches: start, oak, wait, end on one side and start, pine, other
        // on the other. Nothing comes after other, and the end asks for wait alone.
        var (start, oak, pine, wait, other, end) =
            (scene.Data[0], scene.Data[1], scene.Data[2], scene.Data[3], scene.Data[4], scene.Data[5]);
        (start.NextCommands, pine.Requirements) = ([oak.Id, pine.Id], [start.Id]);
        (oak.NextCommands, wait.Requirements, wait.NextCommands, end.Requirements) = ([wait.Id], [oak.Id], [end.Id], [wait.Id]);
        (pine.NextCommands, other.Requirements, other.NextCommands) = ([other.Id], [pine.Id], []);
        var (isOver, begun) = (false, new List<int>());
        // Notes each command that starts, to show afterwards that the branch behind pine was never
        // entered.
        game.Get<SignalBus>().Subscribe<CutsceneCommandExecutorStartedSignal>(signal => begun.Add(signal.CutsceneCommandInfo.Id));
        game.Get<CutsceneManager>().PlayCutscene(scene).Then(() => isOver = true);
        game.Seconds(1);
        var player = game.Get<CutscenePlayer>();
        // As long as the choice is open there is nothing to skip: the player has to answer first.
        Assert.False(player.CanSkip());
        game.Tap("Choice_oak");
        // After the answer the 5 seconds of wait are what is left to skip, and pine, still open,
        // mustn't forbid it.
        Assert.Equal((true, false), (player.CanSkip(), isOver));
        player.Skip();
        game.Seconds(0.5f);
        Assert.True(isOver);
        Assert.DoesNotContain(other.Id, begun);
    }

    [Fact]
    public void A_scene_that_the_end_of_the_game_has_cut_short_begins_again()
    {
        using var game = TestGame.Start();
        game.RunUntil(() => game.Get<CutscenePlayQueue>().IsPlaying());
        // Three seconds in, the scene is under way but not over, so the game closes in the midst
        // of it.
        game.Seconds(3);
        game.CloseFor(60);
        game.RunUntil(() => game.Get<CutscenePlayQueue>().IsPlaying());
        new Beachcomber(game).ListenToStory();
        game.CloseFor(60);
        game.Seconds(10);
        // Heard to its end after the first return, the scene has to stay away after the second.
        Assert.False(game.Get<CutscenePlayQueue>().IsPlaying());
        Assert.Empty(game.Errors);
    }

    /// <summary>The first island is behind them: a good moment to stop for today.</summary>
    [Theory]
    [InlineData("Tutorial", "dlg_1145_sail", "dlg_1145_home")]
    [InlineData("Base", "dlg_1145_home")]
    public void Whoever_closes_the_game_on_the_way_home_misses_no_line(string island, params string[] toldNextTime)
    {
        using var game = TestGame.Start();
        var (player, told) = (new Beachcomber(game), new List<string>());
        // Plays the quests listed before 1145, so that the journey home begins from a story that
        // was really played.
        foreach (var quest in Beachcomber.Quests.TakeWhile(quest => quest != 1145)) player.Play(quest);
        player.Play(1145, () =>
        {
            // Takes the first answer to each question and taps line after line away until one
            // stands there on the wanted island. That line is left untapped, so the game is closed
            // while it is being told.
            game.RunUntil(
                () =>
                {
                    if (game.IsShown("Answer")) game.Press(Key.Digit1);
                    if (!game.IsShown("NextSpeech")) return false;
                    if (game.Get<MapLoadManager>().GetActiveMapIndex() == island) return true;
                    game.Tap("NextSpeech");
                    return false;
                },
                maxSeconds: 90);
            game.CloseFor(60);
            // Subscribed after the game has come back, so the list holds just what is told from
            // then on and nothing from before the closing.
            game.Get<SignalBus>().Subscribe<DialogueStartedSignal>(signal => told.Add(signal.DialogueInfo.DialogueName));
        });
        Assert.Equal(toldNextTime, told);
        // Once the lines have been heard, another return mustn't bring them again.
        game.CloseFor(60);
        game.Seconds(10);
        Assert.False(game.Get<CutscenePlayQueue>().IsPlaying());
        Assert.Empty(game.Errors);
    }

    /// <summary>On the way home several may gather.</summary>
    [Fact]
    public void Between_two_scenes_the_island_is_the_players()
    {
        using var game = Start();
        var queue = game.Get<CutscenePlayQueue>();
        SmallStory.Queue(game, "bubble");
        SmallStory.Queue(game, "bubble");
        game.RunUntil(queue.IsPlaying);
        game.RunUntil(() => !queue.IsPlaying(), maxSeconds: 20);
        // For five seconds after the first scene neither camera nor map may be locked, though the
        // second scene is already waiting.
        for (var i = 0; i < 5; i++)
        {
            game.Seconds(1);
            Assert.False(queue.IsPlaying() || game.Get<ICameraController>().CameraPositionController.UpdateLockBin.IsLocked()
                || game.Get<IMapInteractionManager>().GetAllMapItemInteractionsLockBin().IsLocked());
        }

        // The pause ends by itself: the second scene has 5 more seconds to begin, and after it
        // nothing is left in the queue.
        game.RunUntil(queue.IsPlaying, maxSeconds: 5);
        game.RunUntil(() => !queue.IsPlaying(), maxSeconds: 20);
        Assert.True(queue.IsQueueEmpty());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_pause_between_two_scenes_ends_with_a_journey()
    {
        using var game = Start("GardensOfGold");
        var queue = game.Get<CutscenePlayQueue>();
        queue.Enqueue("moment", "GardensOfGold");
        queue.Enqueue("moment", "GardensOfGold");
        game.RunUntil(queue.IsPlaying, maxSeconds: 20);
        // From here on the pause before the second moment is running, and the journey below has to
        // fall into it.
        game.RunUntil(() => !queue.IsPlaying(), maxSeconds: 20);
        queue.EnqueueCutsceneByMap(new("plain", [], IsPreCutscene: true), "BramsDen");
        game.Get<SignalBus>().Fire(new PopupStateChangeSignal(new PopupData("Window"))); // it begins anew with whatever is read meanwhile
        game.Get<IExpeditionManager>().StartChangeExpedition("BramsDen", _ => { });
        game.RunUntil(() => game.Get<IExpeditionManager>().IsChangingExpedition());
        game.RunUntil(() => !game.Get<IExpeditionManager>().IsChangingExpedition(), maxSeconds: 30);
        // Fired by hand with null, for no window, as the counterpart of the signal above.
        game.Get<SignalBus>().Fire(new PopupStateChangeSignal(null));
        game.Seconds(1);
        // Playing or about to play will both do. What mustn't happen is that the pause of the
        // island left behind holds back the scene of the new one.
        Assert.True(queue.IsPlaying() || queue.IsWaitingPlaying());
    }

    [Fact]
    public void A_mended_lighthouse_sends_its_light_round_once()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(2020);
        game.TapTitleAway();
        game.AnswerGreetings();
        new Beachcomber(game).ListenToStory();
        var (turns, queue) = (0, game.Get<CutscenePlayQueue>());
        // Counted and not just noted, since a second turn would be as wrong as none.
        game.Get<SignalBus>().Subscribe<LampTurnSignal>(_ => turns++);
        var lighthouse = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Single(item => item.Definition.ItemSubType == "Lighthouse");
        Assert.True(game.Get<IRestorationManager>().FinishRestorationStage(lighthouse.Definition, payRequirementsImmediately: true));
        game.RunUntil(() => turns == 1, maxSeconds: 30);
        // The light has to wait until the building has stopped rising.
        Assert.False(RestorableItemBehaviour.IsRisingIn(lighthouse));
        new Beachcomber(game).ListenToStory();
        Assert.True(queue.IsIdle);
        Assert.Empty(game.Errors);
    }

    /// <summary>A minute later nobody knows what it is about, and earlier it would cover the fountain.</summary>
    [Fact]
    public void A_found_shard_is_shown_right_after_its_scene()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(798);
        game.TapTitleAway();
        new Beachcomber(game).ListenToStory();
        // Both are times on the game's clock, with 0 for not yet.
        var (told, shown) = (0.0, 0.0);
        game.Get<SignalBus>().Subscribe<CutsceneQueuePlayFinishedSignal>(() => told = Time.Now);
        game.Get<SignalBus>().Subscribe<PopupShowStartedSignal>(signal =>
        {
            // Other windows may open as well, so the title tells which one is meant.
            if (signal.Popup.Data is RewardPopupData { TranslationKey: "rewardpopup.decorationquest.titletext" }) shown = Time.Now;
        });
        var restorations = game.Get<IRestorationManager>();
        var fountain = game.Get<IMapPlacementDataManager>().GetMapDataModel("GardensOfGold")!.MapItemDefinitionsByDefinitionId.Values
            .Single(item => item.ItemSubType == "SunFountain"); // it lies under fog
        // Goes on stage by stage until the fountain is whole. A stage that is refused fails the
        // test, where the loop would otherwise run for ever.
        while (!restorations.IsRestorationFinished(fountain))
            Assert.True(restorations.FinishRestorationStage(fountain, payRequirementsImmediately: true));
        game.RunUntil(() => game.Get<CutscenePlayQueue>().IsPlaying(), maxSeconds: 60);
        // Still 0 while the scene plays: the window hasn't come before it.
        Assert.Equal(0, shown);
        new Beachcomber(game).ListenToStory();
        // A window that never came leaves shown at 0. The difference is then negative and misses
        // the range just like one that comes too late.
        Assert.InRange(shown - told, 0, 3);
    }

    [Fact]
    public void What_was_told_before_a_quest_can_be_read_again_on_its_card()
    {
        using var game = TestGame.Start();
        new Beachcomber(game).ListenToStory();
        var story = game.Get<IStoryQuestManager>();
        var told = game.Get<ToldLines>().FindFor(story.GetStoryQuestInfo(1146)!);
        Assert.NotEmpty(told);
        // A text or a speaker that still begins like a key has not been translated.
        Assert.All(told, line => Assert.False(line.Text.StartsWith("dlg", StringComparison.Ordinal)
            || line.Speaker.StartsWith("character_", StringComparison.Ordinal), line.ToString()));
    }

    [Fact]
    public void People_call_the_boat_what_the_player_has_called_her()
    {
        using var game = TestGame.Start();
        // The lines are asked for through the first quest that depends on 928, for what is told
        // between the two is found under the later one.
        var quest = game.Get<IStoryQuestManager>().GetStoryQuestInfo(928)!.DependentQuestIds[0];
        Assert.Contains("Our little boat won't", Tell(), StringComparison.Ordinal);
        // Noted by hand, as if the player had picked this name, so the question itself needn't be
        // played.
        game.Get<GivenAnswers>().Note("dlg.1145_sail.answer.2");
        Assert.Contains("The Soggy Sandwich won't", Tell(), StringComparison.Ordinal);

        // Looks the lines up anew at each call, so the second text can follow the answer noted in
        // between.
        string Tell() => string.Join(' ',
            game.Get<ToldLines>().FindFor(game.Get<IStoryQuestManager>().GetStoryQuestInfo(quest)!).Select(line => line.Text));
    }

    /// <summary>Or the replies hang in the air.</summary>
    [Fact]
    public void What_the_player_has_answered_stands_between_question_and_reply()
    {
        using var game = TestGame.Start();
        var texts = game.Get<LocalizationManager>();
        // The index counts from 0 and the keys from 1, so Choices[1] is the answer whose key ends
        // in 2.
        var answer = game.Get<IDialogueManager>().GetDialogueInfo("dlg_17_tobo").GetSpeechById(3)!.Choices[1];
        game.Get<GivenAnswers>().Note(answer.TranslationKey);
        var quest = game.Get<IStoryQuestManager>().GetStoryQuestInfo(17)!.DependentQuestIds[0];
        var told = game.Get<ToldLines>().FindFor(game.Get<IStoryQuestManager>().GetStoryQuestInfo(quest)!).ToList();
        // ToldLine compares by its values, so a newly made one finds its like in the list. If the
        // answer is missing, the index is -1 and reading the line before it throws.
        var at = told.IndexOf(new ToldLine("You", texts.GetLocalizedString("dlg.17_tobo.answer.2")));
        Assert.Equal((texts.GetLocalizedString("dlg.17_tobo.3"), texts.GetLocalizedString("dlg.17_tobo.reply.2")), (told[at - 1].Text, told[at + 1].Text));
        Assert.DoesNotContain(told, line => line.Text == texts.GetLocalizedString("dlg.17_tobo.answer.1"));
    }

    [Fact]
    public void Whoever_has_skipped_a_question_reads_no_answer_that_they_never_gave()
    {
        using var game = TestGame.Start();
        var (story, texts) = (game.Get<IStoryQuestManager>(), game.Get<LocalizationManager>());
        var quest = story.GetStoryQuestInfo(story.GetStoryQuestInfo(17)!.DependentQuestIds[0])!;
        var told = game.Get<ToldLines>().FindFor(quest).Select(line => line.Text).ToList();
        var question = told.IndexOf(texts.GetLocalizedString("dlg.17_tobo.3"));
        Assert.Equal(texts.GetLocalizedString("dlg.17_tobo.4"), told[question + 1]);
    }

    [Theory]
    [InlineData(2001)] // Tobo may not have come yet
    [InlineData(2002)] // nor has anybody spoken of the ship
    public void Only_what_was_told_can_be_read_again(int quest)
    {
        using var game = TestGame.Start();
        var story = game.Get<IStoryQuestManager>();
        var told = game.Get<ToldLines>().FindFor(story.GetStoryQuestInfo(quest)!).Select(line => line.Text);
        var texts = game.Get<LocalizationManager>();
        // The first line of each dialogue stands for the whole of it: if that one is missing, the
        // talk wasn't counted as told.
        Assert.Empty(told.Intersect([texts.GetLocalizedString("dlg.17_tobo.1"), texts.GetLocalizedString("dlg.928_lamp.1")]));
    }

    [Fact]
    public void What_flies_to_its_counter_stays_behind_the_bars_of_a_scene()
    {
        using var game = Start();
        // Both hang under one parent, where the one with the higher SiblingIndex is drawn in
        // front.
        var (flights, bars) = (game.Get<TweenRootComponent>().Transform, Engine.Objects.Scenes.Find("CutsceneBars")!.Transform);
        // Remembered so that the end can check for exactly this place, and not just for one in
        // front of the bars.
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
        using var game = Start();
        var (flights, windows) =
            (game.Get<TweenRootComponent>().Transform, Engine.Objects.Scenes.Find(SceneNames.PopupContainer)!.Transform);
        var before = flights.SiblingIndex;
        Assert.True(before > windows.SiblingIndex);
        // Escape with no window open asks whether to leave, and a second one puts the question
        // away again.
        game.Press(Key.Escape);
        game.RunUntil(() => game.IsShown(nameof(ConfirmationPopup)));
        // The flights have to step behind the windows for as long as the question stands, and go
        // back to their old place afterwards.
        Assert.True(flights.SiblingIndex < windows.SiblingIndex);
        game.Press(Key.Escape);
        game.RunUntil(() => !game.Get<PopupManager>().IsAnyPopupOpen());
        Assert.Equal(before, flights.SiblingIndex);
    }

    [Fact]
    public void A_click_that_comes_too_late_for_skip_opens_nothing()
    {
        using var game = Start();
        game.Loop.Finger.BeforePress = null; // they are in a hurry
        // Taken before the scene begins, while the button is at its usual place. The clicks below
        // go to this point whether or not the button is there.
        var place = game.Get<SettingsArea>().Button.Transform.Position;
        SmallStory.Queue(game, "plain");
        game.RunUntil(() => game.Get<CutscenePlayer>().IsPlaying());
        game.Seconds(0.5f);
        Skip(game);
        while (game.Get<CutscenePlayQueue>().IsPlaying()) game.Loop.Finger.Tap(new(place.X, place.Y));
        // The first click after the end is still meant for the skip button and has to be
        // swallowed. Five seconds leave time for a window that would come of it.
        game.Loop.Finger.Tap(new(place.X, place.Y));
        game.Seconds(5);
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
        // The same click now opens the settings, which proves that the place was right and the
        // earlier ones really were held back.
        game.Loop.Finger.Tap(new(place.X, place.Y));
        game.RunUntil(() => game.Get<PopupManager>().IsOpen<SettingsPopup>());
    }

    /// <summary>From the arrival to a while after the scene, and the title goes, too.</summary>
    [Fact]
    public void Whoever_is_quick_to_skip_a_scene_is_never_asked_whether_to_leave()
    {
        using var game = Start("GardensOfGold");
        var (player, hasPlayed) = (game.Get<CutscenePlayer>(), false);
        game.Get<CutscenePlayQueue>().EnqueueCutsceneByMap(new("plain", [], IsPreCutscene: true), "BramsDen");
        game.Get<IExpeditionManager>().StartChangeExpedition("BramsDen", _ => { });
        // Presses Escape at each step from the departure until the scene has come and gone, and no
        // window may be open after any of them.
        game.RunUntil(
            () =>
            {
                game.Press(Key.Escape);
                Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
                // Remembers that the scene has been on. Without this the wait would end at its
                // first step, when nothing is playing yet.
                hasPlayed |= player.IsPlaying();
                return hasPlayed && !player.IsPlaying();
            },
            maxSeconds: 30);
        // One more press just after the end, from somebody who is still skipping.
        game.Press(Key.Escape);
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
    }

    /// <summary>The card comes before the scene, and the scene before the window.</summary>
    [Fact]
    public void A_level_reached_on_arrival_is_celebrated_after_the_scene()
    {
        using var game = Start("GardensOfGold");
        game.Get<CutscenePlayQueue>().EnqueueCutsceneByMap(new("plain", [], IsPreCutscene: true), "BramsDen");
        game.Get<IExpeditionManager>().StartChangeExpedition("BramsDen", _ => { });
        game.RunUntil(() => game.Get<CutscenePlayQueue>().IsPlaying(), maxSeconds: 30);
        // Queued while the scene has the stage, so the window has to hold back until that is over.
        game.Get<PopupManager>().Queue(new LevelUpPopupData(30, 31, []));

        game.TapTitleAway();
        game.RunUntil(() => game.IsShown("NextSpeech"));
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
        // With the scene cut short nothing holds the window back any more, and it has to come by
        // itself.
        Skip(game);
        game.RunUntil(() => game.Get<PopupManager>().IsOpen<LevelUpPopup>());
    }

    [Fact]
    public void Who_comes_after_a_journey_has_time_to_stroll()
    {
        using var game = Start("GardensOfGold");
        var arlen = game.Get<CharacterManager>().GetCharacterController("Arlen")!;
        // As where nobody has been
        game.Get<SignalBus>().Subscribe<ExpeditionChangedSignal>(_ => game.Get<CharacterManager>().DespawnAllCharacters());
        game.Get<IExpeditionManager>().StartChangeExpedition("BramsDen", _ => { });
        game.RunUntil(() => game.Get<MapLoadManager>().GetActiveMapIndex() == "BramsDen"
            && !game.Get<IExpeditionManager>().IsChangingExpedition(), maxSeconds: 30);
        Play(game, ["ShowCharacter", "Character", "Arlen", "CellX", "45", "CellY", "10", "Facing", "Right"]);
        Assert.Same(arlen, game.Get<CharacterManager>().GetCharacterController("Arlen"));
        // His object is the same as before the journey, so a lock taken when he was sent away
        // would still be on it and keep him from strolling.
        Assert.Empty(arlen.Object.Get<DefaultIdleBehaviour>()!.LockBin.Locks);
    }

    [Fact]
    public void The_view_follows_people_only_as_long_as_their_scene_lasts()
    {
        using var game = Start();
        var camera = game.Get<ICameraController>();
        camera.LockMove("Test"); // as during every scene of the story
        // Puts StartCameraFollow between the command that shows Arlen and the one that moves him.
        // The ranges copy parts of the array, so the scene in the dictionary stays as it is.
        Play(game, [.. Scenes["walk"][..1], ["StartCameraFollow", "Character", "Arlen"], .. Scenes["walk"][1..], Pause]);
        var (seen, arlen) = (camera.CameraPositionController.GetWorldPosition(),
            game.Get<CharacterManager>().GetCharacterController("Arlen")!.Transform.Position);
        // Height is left out: the view has to be at his place on the ground, to within 0.1.
        Assert.InRange(Vector2.Distance(new(seen.X, seen.Z), new(arlen.X, arlen.Z)), 0, 0.1f);

        // With the lock gone, a drag has to move the view by more than 1. If it still followed
        // Arlen, it would be drawn back to him.
        camera.UnlockMove("Test");
        game.Loop.Finger.Drag(new(640, 360), new(440, 360));
        Assert.True(Vector3.Distance(seen, camera.CameraPositionController.GetWorldPosition()) > 1);
    }

    [Fact]
    public void The_night_ends_with_its_scene_and_boats_are_gone()
    {
        using var game = Start();
        Play(game, Scenes["night"]);
        // Seven as given by Count in the scene. Right after its end the boats are still there, and
        // the 2 seconds below are for clearing them away.
        Assert.Equal(7, Engine.Objects.Scenes.All<NightBoat>().Count());
        game.Seconds(2);
        // The sky is switched off and not destroyed: it isn't found among active objects, but is
        // found when inactive ones are asked for, and then it must have no children left.
        Assert.Null(Engine.Objects.Scenes.First<NightSky>());
        Assert.Empty(Engine.Objects.Scenes.First<NightSky>(inactive: true)!.Transform.Children);
    }

    [Fact]
    public void Whoever_comes_in_the_night_brings_a_light_and_takes_it_along()
    {
        using var game = Start();
        // The last 50 seconds keep the night going after Bram has left. If the scene ended with
        // him, his light would go with the sky and nothing would be shown about him.
        game.Get<CutsceneManager>().PlayCutscene(SmallStory.Scene(
            ["Nightfall"], ["ShowCharacter", "Character", "Bram", "CellX", "8", "CellY", "24"], ["Wait", "Duration", "2"],
            ["HideCharacter", "Character", "Bram"], ["Wait", "Duration", "50"]));
        var people = game.Get<ICharacterManager>();
        game.RunUntil(() => people.GetCharacterController("Bram") != null);
        // He stays for 2 seconds, so after 1.5 he is still there and his light has had time to
        // grow beyond a radius of 1.
        game.Seconds(1.5f);
        var (sky, bram) = (Engine.Objects.Scenes.First<NightSky>()!, people.GetCharacterController("Bram")!.Transform);
        Assert.Contains(sky.LightsOfPeople, light => light.Place == bram && light.Radius > 1);
        game.RunUntil(() => people.GetCharacterController("Bram") == null);
        game.Seconds(0.1f);
        Assert.DoesNotContain(sky.LightsOfPeople, light => light.Place == bram);
        // One light for each person present: his is gone, and nobody else has lost theirs.
        Assert.Equal(people.Present.Count, sky.LightsOfPeople.Count);
    }

    [Fact]
    public void A_scene_that_leads_in_a_circle_is_walked_through_once()
    {
        var scene = SmallStory.Scene(Pause, Talk);
        // Data[2] is the talk and Data[1] the pause, so the talk now leads back to the pause
        // before it leads on to the end.
        scene.Data[2].NextCommands.Insert(0, scene.Data[1].Id);
        // Ten at most, so an iterator that goes round in the circle gives a wrong list instead of
        // running for ever.
        Assert.Equal(["Start", "Wait", "Dialogue", "End"],
            new CutsceneCommandIterator(scene).Take(10).Select(command => command.CommandName));
    }

    [Fact]
    public void A_scene_that_lost_its_way_ends()
    {
        using var game = Start();
        var scene = SmallStory.Scene(Pause);
        // The pause now leads nowhere, and no link reaches the end any more. The scene still has
        // to count as over when nothing is left to play.
        scene.Data[1].NextCommands.Clear();
        var isOver = false;
        game.Get<CutsceneManager>().PlayCutscene(scene).Then(() => isOver = true);
        game.RunUntil(() => isOver);
    }

    [Fact]
    public void A_scene_that_begins_nowhere_keeps_back_no_other()
    {
        using var game = Start();
        // Changes the start of the loaded scene itself, so the queue meets it when it plays
        // "moment". The camera gets an X of 6.5, no whole number, and the sound scene queued
        // behind it must still have its turn.
        var start = game.Get<CutsceneManager>().GetCutsceneInfo("moment").Data[0].Parameters;
        start.RemoveParam("CameraPosition.X");
        start.AddParam("CameraPosition.X", "6.5");
        SmallStory.Queue(game, "moment");
        SmallStory.Queue(game, "plain");
        game.RunUntil(() => game.IsShown("NextSpeech"));
    }

    [Fact]
    public void What_is_won_during_a_scene_survives_the_end_of_the_game()
    {
        using var game = Start();
        // Saving is switched off, and the scene lasts 50 seconds more, so the coins are won and
        // the game is closed while it is off.
        game.Get<CutsceneManager>().PlayCutscene(SmallStory.Scene(["SaveState", "EnableSave", "false"], ["Wait", "Duration", "50"]));
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Coin, 777);
        game.CloseFor(10);
        Assert.Equal(777, game.Count(ExchangeType.Score, ScoreType.Coin));
    }

    [Fact]
    public void Skipping_stops_before_what_must_be_seen()
    {
        using var game = Start();
        var player = game.Get<CutscenePlayer>();
        var isOver = false;
        game.Get<CutsceneManager>()
            .PlayCutscene(SmallStory.Scene(["Wait", "Duration", "50"], Talk, ["CutsceneFade", "TranslationKey", "small.later"],
                ["Wait", "Duration", "50"]))
            .Then(() => isOver = true);
        game.Seconds(1);
        player.Skip();
        // The skip passes over the first wait and the talk and comes to rest at the fade, which
        // then can't be skipped itself.
        Assert.Equal("CutsceneFade", Assert.Single(player.GetPlayingCutsceneCommands()).CommandName);
        Assert.False(player.CanSkip());
        // The fade has to run out by itself. After it the last wait can be skipped again, and as
        // nothing else follows, the scene is over at once.
        game.RunUntil(() => player.GetPlayingCutsceneCommands()[0].CommandName == "Wait");
        Assert.False(isOver);
        player.Skip();
        Assert.True(isOver);
    }

    [Fact]
    public void A_fade_closes_from_the_open_view_though_the_last_one_broke_off_in_the_dark()
    {
        using var game = Start();
        var fade = game.Get<CutsceneFadeComponent>();
        // The first fade is left in the dark: it takes half a second and nobody opens the view
        // again before Reset.
        fade.PlayFadeIn(new(0.5f), "", () => { });
        game.Seconds(1);
        fade.Reset();
        fade.PlayFadeIn(new(0.5f), "", () => { });
        // Size 1 is the open view. If the second fade began where the first one stopped, the
        // screen would be dark at once.
        Assert.Equal(1, fade.Image.Size); // what the next picture shows
    }

    [Fact]
    public void Branches_run_side_by_side_and_the_end_cuts_them_short()
    {
        using var game = Start();
        var scene = SmallStory.Scene(Pause);
        // A second branch beside the pause, with an Id of its own. The end doesn't ask for it, so
        // the scene may finish while it still has most of its 40 seconds to go.
        scene.Data.Add(SmallStory.Command(9, "Wait", "Duration", "40"));
        scene.Data[0].NextCommands.Add(9);
        var isOver = false;
        game.Get<CutsceneManager>().PlayCutscene(scene).Then(() => isOver = true);
        // Both branches are running as soon as PlayCutscene returns, before a frame has passed.
        Assert.Equal(2, game.Get<CutscenePlayer>().GetPlayingCutsceneCommands().Count);
        // Two seconds are enough for the pause of one second, but not for the branch of 40.
        game.RunUntil(() => isOver, maxSeconds: 2);
    }

    /// <summary>The first branch ends while it begins: nobody is there to be hidden.</summary>
    [Fact]
    public void A_branch_that_ends_at_once_leaves_the_others_their_time()
    {
        using var game = Start();
        var scene = SmallStory.Scene(["HideCharacter", "Character", "Bram"], ["Wait", "Duration", "2"]);
        // Data[1] is the hiding and Data[2] the wait. The first no longer leads anywhere, the
        // second no longer asks for it, and start leads to both.
        scene.Data[1].NextCommands.Clear();
        scene.Data[2].Requirements.Clear();
        scene.Data[0].NextCommands.Add(scene.Data[2].Id);
        var isOver = false;
        game.Get<CutsceneManager>().PlayCutscene(scene).Then(() => isOver = true);
        // The hiding is long done after one second, while the other branch still has one of its 2
        // seconds left and must keep the scene going.
        game.Seconds(1);
        Assert.False(isOver);
        game.RunUntil(() => isOver, maxSeconds: 2);
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(false, 3, true)] // five cells away he walks
    [InlineData(false, 30, false)]
    [InlineData(true, 3, false)]
    public void People_are_where_the_scene_wants_them(bool isSkipped, int cellsAway, bool walks)
    {
        using var game = Start();
        // Gives him a known cell to begin from, since the distances of the cases are counted from
        // column 8.
        Play(game, ["ShowCharacter", "Character", "Arlen", "CellX", "8", "CellY", "24", "Facing", "Right"]);
        var arlen = game.Get<CharacterManager>().GetCharacterController("Arlen")!;
        // Parameters are text. Cell 8 and a distance of 3 give "11", a distance of 30 gives "38".
        var target = (8 + cellsAway).ToString(System.Globalization.CultureInfo.InvariantCulture);
        var isOver = false;
        var scene = SmallStory.Scene(Pause, ["ShowCharacter", "Character", "Arlen", "CellX", target, "CellY", "24", "Facing", "LeftUp"]);
        game.Get<CutsceneManager>().PlayCutscene(scene).Then(() => isOver = true);
        // Skipped while the pause is still on, so Arlen has to be put in his place without a walk.
        if (isSkipped) game.Get<CutscenePlayer>().Skip();
        var hasMoved = false;
        game.RunUntil(() =>
        {
            // Gathers over all steps: a walk that has come to its end would not be seen by looking
            // once when the scene is over.
            hasMoved |= arlen.MoveController.IsMoving();
            return isOver;
        });
        Assert.Equal(walks, hasMoved);
        // However he got there, walking, set down or skipped, cell and facing have to be the same.
        Assert.Equal(new Vector2I(8 + cellsAway, 24), arlen.GetModel().CellPosition);
        Assert.Equal(CharacterFacing.LeftUp.ToRotation(), arlen.GetModel().TargetRotation);
    }

    [Fact]
    public void A_scene_is_over_even_if_somebody_fails_who_hears_of_it()
    {
        using var game = Start();
        // Fail throws at the start and the end of the scene and of each command, so each place at
        // which the player tells others is tried.
        game.Get<SignalBus>().Subscribe<CutscenePlayStartedSignal>(Fail);
        game.Get<SignalBus>().Subscribe<CutsceneCommandExecutorStartedSignal>(Fail);
        game.Get<SignalBus>().Subscribe<CutsceneCommandExecutorFinishedSignal>(Fail);
        game.Get<SignalBus>().Subscribe<CutscenePlayFinishedSignal>(Fail);
        Play(game, ["Wait", "Duration", "1"]);
        // Play returns when the promise has been kept, so coming here at all shows that the
        // listeners didn't stop the scene.
        Assert.False(game.Get<CutscenePlayer>().IsPlaying());

        static void Fail() => throw new InvalidOperationException("Deaf");
    }

    /// <summary>Their last work may have brought it, and it waits until they are there.</summary>
    [Fact]
    public void Who_wants_to_sit_down_a_while_lets_a_scene_end_first()
    {
        using var game = Start();
        SmallStory.Queue(game, "walk");
        game.RunUntil(game.Get<CutscenePlayQueue>().IsPlaying);
        // Waits for the walk itself, so that the break begins while Arlen is on his way and not
        // before.
        game.RunUntil(() => game.Get<CutscenePlayer>().GetPlayingCutsceneCommands().Exists(command => command.CommandName == "MoveCharacter"));
        game.Get<PartyBreak>().Begin();
        game.RunUntil(() => !game.Get<CutscenePlayQueue>().IsPlaying(), maxSeconds: 10);
        // Column 12 is where the scene sends him: the break has let him finish his walk and not
        // called him away halfway.
        Assert.Equal(new Vector2I(12, 24), game.Get<CharacterManager>().GetCharacterController("Arlen")!.GetModel().CellPosition);
    }

    /// <summary>
    /// The made-up scenes have to be in the content before the game starts, or they couldn't be
    /// queued by name. The game comes back with the opening passed, and the caller has to dispose
    /// of it.
    /// </summary>
    private static TestGame Start(string? island = null)
    {
        var game = TestGame.Start(options =>
        {
            options.Island = island;
            options.Content = content => SmallStory.AddTo(content, Scenes.Select(scene => SmallStory.Scene(scene.Key, scene.Value)));
        });
        PassOpening(game);
        return game;
    }

    /// <summary>The title card and the first scene of the story.</summary>
    private static void PassOpening(TestGame game)
    {
        var seconds = 0;
        // Ends after three seconds in a row without a lock. After a second with one, two free ones
        // are enough: quiet is set to 0, and the loop's own step makes it 1 before the next look.
        for (var quiet = 0; quiet < 3; quiet++)
        {
            game.Seconds(1);
            // Fails in second 120 and names the locks that still hold, instead of trying for ever.
            Assert.True(++seconds < LongestOpening, $"It never ends: {string.Join(", ", LocksIn(game))}");
            if (LocksIn(game).Count > 0) quiet = 0;
            // A line of speech is tapped on by its button. Otherwise a tap close to the corner of
            // the screen does for the title card.
            if (game.IsShown("NextSpeech")) game.Tap("NextSpeech");
            else game.Loop.Finger.Tap(new(3, 3));
        }
    }

    /// <summary>
    /// Plays the commands as one scene, past the queue, and comes back when it is over. It taps
    /// nothing, so it suits commands that end by themselves; one that waits for the player would
    /// let RunUntil run out of time.
    /// </summary>
    private static void Play(TestGame game, params string[][] commands)
    {
        var isOver = false;
        game.Get<CutsceneManager>().PlayCutscene(SmallStory.Scene(commands)).Then(() => isOver = true);
        game.RunUntil(() => isOver);
    }

    /// <summary>
    /// The names of what keeps the player from acting, taken from map, camera, skipping and HUD;
    /// empty means that the island is free. Four HUD locks are left out by name: if they counted,
    /// one that is held for long would keep PassOpening from ever seeing a free second.
    /// </summary>
    private static List<string> LocksIn(TestGame game)
    {
        var map = game.Get<MainMapInteractionManager>();
        var camera = game.Get<CameraController>();
        var areas = Engine.Objects.Scenes.All<HudAreaBaseComponent>();
        List<string> locks =
        [
            .. map.GetAllMapItemInteractionsLockBin().Locks, .. map.GetOtherInteractionsLockBin().Locks,
            .. camera.CameraPositionController.UpdateLockBin.Locks, .. camera.CameraZoomController.UpdateLockBin.Locks,
            .. game.Get<CutscenePlayer>().SkipLockBin.Locks,
            .. areas.SelectMany(area => area.HideLockBin.Locks.Concat(area.InteractableLockBin.Locks))
                .Where(name => name is not (HudAreaBaseComponent.NotYet or ClanArea.InBell or ClanArea.NoCompany
                    or nameof(FirstIslandCounters))),
        ];
        // Saving and the covered screen aren't in the lists above, so they are added under words
        // that can be read in a failure message.
        if (game.Get<DataManager>().ForceDisableLocalSync.IsLocked()) locks.Add("saving");
        if (game.IsShown("Cover")) locks.Add("the covered screen");
        return locks;
    }

    /// <summary>
    /// Does nothing while skipping isn't allowed, so a caller can't take the scene to be over and
    /// still has to wait for its end.
    /// </summary>
    private static void Skip(TestGame game)
    {
        if (game.Get<CutscenePlayer>().CanSkip()) game.Get<CutscenePlayer>().Skip();
    }
}
