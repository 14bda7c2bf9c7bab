using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Farming.Popup;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Expeditions.Chart;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.PowerUps.Popup;
using BrindleCove.Game.Quests.Invitations;
using BrindleCove.Game.Quests.Side;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Cutscenes.Overlay;
using BrindleCove.Game.Story.Cutscenes.Queue;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Tests.Quests;

namespace BrindleCove.Game.Tests.Story.Cutscenes;

/// <summary>Scenes come at once, or they wait until the player's hand is free. They take nothing out of it.</summary>
public sealed class SceneMomentTests
{
    private const string Sight = "sight";

    [Fact]
    public void A_quest_that_is_clicked_while_a_scene_begins_opens_after_it()
    {
        using var game = new QuestGame(scene: SceneAt("10", "10"));
        game.TapTitleAway();
        game.Seconds(5);
        game.List.HideDetails(); // the first quest has introduced itself
        game.Seconds(1);
        BeginSight(game.Get<SignalBus>(), game.Get<CutscenePlayQueue>(), new(game.RuinOnMap), "TreasureIsland");
        game.Seconds(0.5f);
        game.Loop.Finger.Tap(UIUtils.GetWorldRect(game.List.GetQuestAreaItem(QuestGame.Pines)!.Button.RectTransform).Center);
        Assert.False(game.List.Details.Panel.IsShown());
        game.RunUntil(game.Get<CutscenePlayQueue>().IsPlaying);
        game.RunUntil(() => !game.Get<CutscenePlayQueue>().IsPlaying());
        game.RunUntil(() => game.List.Details.Panel.GetShownQuest()?.GetQuestInfo().QuestId == QuestGame.Pines, maxSeconds: 3);
        Assert.Empty(game.Errors);
    }

