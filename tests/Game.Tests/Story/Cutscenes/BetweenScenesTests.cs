/*
 * Checks how the cutscene queue gets on with what surrounds it: journeys between islands, popups,
 * level-ups, dynamite, restorations, and the closing and reopening of the game. Each test starts a
 * game of its own and moves its time on by hand with RunUntil, Seconds or Frames. What happens
 * meanwhile is gathered by signal handlers, which must be subscribed before the step that fires
 * them. A test that closes the game looks its services up again afterwards, and asks UntoldScenes
 * which scenes are still owed to the player.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Lighthouse;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.Restoration.Ruins;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Common.PowerUps;
using BrindleCove.Game.Economy.Energy.Rest;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Levels.Popup;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Idling;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Cutscenes.Queue;
using BrindleCove.Game.Story.Dialogues;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Tests.PowerUps;
using BrindleCove.Support.LongPlay;
using static BrindleCove.Game.Tests.Story.Cutscenes.SceneGame;

namespace BrindleCove.Game.Tests.Story.Cutscenes;

/// <summary>What comes before a scene and after it, and what it leaves to the player.</summary>
public class BetweenScenesTests
{
    /// <summary>Others wait behind it, and the map with them.</summary>
    [Fact]
    public void A_scene_that_cannot_be_played_is_passed_over()
    {
        using var game = SceneGame.Start();
        var (queue, played, map) = (game.Get<CutscenePlayQueue>(), new List<string>(), game.Get<MapLoadManager>().GetActiveMapIndex()!);
        game.Get<SignalBus>().Subscribe<CutscenePlayFinishedSignal>(signal => played.Add(signal.CutsceneInfo.Name));
        // Holds the queue until all three scenes are in it, so that the good one really stands
        // behind the two that cannot be played.
        queue.PlayLockBin.Add("Test");
        // No scene has this name, so the queue has to cope with a wish that leads to nothing.
        queue.EnqueueWanted("never written", map);
        queue.EnqueueCutsceneByMap(new("broken", [], IsPreCutscene: true) { Rest = new() { Name = "broken" } }, map);
        queue.EnqueueCutsceneByMap(new("moment", [], IsPreCutscene: true), map);
        queue.PlayLockBin.Remove("Test");
        game.RunUntil(() => played.Count > 0);
        game.RunUntil(() => queue.IsIdle);
        // One more second, so that a scene finishing late or twice would still get into the list.
        game.Seconds(1);
        // The whole list is compared: a finish signal for either of the unplayable scenes would
        // fail here as much as a missing one for the last.
        Assert.Equal(["moment"], played);
        Assert.Empty(SceneGame.LocksIn(game));
    }

    [Fact]
    public void What_changes_out_of_sight_is_not_announced_over_a_scene()
    {
        using var game = SceneGame.Start("Base");
        var (queue, view, pictures) = (game.Get<CutscenePlayQueue>(), game.Get<GoalView>(), game.Get<GuidePictures>());
        // The item must be out of sight and have a portrait as well. Without a portrait the
        // missing signpost further down might have nothing to do with the scene.
        var item = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems().First(item =>
            !view.IsInSight(item.GetRectCenterWorldPosition()) && game.Get<ItemPortraits>().Find(item.Definition) != null);
        queue.EnqueueWanted("moment", "Base");
        game.RunUntil(queue.IsPlaying);
        game.Get<ChangesToSee>().Announce(item);
        game.Frames(2);
        Assert.Null(pictures.Signpost);
        game.RunUntil(() => queue.IsIdle);
        // The same item is announced again with the scene gone. That a signpost appears now shows
        // that it was the scene that kept it away before.
        game.Get<ChangesToSee>().Announce(item);
        game.Frames(2);
        Assert.NotNull(pictures.Signpost);
    }

    [Fact]
    public void A_scene_that_the_end_of_the_game_has_cut_short_begins_again()
    {
        // The opening scene starts by itself, and three seconds into it the game is closed. After
        // reopening it must play again, and this time it is heard to the end.
        using var game = TestGame.Start();
        game.RunUntil(() => game.Get<CutscenePlayQueue>().IsPlaying());
        game.Seconds(3);
        game.CloseFor(60);
        game.RunUntil(() => game.Get<CutscenePlayQueue>().IsPlaying());
        new Beachcomber(game).ListenToStory();
        // The second close is the counterpart of the first: a scene told in full must not return,
        // and ten seconds give it time to do so wrongly.
        game.CloseFor(60);
        game.Seconds(10);
        Assert.False(game.Get<CutscenePlayQueue>().IsPlaying());
        Assert.Empty(game.Errors);
    }

    /// <summary>The quest whose end it tells belongs to both paths of the opening, and on the other one it counts as finished.</summary>
    [Fact]
    public void A_scene_isnt_told_if_the_save_is_older_than_the_end_of_its_quest()
    {
        const int Ship = 854;
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(Ship);
        new Beachcomber(game).ListenToStory();
        var (untold, quest) = (game.Get<UntoldScenes>(), game.Get<IStoryQuestManager>().GetStoryQuestInfo(Ship)!);
        // The scene is noted while its quest is still open in this save, so FindAll has to leave
        // it out.
        untold.Note(quest.PostCutsceneName, quest);
        Assert.Empty(untold.FindAll());

        game.Get<IStoryQuestManager>().AutoFinishQuest(game.Get<IStoryQuestManager>().GetStoryQuestModel(Ship)!, giveRewards: false);
        // With the quest finished the scene counts as untold. Comparing with a list of one also
        // rules out that it is found twice.
        Assert.Equal([Ship], untold.FindAll().Select(scene => scene.Quest.QuestId));
    }

    /// <summary>The first island is behind them: a good moment to stop for today.</summary>
    [Theory]
    [InlineData("Tutorial", "dlg_1145_sail", "dlg_1145_home")]
    [InlineData("Base", "dlg_1145_home")]
    public void Whoever_closes_the_game_on_the_way_home_misses_no_line(string island, params string[] toldNextTime)
    {
        using var game = TestGame.Start();
        var (player, told) = (new Beachcomber(game), new List<string>());
        // Plays the quests that come before 1145 in the Beachcomber's order, so that the journey
        // home is reached as a player would reach it.
        foreach (var quest in Beachcomber.Quests.TakeWhile(quest => quest != 1145)) player.Play(quest);
        player.Play(1145, () =>
        {
            // The condition plays the scene as well as watching it: each call answers a question
            // or taps one speech on, until a speech is shown on the wanted island.
            game.RunUntil(
                () =>
                {
                    if (game.IsShown("Answer")) game.Press(Key.Digit1);
                    if (!game.IsShown("NextSpeech")) return false;
                    // Must stay ahead of the tap. The speech on the screen is then still unread
                    // when the game closes, and it is the one that must not be lost.
                    if (game.Get<MapLoadManager>().GetActiveMapIndex() == island) return true;
                    game.Tap("NextSpeech");
                    return false;
                },
                maxSeconds: 90);
            game.CloseFor(60);
            // Subscribed only after reopening, so the list holds nothing heard before. Closed on
            // Tutorial, both dialogues must follow; closed on Base, only dlg_1145_home, since the
            // other was over by then.
            game.Get<SignalBus>().Subscribe<DialogueStartedSignal>(signal => told.Add(signal.DialogueInfo.DialogueName));
        });
        Assert.Equal(toldNextTime, told);
        game.CloseFor(60);
        game.Seconds(10);
        Assert.False(game.Get<CutscenePlayQueue>().IsPlaying());
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)] // they have gone on without it
    public void The_rest_of_a_scene_is_told_to_whoever_is_still_at_what_follows_its_quest(bool isNews)
    {
        const int Sail = 1145; // its scene leads home, and goes on there
        using var game = TestGame.Start(options => options.Island = "Base");
        var quest = game.Get<IStoryQuestManager>().GetStoryQuestInfo(Sail)!;
        // Reopening the quests that depend on this one puts the player right behind its end, where
        // the rest of the scene is still news.
        if (isNews) game.Reopen(quest.DependentQuestIds);
        game.Get<UntoldScenes>().Note(quest.PostCutsceneName, quest);
        // Holds in both cases, so a difference after the restart comes from what the game decides
        // on opening.
        Assert.True(game.Get<UntoldScenes>().HasAnyOf(Sail));
        game.CloseFor(60);
        game.Seconds(5);
        // Both answers are compared at once. For news the scene is still owed and the queue is
        // busy with it, (true, false); otherwise it is forgotten and nothing plays, (false, true).
        Assert.Equal((isNews, !isNews), (game.Get<UntoldScenes>().HasAnyOf(Sail), game.Get<CutscenePlayQueue>().IsIdle));
        Assert.Empty(game.Errors);
    }

    /// <summary>It opens a quest at home, and the game was closed before it began or when it had led away.</summary>
    [Theory]
    [InlineData("Base", "TreasureIsland", "Base")]
    [InlineData("TreasureIsland", "Base")]
    public void A_scene_that_leads_away_and_back_goes_on_where_the_player_is(string island, params string[] journeys)
    {
        const int Crate = 1135;
        // Three pauses with two journeys between them. From Base both journeys are seen; a player
        // already on TreasureIsland starts behind the first and sees only the one to Base.
        var scene = SmallStory.Scene("there_and_back", Pause, To("TreasureIsland"), Pause, To("Base"), Pause);
        using var game = TestGame.Start(options =>
        {
            options.Island = island;
            options.Content = content =>
            {
                // The scene is added to the content and then entered in the quest table as the one
                // that opens quest 1135, so reopening that quest is enough to call for it.
                SmallStory.AddTo(content, [scene]);
                content.ChangeTable("StoryQuests", table => table["StoryQuests"]!.AsArray()
                    .Single(quest => (int)quest!["QuestId"]! == Crate)!["PreCutsceneName"] = scene.Name);
            };
        });
        // Keeps the scene from starting before the game is closed; it is to be told only after the
        // restart.
        game.Get<CutscenePlayQueue>().PlayLockBin.Add("Test");
        game.Reopen(Crate);
        Assert.True(game.Get<UntoldScenes>().HasAnyOf(Crate));
        // Stops at the title instead of entering the island, which leaves time to subscribe before
        // the first journey can happen.
        game.CloseFor(60, enters: false);
        game.RunUntil(() => game.IsShown("PlayButton"), maxSeconds: 60);
        var seen = new List<string?>();
        game.Get<SignalBus>().Subscribe<ExpeditionChangedSignal>(_ => seen.Add(game.Get<MapLoadManager>().GetActiveMapIndex()));
        game.Tap("PlayButton");
        // Taps at every check, and ends when the scene is no longer owed, which means that it was
        // told to its end.
        game.RunUntil(() =>
        {
            game.Loop.Finger.Tap(new(3, 3)); // the names of the islands
            return !game.Get<UntoldScenes>().HasAnyOf(Crate);
        }, maxSeconds: 90);
        Assert.Equal(journeys, seen);
        Assert.Empty(game.Errors);

        // A command is its name followed by pairs of parameter and value.
        static string[] To(string map) => ["ChangeMap", "MapIndex", map, "CameraPosition.X", "10", "CameraPosition.Y", "10"];
    }

    /// <summary>On the way home several may gather.</summary>
    [Fact]
    public void Between_two_scenes_the_island_is_the_players()
    {
        using var game = SceneGame.Start();
        var queue = game.Get<CutscenePlayQueue>();
        SmallStory.Queue(game, "bubble");
        SmallStory.Queue(game, "bubble");
        game.RunUntil(queue.IsPlaying);
        game.RunUntil(() => !queue.IsPlaying(), maxSeconds: 20);
        // For five seconds, looked at once a second, no scene may play and neither the camera nor
        // the items on the map may be locked.
        for (var i = 0; i < 5; i++)
        {
            game.Seconds(1);
            Assert.False(queue.IsPlaying() || game.Get<ICameraController>().CameraPositionController.UpdateLockBin.IsLocked()
                || game.Get<IMapInteractionManager>().GetAllMapItemInteractionsLockBin().IsLocked());
        }

        // The second scene has five more seconds to begin, so the pause lasts longer than five
        // seconds and no more than about ten.
        game.RunUntil(queue.IsPlaying, maxSeconds: 5);
        game.RunUntil(() => !queue.IsPlaying(), maxSeconds: 20);
        Assert.True(queue.IsQueueEmpty());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_pause_between_two_scenes_ends_with_a_journey()
    {
        using var game = SceneGame.Start("GardensOfGold");
        var queue = game.Get<CutscenePlayQueue>();
        // Two scenes for the same island: when the first is over, the second is held back by the
        // pause, and the journey starts within it.
        queue.Enqueue("moment", "GardensOfGold");
        queue.Enqueue("moment", "GardensOfGold");
        game.RunUntil(queue.IsPlaying, maxSeconds: 20);
        game.RunUntil(() => !queue.IsPlaying(), maxSeconds: 20);
        queue.EnqueueCutsceneByMap(new("plain", [], IsPreCutscene: true), "BramsDen");
        game.Get<SignalBus>().Fire(new PopupStateChangeSignal(new PopupData("Window"))); // it begins anew with whatever is read meanwhile
        game.Get<IExpeditionManager>().StartChangeExpedition("BramsDen", _ => { });
        // Waits for the journey to begin first. Waiting for its end alone could succeed at once,
        // before it had started.
        game.RunUntil(() => game.Get<IExpeditionManager>().IsChangingExpedition());
        game.RunUntil(() => !game.Get<IExpeditionManager>().IsChangingExpedition(), maxSeconds: 30);
        game.Get<SignalBus>().Fire(new PopupStateChangeSignal(null));
        // One second is far less than the usual pause, so the scene of the new island can only be
        // due if the journey has ended that pause.
        game.Seconds(1);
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
        game.Get<SignalBus>().Subscribe<LampTurnSignal>(_ => turns++);
        var lighthouse = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Single(item => item.Definition.ItemSubType == "Lighthouse");
        WorldMotion.IsReduced = true; // it is all that this scene is about, also for weak machines
        Assert.True(game.Get<IRestorationManager>().FinishRestorationStage(lighthouse.Definition, payRequirementsImmediately: true));
        // The light may start only when the building has finished rising, which is checked at the
        // very moment of the signal.
        game.RunUntil(() => turns == 1, maxSeconds: 30);
        Assert.False(RestorableItemBehaviour.IsRisingIn(lighthouse));
        var beam = Scenes.First<LampBeams>()!.Transform.Children[0];
        // The signal alone does not prove that something moves, so the rotation of the beam is
        // compared over one second.
        var before = beam.Rotation;
        game.Seconds(1);
        Assert.NotEqual(before, beam.Rotation);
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
        // Zero stands for not yet, which the check during the scene relies on.
        var (told, shown) = (0.0, 0.0);
        game.Get<SignalBus>().Subscribe<CutsceneQueuePlayFinishedSignal>(() => told = Time.Now);
        game.Get<SignalBus>().Subscribe<PopupShowStartedSignal>(signal =>
        {
            if (signal.Popup.Data is RewardPopupData { TranslationKey: "rewardpopup.decorationquest.titletext" }) shown = Time.Now;
        });
        var restorations = game.Get<IRestorationManager>();
        var fountain = game.Get<IMapPlacementDataManager>().GetMapDataModel("GardensOfGold")!.MapItemDefinitionsByDefinitionId.Values
            .Single(item => item.ItemSubType == "SunFountain"); // it lies under fog
        // A restoration has several stages. The assertion inside the loop ends the test if a stage
        // is refused, where the loop would otherwise run for ever.
        while (!restorations.IsRestorationFinished(fountain))
            Assert.True(restorations.FinishRestorationStage(fountain, payRequirementsImmediately: true));
        game.RunUntil(() => game.Get<CutscenePlayQueue>().IsPlaying(), maxSeconds: 60);
        Assert.Equal(0, shown);
        new Beachcomber(game).ListenToStory();
        // The lower bound matters too: a window that never came leaves shown at 0, so with told at
        // 50 the difference is -50 and the test fails.
        Assert.InRange(shown - told, 0, 3);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)] // nobody waits for it, and a window has just closed
    public void A_scene_waits_until_the_smoke_of_dynamite_has_gone(bool isAwaited)
    {
        const string Scene = "sight";
        var scene = SmallStory.Scene(Scene, ["Wait", "Duration", "1"]);
        scene.ComesBeforeRewards = isAwaited;
        using var game = DynamiteTests.StartWithDynamite(1, content => SmallStory.AddTo(content, [scene]));
        var (queue, isOver) = (game.Get<CutscenePlayQueue>(), false);
        game.Get<SignalBus>().Subscribe<PowerUpUseCompleteSignal>(() => isOver = true);
        DynamiteTests.LightInTheMiddle(game);
        queue.Enqueue(Scene, "TreasureIsland");
        // Stops at the first moment the scene is playing or about to, and by then the dynamite
        // must have reported its end.
        game.RunUntil(() => queue.IsWaitingPlaying() || queue.IsPlaying());
        Assert.True(isOver);
        game.RunUntil(() => queue.IsIdle);
        Assert.Empty(game.Errors);
    }

    /// <summary>The card comes before the scene, and the scene before the window.</summary>
    [Fact]
    public void A_level_reached_on_arrival_is_celebrated_after_the_scene()
    {
        using var game = SceneGame.Start("GardensOfGold");
        game.Get<CutscenePlayQueue>().EnqueueCutsceneByMap(new("plain", [], IsPreCutscene: true), "BramsDen");
        game.Get<IExpeditionManager>().StartChangeExpedition("BramsDen", _ => { });
        game.RunUntil(() => game.Get<CutscenePlayQueue>().IsPlaying(), maxSeconds: 30);
        // Queued only once the scene is playing, so the window meets a scene under way and must
        // wait until it has been skipped.
        game.Get<PopupManager>().Queue(new LevelUpPopupData(30, 31, []));

        game.TapTitleAway();
        game.RunUntil(() => game.IsShown("NextSpeech"));
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
        Skip(game);
        game.RunUntil(() => game.Get<PopupManager>().IsOpen<LevelUpPopup>());
    }

    [Fact]
    public void Who_comes_after_a_journey_has_time_to_stroll()
    {
        using var game = SceneGame.Start("GardensOfGold");
        var arlen = game.Get<CharacterManager>().GetCharacterController("Arlen")!;
        // As where nobody has been
        game.Get<SignalBus>().Subscribe<ExpeditionChangedSignal>(_ => game.Get<CharacterManager>().DespawnAllCharacters());
        game.Get<IExpeditionManager>().StartChangeExpedition("BramsDen", _ => { });
        // Both are asked for, the right island and the end of the journey, before a scene is
        // played there.
        game.RunUntil(() => game.Get<MapLoadManager>().GetActiveMapIndex() == "BramsDen"
            && !game.Get<IExpeditionManager>().IsChangingExpedition(), maxSeconds: 30);
        Play(game, ["ShowCharacter", "Character", "Arlen", "CellX", "45", "CellY", "10", "Facing", "Right"]);
        // The controller fetched before the journey must still be his, or the locks read below
        // would belong to somebody no longer in use.
        Assert.Same(arlen, game.Get<CharacterManager>().GetCharacterController("Arlen"));
        Assert.Empty(arlen.Object.Get<DefaultIdleBehaviour>()!.LockBin.Locks);
    }

    [Fact]
    public void What_is_won_during_a_scene_survives_the_end_of_the_game()
    {
        using var game = SceneGame.Start();
        // Switches saving off and then waits 50 seconds, so the game is closed in the middle of
        // it. The coins must be kept all the same.
        game.Get<CutsceneManager>().PlayCutscene(SmallStory.Scene(["SaveState", "EnableSave", "false"], ["Wait", "Duration", "50"]));
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Coin, 777);
        game.CloseFor(10);
        Assert.Equal(777, game.Count(ExchangeType.Score, ScoreType.Coin));
    }

    [Fact]
    public void A_scene_is_over_even_if_somebody_fails_who_hears_of_it()
    {
        using var game = SceneGame.Start();
        // The same failing handler hears the start and end of the scene and of its command, so an
        // exception comes at four different points of one short scene.
        game.Get<SignalBus>().Subscribe<CutscenePlayStartedSignal>(Fail);
        game.Get<SignalBus>().Subscribe<CutsceneCommandExecutorStartedSignal>(Fail);
        game.Get<SignalBus>().Subscribe<CutsceneCommandExecutorFinishedSignal>(Fail);
        game.Get<SignalBus>().Subscribe<CutscenePlayFinishedSignal>(Fail);
        Play(game, ["Wait", "Duration", "1"]);
        Assert.False(game.Get<CutscenePlayer>().IsPlaying());

        static void Fail() => throw new InvalidOperationException("Deaf");
    }

    /// <summary>Their last work may have brought it, and it waits until they are there.</summary>
    [Fact]
    public void Who_wants_to_sit_down_a_while_lets_a_scene_end_first()
    {
        using var game = SceneGame.Start();
        SmallStory.Queue(game, "walk");
        game.RunUntil(game.Get<CutscenePlayQueue>().IsPlaying);
        // Waits until he is actually walking, so that the break begins in the middle of his way.
        game.RunUntil(() => game.Get<CutscenePlayer>().GetPlayingCutsceneCommands()
            .Exists(command => command.CommandName == "MoveCharacter"));
        game.Get<PartyBreak>().Begin();
        game.RunUntil(() => !game.Get<CutscenePlayQueue>().IsPlaying(), maxSeconds: 10);
        // The cell is read as soon as the scene is over. Had the break cut his walk short, he
        // would be standing somewhere else.
        Assert.Equal(new Vector2I(12, 24), game.Get<CharacterManager>().GetCharacterController("Arlen")!.GetModel().CellPosition);
    }
}