    /// <summary>Whatever keeps the list away, the map isn't locked for ever.</summary>
    [Fact]
    public void The_story_goes_on_without_rewards_that_nobody_claims_and_they_come_later()
    {
        using var game = new QuestGame(scene: SceneAt("10", "10"));
        game.TapTitleAway();
        game.Seconds(5);
        var (queue, coins) = (game.Get<CutscenePlayQueue>(), game.Coins);
        game.List.HideLockBin.Add("Test");
        game.ReportPine(2);
        game.RunUntil(queue.IsPlaying, maxSeconds: 60);
        game.RunUntil(() => !queue.IsPlaying());
        game.List.HideLockBin.Remove("Test");
        game.RunUntil(() => game.Coins == coins + 10);
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Bridge) != null);
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData("12", "80", true)]
    [InlineData("12", "20", false)] // the scene has led them elsewhere
    public void A_bed_that_is_clicked_while_a_scene_begins_is_tended_after_it(string x, string y, bool opens)
    {
        using var game = new FarmGame(change: content => SmallStory.AddTo(content, [SceneAt(x, y)]));
        var queue = game.Get<CutscenePlayQueue>();
        game.Whole.Seconds(3);
        BeginSight(game.Get<SignalBus>(), queue, new(game.ItemOf(2)), "Base");
        game.Whole.Seconds(0.5f);
        game.Whole.Tap(FarmGame.Bed(2));
        game.Whole.RunUntil(queue.IsPlaying);
        Assert.False(game.Whole.IsShown("FarmPopup"));
        game.Whole.RunUntil(() => !queue.IsPlaying());
        game.Whole.Seconds(1);
        Assert.Equal(opens, game.Whole.IsShown("FarmPopup"));
        Assert.Empty(game.Whole.Errors);
    }

    [Theory]
    [InlineData(false, 0)] // the player looks at something else by now
    [InlineData(true, 2)]
    public void What_costs_energy_is_not_cleared_by_a_click_from_before_a_scene(bool clicksAgain, int paid)
    {
        const string trunk = "Other_PalmTrunk_1_12-75";
        using var game = new FarmGame(
            island => island.With(MapItemType.Other, "PalmTrunk", 12, 75), content => SmallStory.AddTo(content, [SceneAt("12", "80")]));
        var queue = game.Get<CutscenePlayQueue>();
        game.Whole.Seconds(3);
        var energy = game.Whole.Count(ExchangeType.Score, ScoreType.Energy);
        BeginSight(game.Get<SignalBus>(), queue, new(game.ItemOf(2)), "Base");
        game.Whole.Seconds(0.5f);
        game.Click(trunk);
        game.Whole.RunUntil(queue.IsPlaying);
        game.Whole.RunUntil(() => !queue.IsPlaying());
        game.Whole.Seconds(1);
        if (clicksAgain) game.Click(trunk);
        game.Whole.Seconds(5);
        Assert.Equal(paid, energy - game.Whole.Count(ExchangeType.Score, ScoreType.Energy));
        Assert.Empty(game.Whole.Errors);
    }

    /// <summary>A hand on its way to a button doesn't hear that the button has just gone.</summary>
    [Theory]
    [InlineData(true, false, nameof(PowerUpPopup))] // a bed lies where the button was
    [InlineData(false, false, nameof(FarmPopup))]
    [InlineData(false, true, null)] // whoever drags the island has clicked nothing
    public void Whoever_clicks_just_after_a_scene_has_begun_gets_what_they_meant(bool isOnButton, bool isDrag, string? window)
    {
        using var game = new FarmGame();
        game.Whole.TapTitleAway();
        game.Whole.Seconds(3);
        var (queue, camera, button) = (game.Get<CutscenePlayQueue>(), game.Get<ICameraController>(), game.Whole.PlaceOf("DynamiteButton"));
        if (isOnButton) camera.CameraPositionController.SetPosition(camera.CameraPositionController.GetWorldPosition()
            + game.ItemOf(2).Definition.GetRectCenterWorldPosition() - camera.GetCamera().OnGround(button));
        game.Whole.Seconds(1);
        var scene = SmallStory.Scene(["Wait", "Duration", "2"]);
        scene.Data[0].Parameters.AddParam(StepKey.KeepsView, "true");
        queue.PlayLockBin.Add(Sight);
        queue.EnqueueCutsceneByMap(new(Sight, [], IsPreCutscene: true) { Rest = scene }, "Base");
        queue.PlayLockBin.Remove(Sight);
        game.Whole.Seconds(0.2f);
        Assert.True(queue.IsPlaying());
        var place = game.Whole.PlaceOnMap(FarmGame.Bed(2));
        if (isDrag) game.Whole.Drag(place, place + new Vector2(300, 100));
        else game.Whole.Loop.Finger.Tap(place);
        game.Whole.RunUntil(() => !queue.IsPlaying());
        game.Whole.Seconds(2);
        Assert.Equal(window, game.Get<PopupManager>().Uppermost?.Object.Name);
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void What_is_still_owed_is_not_marked_in_the_scene_that_has_waited_for_the_work()
    {
        const string trunk = "Other_PalmTrunk_1_12-75";
        using var game = new FarmGame(
            island => island.With(MapItemType.Other, "PalmTrunk", 12, 75), content => SmallStory.AddTo(content, [SceneAt("12", "80")]));
        var (queue, outline) = (game.Get<CutscenePlayQueue>(), game.Get<MapMaterialReferences>().OutlineSpriteMaterial);
        game.Whole.Seconds(3);
        game.Give(ExchangeType.Score, ScoreType.Energy, 1);
        game.Click(trunk);
        game.Whole.Loop.Window.Report(new PlatformEvent.MouseMoved(new(30, 30)));
        game.Whole.RunUntil(queue.PlayLockBin.IsLocked);
        queue.Enqueue(Sight, "Base");
        Assert.False(queue.IsWaitingPlaying());
        game.Whole.RunUntil(queue.IsPlaying, maxSeconds: 40);
        Assert.Equal(0, game.Whole.Count(ExchangeType.Score, ScoreType.Energy));
        Assert.Null(game.Get<IBasicMapItemInteractionHandler>().GetFocusedInteractionUI());
        Assert.DoesNotContain(game.Whole.ItemOf(MapItemType.Other).Renderers, part => part.Material == outline);
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void What_the_story_goes_on_with_follows_without_a_pause()
    {
        using var game = new QuestGame(scene: SceneAt("10", "10"));
        var (queue, begun, bars) = (game.Get<CutscenePlayQueue>(), 0, Engine.Objects.Scenes.First<CutsceneBlackBarsComponent>()!);
        game.Get<SignalBus>().Subscribe<CutscenePlayStartedSignal>(() => begun++);
        game.TapTitleAway();
        queue.PlayLockBin.Add(Sight);
        foreach (var quest in (int[])[QuestGame.Pines, QuestGame.Bridge])
            queue.EnqueueCutsceneByMap(
                new(Sight, [], IsPreCutscene: true) { Quest = game.Quests.GetStoryQuestInfo(quest) }, "TreasureIsland");
        queue.PlayLockBin.Remove(Sight);
        game.RunUntil(() => begun == 1);
        game.RunUntil(() =>
        {
            Assert.True(bars.IsShown() && queue.IsPlaying()
                && game.Get<IMapInteractionManager>().GetAllMapItemInteractionsLockBin().IsLocked());
            return begun == 2;
        });
        game.RunUntil(() => !queue.IsPlaying());
        Assert.False(bars.IsShown());
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(false, false, true)]
    [InlineData(false, true, false)] // rewards are seen before it
    [InlineData(true, true, true)] // it is about what the player has just done
    public void Between_two_scenes_of_a_quest_come_only_its_rewards(bool isAwaited, bool isPaid, bool followsAtOnce)
    {
        using var game = new QuestGame(scene: SceneAt("10", "10", isAwaited));
        var (queue, begun, pauses) = (game.Get<CutscenePlayQueue>(), 0, 0);
        game.Get<SignalBus>().Subscribe<CutscenePlayStartedSignal>(() => begun++);
        game.Get<SignalBus>().Subscribe<CutsceneQueuePlayFinishedSignal>(() => pauses++);
        game.TapTitleAway();
        queue.PlayLockBin.Add(Sight);
        Enqueue(isPreCutscene: true);
        queue.PlayLockBin.Remove(Sight);
        game.RunUntil(() => begun == 1);
        if (isPaid) game.ReportPine(2); // brings the second one
        else Enqueue(isPreCutscene: false);
        game.RunUntil(() => begun == 2, maxSeconds: 60);
        Assert.Equal(followsAtOnce, pauses == 0);
        Assert.Empty(game.Errors);

        void Enqueue(bool isPreCutscene) => queue.EnqueueCutsceneByMap(
            new(Sight, [], isPreCutscene) { Quest = game.Quests.GetStoryQuestInfo(QuestGame.Pines) }, "TreasureIsland");
    }

    [Fact]
    public void A_scene_that_nobody_awaits_leaves_whoever_is_busy_alone()
    {
        using var game = new FarmGame(change: content => SmallStory.AddTo(content, [SceneAt("12", "80", isAwaited: false)]));
        var queue = game.Get<CutscenePlayQueue>();
        game.Whole.Seconds(3);
        Click();
        queue.Enqueue(Sight, "Base");
        for (var i = 0; i < 40; i++)
        {
            game.Whole.Seconds(3);
            Assert.False(queue.IsPlaying() || queue.IsWaitingPlaying());
            Click();
        }

        game.Whole.RunUntil(queue.IsPlaying, maxSeconds: 8);

        void Click() => game.Whole.Loop.Finger.Tap(Screen.Size * new Vector2(0.5f, 0.9f));
    }

    /// <summary>Its work can be done already, and would be before its first words.</summary>
    [Fact]
    public void A_scene_that_opens_a_quest_comes_soon_after_another_one_also_to_whoever_is_busy()
    {
        using var game = new FarmGame(change: content => SmallStory.AddTo(content, [SceneAt("12", "80", isAwaited: false)]));
        var queue = game.Get<CutscenePlayQueue>();
        game.Whole.TapTitleAway();
        game.Whole.Seconds(3);
        queue.PlayLockBin.Add(Sight);
        for (var i = 0; i < 2; i++) queue.EnqueueCutsceneByMap(new(Sight, [], IsPreCutscene: true), "Base");
        queue.PlayLockBin.Remove(Sight);
        game.Whole.RunUntil(queue.IsPlaying);
        game.Whole.RunUntil(() => !queue.IsPlaying());
        for (var i = 0; i < 5 && !queue.IsQueueEmpty(); i++)
        {
            game.Whole.Loop.Finger.Tap(Screen.Size * new Vector2(0.5f, 0.9f));
            game.Whole.Seconds(2);
        }

        Assert.True(queue.IsQueueEmpty());
        Assert.Empty(game.Whole.Errors);
    }

    /// <summary>One thing quickly follows the other there, and lessons wait for the scene.</summary>
    [Fact]
    public void On_the_first_island_a_scene_waits_only_a_while_for_whoever_is_busy()
    {
        using var game = SceneGame.Start();
        var (queue, since) = (game.Get<CutscenePlayQueue>(), Time.SceneNow);
        queue.Enqueue("moment", "Tutorial");
        while (!queue.IsWaitingPlaying() && !queue.IsPlaying() && Time.SceneNow < since + 60)
        {
            game.Loop.Finger.Tap(new(3, 3));
            game.Seconds(0.5f);
        }

        Assert.InRange(Time.SceneNow - since, 14, 18);
        Assert.Empty(game.Errors);
    }

    /// <summary>Quick players click every three seconds, and never rest.</summary>
    [Fact]
    public void What_answers_a_deed_comes_when_its_window_closes_and_gives_the_view_back()
    {
        using var game = new QuestGame(scene: SceneAt("3", "3", isAwaited: false));
        var (queue, camera) = (game.Get<CutscenePlayQueue>(), game.Get<ICameraController>().CameraPositionController);
        game.TapTitleAway();
        game.Seconds(5);
        game.List.HideDetails();
        game.Seconds(1);
        var view = camera.Destination;
        game.OpenRuin();
        game.ReportPine(2);
        game.Seconds(3);
        Assert.False(queue.IsWaitingPlaying() || queue.IsPlaying());
        game.Press(Key.Escape);
        game.RunUntil(queue.IsWaitingPlaying, maxSeconds: 1.5f);
        game.RunUntil(queue.IsPlaying);
        game.RunUntil(() => !queue.IsPlaying());
        Assert.Equal(0, Vector3.Distance(view, camera.Destination), 0.01);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_has_asked_for_the_way_may_look_at_it_before_a_scene_begins()
    {
        using var game = new QuestGame(scene: SceneAt("10", "10", isAwaited: false));
        var queue = game.Get<CutscenePlayQueue>();
        game.TapTitleAway();
        game.Seconds(5);
        game.List.HideDetails();
        game.Quests.ShowHint(game.Quests.GetStoryQuestModel(QuestGame.Pines)!.GetFirstUnfinishedTaskModel()!);
        queue.Enqueue(Sight, "TreasureIsland");
        game.Seconds(10);
        Assert.False(queue.IsWaitingPlaying() || queue.IsPlaying());
        game.RunUntil(queue.IsPlaying, maxSeconds: 10);
    }

    /// <summary>What the game points out by itself leaves the view where it is, and would take it along if it came again.</summary>
    [Theory]
    [InlineData(true, 2)]
    [InlineData(false, 1)]
    public void Only_the_way_that_was_asked_for_right_before_a_scene_is_shown_again_after_it(bool isAsked, int times)
    {
        using var game = new QuestGame(scene: SceneAt("10", "10"));
        var (queue, shown) = (game.Get<CutscenePlayQueue>(), 0);
        game.TapTitleAway();
        game.Seconds(5);
        game.List.HideDetails();
        game.Get<SignalBus>().Subscribe<TaskHintStartedSignal>(() => shown++);
        var task = game.Quests.GetStoryQuestModel(QuestGame.Pines)!.GetFirstUnfinishedTaskModel()!;
        if (isAsked) game.Quests.ShowHint(task);
        else game.Get<GoalView>().ShowUnasked(() => game.Quests.ShowHint(task));
        queue.Enqueue(Sight, "TreasureIsland");
        game.RunUntil(queue.IsPlaying);
        Assert.Equal(1, shown);
        game.RunUntil(() => !queue.IsPlaying());
        game.Seconds(1);
        Assert.Equal(times, shown);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_way_to_a_wish_is_shown_again_after_a_scene_like_that_to_a_quest()
    {
        const string Island = "GardensOfGold";
        using var game = SceneGame.Start(Island);
        var (queue, guides, wishes) = (game.Get<CutscenePlayQueue>(), game.Get<IGuideManager>(), game.Get<IMapSideQuestManager>());
        game.Get<PopupManager>().Show(new MapSideQuestsPopupData(wishes.GetCurrentMapSideQuestsModel()!));
        game.Seconds(1);
        queue.EnqueueWanted("moment", Island);
        game.TapIn(nameof(MapSideQuestsPopup), "MapSideQuestItem");
        game.RunUntil(queue.IsPlaying);
        game.Frames(2);
        Assert.False(guides.IsAnyGuideActive());
        game.RunUntil(() => !queue.IsPlaying());
        game.Seconds(1);
        Assert.True(guides.IsAnyGuideActive());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_has_sailed_where_they_were_invited_isnt_led_there_again_after_a_scene()
    {
        const string Gardens = "GardensOfGold";
        using var game = TestGame.Start(options => (options.Island, options.Level, options.Content) =
            ("Base", 29, content => SmallStory.AddTo(content, [SceneAt("10", "10")]))); // all of the story is told there
        var (queue, chart) = (game.Get<CutscenePlayQueue>(), game.Get<PopupManager>());
        game.TapTitleAway();
        game.Seconds(2);
        game.Get<TaskGuide>().LeadTo(InvitationChances.ModelOf(
            new() { Type = nameof(TaskType.GoToExpedition), Target = 1, TaskParameters = KeyValueParameters.Of(("MapIndex", Gardens)) }));
        game.RunUntil(chart.IsOpen<ExpeditionPopup>);
        game.Get<IExpeditionManager>().StartChangeExpedition(Gardens);
        game.RunUntil(() => game.Get<MapLoadManager>().GetActiveMapIndex() == Gardens, maxSeconds: 30);
        queue.EnqueueWanted(Sight, Gardens);
        game.TapTitleAway();
        game.RunUntil(queue.IsPlaying);
        game.RunUntil(() => !queue.IsPlaying());
        game.Seconds(1);
        Assert.False(chart.IsOpenOrInQueue<ExpeditionPopup>());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_was_at_something_else_gets_their_view_back_after_a_scene()
    {
        const int WithMoreToCome = 928;
        using var game = new FarmGame(change: content => SmallStory.AddTo(content, [SceneAt("12", "20", isAwaited: false)]));
        var (queue, camera) = (game.Get<CutscenePlayQueue>(), game.Get<ICameraController>());
        game.Whole.TapTitleAway();
        game.Whole.Seconds(10);
        var before = View();
        queue.PlayLockBin.Add(Sight);
        queue.EnqueueCutsceneByMap(
            new(Sight, [], IsPreCutscene: false) { Quest = game.Get<IStoryQuestManager>().GetStoryQuestInfo(WithMoreToCome) }, "Base");
        queue.PlayLockBin.Remove(Sight);
        game.Whole.RunUntil(queue.IsPlaying, maxSeconds: 90);
        game.Whole.Seconds(1.5f);
        Assert.True(Vector3.Distance(before.Place, View().Place) > 10);
        game.Whole.RunUntil(() => !queue.IsPlaying());
        Assert.Equal((0, before.Zoom), (Vector3.Distance(before.Place, View().Place), View().Zoom));

        (Vector3 Place, float Zoom) View() =>
            (camera.CameraPositionController.GetWorldPosition(), camera.CameraZoomController.GetNormalizedZoom());
    }

    /// <summary>A building has just been mended, and is looked at first.</summary>
    private static void BeginSight(SignalBus signals, CutscenePlayQueue queue, RestorationAnimationFinishedSignal mended, string island)
    {
        signals.Fire(mended);
        queue.Enqueue(Sight, island);
        Assert.True(queue.IsWaitingPlaying());
    }

    private static CutsceneInfo SceneAt(string x, string y, bool isAwaited = true)
    {
        var scene = SmallStory.Scene(
            Sight, ["MoveCamera", "TargetCellX", x, "TargetCellY", y, "Duration", "0.5"], ["Wait", "Duration", "2"]);
        scene.ComesBeforeRewards = isAwaited;
        return scene;
    }
}
