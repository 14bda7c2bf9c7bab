using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Game.Buildings.Restoration.Popup;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Bubbles;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Idling;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Detail;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Quests.Tasks.Clearing;
using BrindleCove.Game.Story.Dialogues;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Quests;

public sealed class StoryQuestTests
{
    [Fact]
    public void The_story_goes_on_in_order_by_what_the_player_does()
    {
        using var game = new QuestGame();
        Assert.Equal([QuestGame.Pines], game.Quests.GetActiveQuestsIds());

        game.ReportPine();
        Assert.Equal(1, game.Quests.GetActiveQuests()[0].TaskModels[0].Progress);
        game.CloseFor(60);
        Assert.Equal(1, game.Quests.GetActiveQuests()[0].TaskModels[0].Progress);

        game.ReportPine();
        Assert.Equal([QuestGame.Bridge], game.Quests.GetActiveQuestsIds());
        game.MendBridge();
        Assert.True(game.Quests.IsFinished(QuestGame.Bridge));
        Assert.Empty(game.Quests.GetActiveQuestsIds()); // the next one wants level 5
        Assert.Empty(game.Errors);
        game.Get<LevelManager>().IncreaseLevel();
        Assert.Equal([QuestGame.Later], game.Quests.GetActiveQuestsIds());
    }

    [Fact]
    public void What_was_done_before_a_quest_began_counts_for_it()
    {
        using var game = new QuestGame();
        game.MendBridge();
        game.ReportPine();
        game.ReportPine();
        game.RunUntil(() => game.Quests.IsFinished(QuestGame.Bridge));
    }

    /// <summary>One of three stones may be taken before anybody asks for them.</summary>
    [Fact]
    public void What_was_cleared_before_a_quest_began_is_missed_by_nobody()
    {
        const int camp = 2102;
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(camp);
        var stones = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Where(item => item.Definition.ItemSubType == "CampStone").ToList();
        Assert.NotEmpty(stones);
        var places = game.Get<IMapPlacementDataManager>().GetMapDataModel("TreasureIsland")!.MapDefinitionsRawData.MapItemDefinitions;
        foreach (var stone in places.Where(item => item.ItemSubType == "CampStone").ToList())
            game.Get<AutomaticClearing>().Clear("TreasureIsland", stone);
        Assert.False(game.Get<StoryQuestManager>().GetStoryQuestModel(camp)!.TaskModels[0].IsProgressComplete());

        game.Get<SignalBus>().Fire(new MapItemRemoveProcessEndedSignal(stones[0], null, IsCompletelyRemoved: true));
        game.Seconds(1);
        Assert.True(game.Get<StoryQuestManager>().GetStoryQuestModel(camp)?.TaskModels[0].IsProgressComplete() ?? true);
        Assert.Empty(game.Errors);
    }

    /// <summary>The log of promises and the save are two files, and either may be the older one.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(90)]
    [InlineData(200)]
    public void A_quest_pays_once_whenever_the_game_is_killed(int framesAfterItsEnd)
    {
        using var game = new QuestGame();
        game.ReportPine();
        game.Save();
        var (coins, gems, wood) = (game.Coins, game.Gems, game.Count(QuestGame.Wood));
        game.ReportPine();
        game.Frames(framesAfterItsEnd);
        game.Kill();
        game.TapTitleAway();
        if (!game.Quests.IsFinished(QuestGame.Pines))
        {
            Assert.Equal((coins, gems, wood), (game.Coins, game.Gems, game.Count(QuestGame.Wood)));
            game.ReportPine();
        }
        game.Seconds(6);
        Assert.Equal((coins + 10, gems + 1, wood + 3), (game.Coins, game.Gems, game.Count(QuestGame.Wood)));
    }

    /// <summary>Whoever has just woken something sees it wake, and then what it brings.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_scene_of_the_deed_comes_before_the_rewards_if_it_wants(bool isFirst)
    {
        var scene = SmallStory.Scene("deed", ["Wait", "Duration", "2"]);
        scene.ComesBeforeRewards = isFirst;
        using var game = new QuestGame(scene: scene);
        game.TapTitleAway();
        var order = new List<string>();
        game.Get<SignalBus>().Subscribe<CutsceneQueuePlayFinishedSignal>(() => order.Add("scene"));
        game.Get<SignalBus>().Subscribe<StoryQuestClaimedSignal>(() => order.Add("reward"));
        game.ReportPine();
        game.ReportPine();
        game.RunUntil(() => order.Contains("scene") && order.Contains("reward"), 30);
        Assert.Equal(isFirst ? "scene" : "reward", order[0]);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_finished_quest_celebrates_and_makes_room_for_the_next()
    {
        using var game = new QuestGame();
        var claimed = 0;
        game.Get<SignalBus>().Subscribe<StoryQuestClaimedSignal>(() => claimed++);
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Pines) != null);
        game.ReportPine();
        game.ReportPine();
        game.Seconds(6);
        Assert.Equal(0, claimed); // the name of the island comes first
        game.TapTitleAway();
        game.RunUntil(game.List.IsCompleteAnimationPlaying);
        Assert.Null(game.List.GetQuestAreaItem(QuestGame.Bridge));
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Bridge) != null);
        Assert.Null(game.List.GetQuestAreaItem(QuestGame.Pines));
        game.RunUntil(() => claimed == 3); // once for each reward
    }

    /// <summary>The rows are used again for whatever is listed next, as on the next island of an event.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_list_that_is_made_anew_under_a_celebration_keeps_its_quests_and_pays(bool rejoices)
    {
        using var game = new QuestGame();
        var claimed = 0;
        game.Get<SignalBus>().Subscribe<StoryQuestClaimedSignal>(() => claimed++);
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Pines) != null);
        var row = game.List.GetQuestAreaItem(QuestGame.Pines)!;
        game.ReportPine();
        game.ReportPine();
        game.RunUntil(game.List.IsCompleteAnimationPlaying);
        if (rejoices)
        {
            game.TapTitleAway();
            game.RunUntil(() => row.Parts.Animator.Current().Name == "Finish");
        }

        game.List.RefreshView();
        Assert.Same(row, game.List.GetQuestAreaItem(QuestGame.Bridge));
        if (!rejoices) game.TapTitleAway();
        game.RunUntil(() =>
        {
            Assert.False(row.Parts.FinishRibbon.Object.ActiveSelf); // the bridge is still to be mended
            return !game.List.IsCompleteAnimationPlaying();
        });
        game.Seconds(3);
        Assert.Same(row, game.List.GetQuestAreaItem(QuestGame.Bridge));
        Assert.True(claimed > 0);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void An_arrow_beside_a_quest_leaves_with_it()
    {
        using var game = new QuestGame();
        game.TapTitleAway();
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Pines) != null);
        game.Get<IGuideManager>().AddStoryQuestGuide(QuestGame.Pines);
        game.Seconds(1);
        var arrow = Scenes.First<UIArrowComponent>()!;
        Assert.True(arrow.Button.Object.ActiveInHierarchy);
        game.ReportPine();
        game.ReportPine(); // somebody was still at it
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Pines) == null);
        game.Frames(2);
        Assert.False(arrow.IsAlive() && arrow.Button.Object.ActiveInHierarchy);
    }

    [Fact]
    public void A_click_on_the_seal_reaches_nothing_else()
    {
        using var game = new QuestGame(scene: SmallStory.Scene(["Dialogue", "DialogueName", "small"]));
        var (lines, touched) = (new List<int>(), 0);
        game.Get<SignalBus>().Subscribe<DialogueSpeechChangedSignal>(signal => lines.Add(signal.SpeechInfo.Id));
        game.Get<SignalBus>().Subscribe<GroundTouchSuccessSignal>(() => touched++);
        game.TapTitleAway();
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Pines) != null);
        game.Seconds(2);
        game.TapIn("Quest", "Button"); // otherwise only the row rejoices
        game.ReportPine();
        game.ReportPine();
        game.RunUntil(() => game.List.IsCompleteAnimationPlaying() && game.List.Details.Panel.IsShown());
        game.Seconds(0.8f);
        var seal = game.PlaceOf("QuestDetail");
        game.Loop.Finger.Tap(seal);
        game.RunUntil(() => !game.List.Details.Panel.Object.ActiveSelf);
        game.Loop.Finger.Tap(seal);
        game.RunUntil(() => lines.Count > 0);
        game.Loop.Finger.Tap(seal);
        game.Seconds(0.5f);
        Assert.Equal((1, 0), (lines.Count, touched));
    }

    [Fact]
    public void A_panel_told_to_close_twice_tells_of_one_quest_once()
    {
        using var game = new QuestGame();
        var told = new List<object?>();
        game.Get<SignalBus>().Subscribe<StoryQuestDetailHideStartedSignal>(signal => told.Add(signal.StoryQuestModel));
        var panel = game.List.Details.Panel;
        game.TapTitleAway();
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Pines) != null);
        game.List.ShowDetails(game.Quests.GetStoryQuestModel(QuestGame.Pines)!);
        game.Seconds(1);
        panel.Hide();
        game.Frames(2);
        panel.Hide();
        game.Seconds(1);
        Assert.NotNull(Assert.Single(told));
        Assert.Empty(game.Errors);
    }

    /// <summary>As on an island that is left while a scene hides its list.</summary>
    [Fact]
    public void A_quest_that_leaves_the_list_unseen_pays_all_the_same()
    {
        using var game = new QuestGame();
        game.TapTitleAway();
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Pines) != null);
        var (coins, gems) = (game.Coins, game.Gems);
        game.List.HideLockBin.Add("Test");
        game.Seconds(1);
        game.ReportPine();
        game.ReportPine();
        game.Seconds(1);
        game.List.RefreshView();
        game.List.HideLockBin.Remove("Test");
        game.Seconds(5);
        Assert.Equal((coins + 10, gems + 1), (game.Coins, game.Gems));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_click_beside_a_panel_does_at_once_what_it_says()
    {
        using var game = new QuestGame();
        game.TapTitleAway();
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Pines) != null);
        var camera = game.Get<ICameraController>();
        camera.SetPositionAndZoom(game.Ruin.Rect.Position, 0);
        game.Seconds(1);
        camera.MovePicture(Screen.Size * new Vector2(0.25f, 0), 0.1f); // out from behind the panel
        game.Seconds(1);
        game.List.ShowDetails(game.Quests.GetStoryQuestModel(QuestGame.Pines)!);
        game.Seconds(1);
        Assert.True(game.List.Details.Panel.IsShown());
        game.Tap(game.Ruin.Id!);
        game.RunUntil(() => game.IsShown(nameof(RestorationPopup)), maxSeconds: 2);
        Assert.False(game.List.Details.Panel.IsShown());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_panel_of_a_decoration_shows_its_stand()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(992);
        game.TapTitleAway();
        var details = game.Get<StoryQuestsArea>().Details;
        new Beachcomber(game).ListenToStory();
        game.Seconds(5);
        if (details.Panel.IsShown()) game.TapIn("Quest", "Button");
        game.Get<ICameraController>().CameraPositionController.MoveToCell(new(13, 72), 0, null); // far away
        game.Seconds(1);
        game.TapIn("Quest", "Button");
        game.Seconds(2);
        Assert.True(details.Panel.IsShown());
        var place = game.PlaceOnMap("DecorationSlot_LampStand_1_1");
        Assert.InRange(place.X, UIUtils.GetWorldRect(details.Panel.Rect()).XMax, Screen.Size.X);
        Assert.InRange(place.Y, 0, Screen.Size.Y);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_is_led_on_from_a_panel_sees_the_island()
    {
        using var game = new QuestGame();
        game.TapTitleAway();
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Pines) != null);
        game.List.ShowDetails(game.Quests.GetStoryQuestModel(QuestGame.Pines)!);
        game.Seconds(1);
        Assert.True(game.List.Details.Panel.IsShown());
        game.TapIn("QuestDetail", "GuideButton");
        game.Seconds(1);
        Assert.False(game.List.Details.Panel.IsShown());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_new_quest_has_a_star_and_answers_taps()
    {
        using var game = new QuestGame();
        var panel = game.List.Details.Panel;
        game.TapTitleAway();
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Pines) != null);
        game.Seconds(2);
        Assert.True(game.List.GetQuestAreaItem(QuestGame.Pines)!.Parts.NewQuestBadge.Object.ActiveSelf);
        game.TapIn("Quest", "Button");
        game.Seconds(0.5f);
        Assert.True(panel.IsShown());
        Assert.False(game.List.GetQuestAreaItem(QuestGame.Pines)!.Parts.NewQuestBadge.Object.ActiveSelf);
        game.TapIn("Quest", "Button");
        game.Seconds(0.5f);
        Assert.False(panel.IsShown());

        game.TapIn("Quest", "Button");
        game.Seconds(0.5f);
        foreach (var person in Scenes.All<DefaultIdleBehaviour>()) person.LockBin.Add("Test"); // nobody strolls about
        var walks = 0;
        game.Get<SignalBus>().Subscribe<CharacterMoveStartedSignal>(() => walks++);
        game.Loop.Finger.Tap(new(900, 100)); // beside it
        game.Seconds(0.5f);
        Assert.Equal((false, 0), (panel.IsShown(), walks));

        game.TapIn("Quest", "Button");
        game.Seconds(0.5f);
        game.Press(Key.Escape);
        game.Seconds(0.5f);
        Assert.Equal((false, false), (panel.IsShown(), game.IsShown("ConfirmationPopup")));
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData("0/3", "0/3", 0)]
    [InlineData("5/3", "3/3", 100)]
    [InlineData("1/1 0/1", "0/1", 0)]
    [InlineData("2/4 0/2", "2/4", 50)]
    [InlineData("0/1 1/1", "0/1", 0)] // the second one was done first
    [InlineData("299/300 2/2", "299/300", 100)]
    [InlineData("1/1 2/2 3/3", "", 100)]
    public void A_row_says_what_its_bar_shows(string tasks, string text, int percent)
    {
        var quest =
            new StoryQuestInfo
            {
                Tasks = [.. tasks.Split(' ')
            .Select(task => new TaskInfo { Target = int.Parse(task.Split('/')[1], CultureInfo.InvariantCulture) })]
            };
        var model = new StoryQuestModel(quest);
        foreach (var (task, given) in model.TaskModels.Zip(tasks.Split(' ')))
            task.AddProgress(int.Parse(given.Split('/')[0], CultureInfo.InvariantCulture));
        var tally = QuestTally.Of(model);
        Assert.Equal((text, percent), (tally.Text, (int)MathF.Round(100 * tally.Share)));
    }

    /// <summary>The stairs are mended, and the gears still lie about.</summary>
    [Fact]
    public void A_row_speaks_of_what_is_left_to_do()
    {
        const int Stairs = 2002;
        using var game = TestGame.Start(options => options.Island = "Base");
        var story = game.Get<IStoryQuestManager>();
        ((ISet<int>)story.GetFinishedQuestsIds()).Remove(Stairs);
        story.CheckNewQuests();
        game.TapTitleAway();
        var list = game.Get<StoryQuestsArea>();
        game.RunUntil(() => list.GetQuestAreaItem(Stairs) != null, 30);
        var (row, quest) = (list.GetQuestAreaItem(Stairs)!, story.GetStoryQuestModel(Stairs)!);
        Assert.Equal(("Mend the old stairs", "0/1"), (row.Parts.Title.Text, row.Parts.Bar.Label.Text));
        var picture = row.QuestImage.Sprite;
        quest.TaskModels[0].AddProgress(1);
        row.Refresh();
        game.Seconds(1);
        Assert.Equal(("Fetch the mill gears", "0/2"), (row.Parts.Title.Text, row.Parts.Bar.Label.Text));
        Assert.NotEqual(picture, row.QuestImage.Sprite);
    }

    [Fact]
    public void A_row_goes_on_to_its_next_task_after_the_last_stroke()
    {
        using var game = new QuestGame();
        game.TapTitleAway();
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Pines) != null);
        game.Seconds(3);
        var (bus, count) = (game.Get<SignalBus>(), game.List.GetQuestAreaItem(QuestGame.Pines)!.Parts.Bar.Label);
        var isCounted = false;
        bus.Subscribe<StoryQuestTaskProgressSignal>(signal =>
        {
            isCounted = true;
            bus.Fire(new StoryQuestTaskCompleteSignal(signal.StoryQuestModel, signal.QuestTaskModel)); // as if another one were left
        });
        game.Get<BasicMapItemInteractionHandler>()
            .OnRemoveItemClick(Scenes.All<MapItem>().First(item => item.Definition.ItemSubType == "Pine"));
        game.RunUntil(() => isCounted);
        game.Frames(3);
        Assert.Equal("0/2", count.Text);
        game.RunUntil(() => count.Text == "1/2");
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_row_and_the_open_panel_follow_each_deed()
    {
        using var game = new QuestGame();
        var panel = game.List.Details.Panel;
        game.TapTitleAway();
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Pines) != null);
        game.Seconds(2);
        game.TapIn("Quest", "Button");
        game.Seconds(0.5f);
        game.ReportPine();
        Assert.EndsWith("1</color>/2", panel.Parts.TaskItems[0].ProgressText.Text);
        game.Seconds(2);
        Assert.Equal(("1/2", 50), Row(QuestGame.Pines));
        game.ReportPine(0, QuestNotifyStrategy.Changing); // as with goods that come back at once
        game.ReportPine();
        game.Seconds(1);
        Assert.Equal(("1/2", 50), Row(QuestGame.Pines));

        game.ReportPine();
        Assert.True(panel.Parts.TaskItems[0].CompleteIcon.Object.ActiveSelf);
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Bridge) != null);
        game.Seconds(4);
        game.TapIn("Quest", "Button");
        game.Seconds(0.5f);
        Assert.True(panel.IsShown());
        game.Give(QuestGame.Wood, 3);
        game.Restorations.AddMapItemRestorationModelIfNotExists(game.Ruin);
        game.Restorations.PartialGiveIngredients(game.Ruin, new(ExchangeType.ResourceItem, QuestGame.Wood, 4));
        game.Give(QuestGame.Wood, 1);
        game.Seconds(1);
        Assert.Contains(Scenes.All<QuestDetailUITaskIngredientItem>(),
            row => row.ProgressText.Text.EndsWith("4</color>/4", StringComparison.Ordinal));
        game.Seconds(3);
        Assert.Equal((("0/1", 0), true), (Row(QuestGame.Bridge), panel.IsShown()));
        game.Give(QuestGame.Rope, 2);
        game.Seconds(3);
        Assert.Equal((("0/1", 0), true, true), (Row(QuestGame.Bridge), panel.IsShown(), panel.Parts.BuildButton.Object.ActiveInHierarchy));
        panel.Parts.BuildButton.OnSubmit();
        game.RunUntil(() => game.IsShown("RestorationPopup"));
        game.Seconds(0.6f);
        Assert.NotEqual(Vector3.One, Scenes.First<RestorationPopup>()!.RestoreButton.Transform.LocalScale); // here is the next one to press
        Assert.Empty(game.Errors);

        (string Count, int Percent) Row(int quest)
        {
            var row = game.List.GetQuestAreaItem(quest)!.Parts;
            return (row.Bar.Label.Text, (int)MathF.Round(100 * row.Bar.Mask.Rect().AnchorMax.X));
        }
    }

    [Fact]
    public void Of_many_quests_two_are_seen_until_the_player_wants_all()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        int[] open = [2005, 2007, 2009, 2011];
        var story = game.Get<IStoryQuestManager>();
        ((ISet<int>)story.GetFinishedQuestsIds()).ExceptWith(open);
        story.CheckNewQuests();
        game.TapTitleAway();
        var list = game.Get<StoryQuestsArea>();
        game.RunUntil(() => open.All(quest => list.GetQuestAreaItem(quest) != null), 30);
        game.RunUntil(() => !list.Details.Panel.IsShown() && !list.NewQuests.IsBusy, 60);
        game.Seconds(4);
        Assert.Equal((2, "+2"), (CountSeen(), list.Rows.View.Object.Get<QuestListFold>()!.Number.Text));
        game.TapIn(nameof(StoryQuestsArea), "MoreQuests");
        game.Seconds(0.5f);
        Assert.Equal(4, CountSeen());
        game.Loop.Finger.Tap(Screen.Size * new Vector2(0.6f, 0.5f));
        game.Seconds(0.5f);
        Assert.Equal(2, CountSeen());
        Assert.Empty(game.Errors);

        int CountSeen() =>
            open.Count(quest => EventSystem.TopUiAt(UIUtils.GetWorldRect(list.GetQuestAreaItem(quest)!.Button.RectTransform).Center)
            ?.GetAbove<QuestAreaItem>() != null);
    }

    [Fact]
    public void The_tail_of_the_panel_stays_at_its_quest_when_the_list_changes()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        int[] open = [2005, 2007];
        var story = game.Get<IStoryQuestManager>();
        ((ISet<int>)story.GetFinishedQuestsIds()).ExceptWith(open);
        story.CheckNewQuests();
        var list = game.Get<StoryQuestsArea>();
        game.RunUntil(() => open.All(quest => list.GetQuestAreaItem(quest) != null));
        game.Seconds(3);
        foreach (var quest in open)
        {
            var row = list.GetQuestAreaItem(quest)!;
            list.ShowDetails(row.GetModel());
            foreach (var other in open) // each stands on top for a while
            {
                list.Rows.MoveToTop(list.GetQuestAreaItem(other)!);
                game.Seconds(1);
                Assert.Equal(row.QuestImage.Transform.Position.Y, list.Details.Panel.Parts.Tail.Transform.Position.Y, 12f);
            }
        }
    }

    [Fact]
    public void Who_opens_a_quest_has_read_what_lies_in_a_bottle()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(2022);
        game.TapTitleAway();
        new Beachcomber(game).ListenToStory();
        var (list, bubbles) = (game.Get<StoryQuestsArea>(), game.Get<IBasicMapItemInteractionHandler>());
        game.RunUntil(() => list.GetQuestAreaItem(2022) != null);
        list.HideDetails();
        game.Seconds(1);
        var bottle = Scenes.All<MapItem>().First(item => item.Definition.ItemType == MapItemType.SpecialChest);
        var bubble = bubbles.ShowFocusedBasicMapItemUI(bottle)!;
        game.Seconds(1);
        Assert.Equal(Vector3.One, bubble.Transform.LocalScale);

        list.ShowDetails(list.GetQuestAreaItem(2022)!.GetModel());
        game.Seconds(1);
        Assert.Equal(Vector3.Zero, bubble.Transform.LocalScale);
        list.HideDetails();
        game.Seconds(1);
        game.Get<SignalBus>().Fire(new MapItemTouchSuccessSignal(bottle));
        game.Seconds(1);
        // And it isn't open yet
        Assert.Equal((Vector3.One, bottle), (bubble.Transform.LocalScale, bubbles.GetFocusedInteractionUI()?.MapItem));
        Assert.Empty(game.Errors);
    }

    /// <summary>Also when the next quest begins: that waits beside the list, and is no reason to open anything.</summary>
    [Fact]
    public void The_first_panel_of_an_island_comes_when_the_player_rests_and_stays_until_they_close_it()
    {
        using var game = new QuestGame();
        var panel = game.List.Details.Panel;
        game.TapTitleAway();
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Pines) != null);
        Input.Pretend(new PlatformEvent.MouseMoved(new(300, 400))); // there it would open under their hand
        game.Seconds(30);
        Assert.False(panel.IsShown());
        Input.Pretend(new PlatformEvent.MouseMoved(new(1000, 400)));
        game.RunUntil(panel.IsShown);
        game.List.NewQuests.Add(new StoryQuestModel(game.Quests.GetStoryQuestInfo(QuestGame.Bridge)!));
        game.Seconds(30);
        Assert.Equal((true, null), (panel.IsShown(), game.List.GetQuestAreaItem(QuestGame.Bridge)));
        game.Press(Key.Escape);
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Bridge) != null);
        game.Seconds(30);
        Assert.False(panel.IsShown());
    }

    [Fact]
    public void A_click_on_a_quest_that_rejoices_brings_its_panel_with_the_seal()
    {
        using var game = new QuestGame();
        var panel = game.List.Details.Panel;
        game.TapTitleAway();
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Pines) != null);
        game.ReportPine();
        game.ReportPine();
        var row = game.List.GetQuestAreaItem(QuestGame.Pines)!;
        game.RunUntil(() => row.Parts.FinishRibbon.Object.ActiveSelf);
        game.Seconds(0.5f);
        Assert.False(panel.IsShown());
        game.TapIn("Quest", "Button");
        game.Seconds(1);
        Assert.True(panel.IsShown());
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Bridge) != null);
        Assert.False(panel.IsShown());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_click_on_a_quest_that_waits_to_rejoice_brings_its_panel_in_its_turn()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        int[] open = [2004, 2035]; // no scene comes between them
        var story = game.Get<StoryQuestManager>();
        ((ISet<int>)story.GetFinishedQuestsIds()).ExceptWith(open);
        story.CheckNewQuests();
        game.TapTitleAway();
        var list = game.Get<StoryQuestsArea>();
        game.RunUntil(() => open.All(quest => list.GetQuestAreaItem(quest) != null), 30);
        game.Seconds(4);
        foreach (var quest in open) story.FinishQuest(story.GetStoryQuestModel(quest)!);
        QuestAreaItem[] rows = [.. open.Select(quest => list.GetQuestAreaItem(quest)!)];
        game.RunUntil(() => rows.Any(row => row.Parts.FinishRibbon.Object.ActiveSelf));
        var waiting = rows.Single(row => !row.Parts.FinishRibbon.Object.ActiveSelf);
        waiting.Button.Clicked.Invoke();
        game.RunUntil(() => list.Details.Panel.GetShownQuest() == waiting.GetModel());
        game.RunUntil(() => open.All(quest => list.GetQuestAreaItem(quest) == null));
        Assert.Empty(game.Errors);
    }

    /// <summary>Wherever they click: on the thing, or on the hand over it.</summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(false, false)]
    [InlineData(true, true)]
    [InlineData(false, true)]
    public void What_a_quest_asks_for_needs_one_click_however_precious_it_is(bool isCostly, bool isOnHand)
    {
        using var game = new QuestGame();
        game.TapTitleAway();
        game.Seconds(4);
        game.Get<IGuideManager>().ResetGuide();
        var pine = Scenes.All<MapItem>().First(item => item.Definition.ItemSubType == "Pine");
        var info = game.Get<MapItemInfoManager>().GetInfo(pine.Definition)!;
        if (isCostly) info.IsTreasure = true;
        else info.Ornaments.Add(((SpriteRenderer)pine.Renderers[0]).Sprite!.Name);
        Input.Pretend(new PlatformEvent.MouseMoved(new(30, 30)));
        game.Frames(2);
        game.Get<SignalBus>().Fire(new MapItemShowUISignal(pine, [pine]));
        game.Seconds(1);
        var hand = game.Get<BasicMapItemInteractionHandler>().Bubbles.BubbleOf(pine)!;
        Assert.True(hand.IsInvitation);
        game.Loop.Finger.Tap(isOnHand
            ? UIUtils.GetWorldRect(hand.Face).Center
            : game.Get<CameraController>().GetCamera().WorldToScreen(pine.Renderers[0].Bounds.Center));
        Assert.False(game.Get<IMapItemRemoveManager>().IsQueueEmpty());
    }

    /// <summary>Or they would take it for what the quest means. What that asks for is theirs to find.</summary>
    [Theory]
    [InlineData("Pine")]
    [InlineData("Bramble")]
    public void After_a_clearing_nothing_else_is_marked_for_a_mouse(string kind)
    {
        using var game = new QuestGame(brambles: 2, secondsToHesitate: "20");
        game.TapTitleAway();
        game.Seconds(4);
        Input.Pretend(new PlatformEvent.MouseMoved(new(30, 30)));
        var handler = game.Get<BasicMapItemInteractionHandler>();
        handler.OnRemoveItemClick(Scenes.All<MapItem>().First(item => item.Definition.ItemSubType == kind));
        game.RunUntil(game.Get<IMapItemRemoveManager>().IsQueueEmpty, 40);
        game.Seconds(1);
        Assert.Null(handler.Bubbles.FocusedMapItem);
    }

    /// <summary>Until they ask, or have got nowhere for long. Fingers have no outline under them, and are shown it sooner.</summary>
    [Theory]
    [InlineData(true, false, 13)]
    [InlineData(true, true, 1)]
    [InlineData(false, false, 12)]
    public void What_a_quest_asks_for_is_theirs_to_find_with_a_mouse(bool hasMouse, bool asks, int secondsToHelp)
    {
        using var game = new QuestGame(secondsToHesitate: "20");
        game.TapTitleAway();
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Pines) != null);
        if (hasMouse) Input.Pretend(new PlatformEvent.MouseMoved(new(30, 300))); // there no panel opens by itself
        else
        {
            game.RunUntil(game.List.Details.Panel.IsShown);
            game.Press(Key.Escape);
        }

        game.Get<RestingPlayer>().NoteProgress();
        game.Seconds(hasMouse ? 70 : 1);
        var bubbles = game.Get<BasicMapItemInteractionHandler>().Bubbles;
        Assert.Null(bubbles.FocusedMapItem);
        var row = game.List.GetQuestAreaItem(QuestGame.Pines)!;
        if (asks) game.List.OnItemClick(row.GetModel(), row);
        game.RunUntil(() => bubbles.FocusedMapItem?.Definition.ItemSubType == "Pine", secondsToHelp);
        Assert.Equal(asks, game.List.Details.Panel.IsShown());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void While_the_player_reads_about_one_thing_no_arrow_points_at_another()
    {
        using var game = new QuestGame();
        game.TapTitleAway();
        game.ReportPine();
        game.ReportPine();
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Bridge) != null);
        game.Seconds(4);
        game.Get<IGuideManager>().ResetGuide();
        var arrows = game.Get<StationaryGuideManager>();
        var (pine, ruin) = (Scenes.All<MapItem>().First(item => item.Definition.ItemSubType == "Pine"), game.RuinOnMap);
        arrows.AddStationaryGuide(pine);
        arrows.AddStationaryGuide(ruin);
        game.Seconds(21);
        Assert.Equal((true, false), (Calls(pine), Calls(ruin)));
        game.List.ShowDetails(game.Quests.GetStoryQuestModel(QuestGame.Bridge)!);
        game.Frames(2);
        Assert.False(Calls(pine));

        bool Calls(MapItem item)
        {
            var calling = new List<MapItem>();
            arrows.AddMarkedItems(calling);
            return calling.Contains(item);
        }
    }

    /// <summary>The steps of one bridge take the place of the list; those of several stand below it.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void A_quest_for_a_building_says_what_it_asks_for(int bridges)
    {
        using var game = new QuestGame(bridges: bridges);
        game.TapTitleAway();
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Pines) != null);
        game.ReportPine();
        game.ReportPine();
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Bridge) != null);
        game.Seconds(4);
        var (panel, row) = (game.List.Details.Panel, game.List.GetQuestAreaItem(QuestGame.Bridge)!);
        var quest = game.Quests.GetStoryQuestModel(QuestGame.Bridge)!;

        void Look(bool isCompleted)
        {
            panel.Show(quest, row, isCompleted, null);
            game.Seconds(0.5f);
            Assert.Equal((bridges > 1, bridges == 1),
                (panel.Parts.TaskItems[0].Object.ActiveSelf, panel.Parts.StageText.Object.ActiveSelf));
        }

        Look(isCompleted: false);
        Assert.Equal((false, 2), (panel.Parts.BuildButton.Object.ActiveSelf, Ingredients()));
        if (bridges == 1) Assert.Contains("1/2", panel.Parts.StageText.Text);

        game.Give(QuestGame.Wood, 10);
        game.Give(QuestGame.Rope, 2);
        Look(isCompleted: false);
        Assert.True(panel.Parts.BuildButton.Object.ActiveSelf);

        var (coins, price) = (panel.Parts.IngredientItems[0], new ExchangeData(ExchangeType.Score, ScoreType.Coin, 300));
        coins.Init(new(game.Ruin, game.Restorations, [price], null, CanBuild: false), price, _ => { }, () => { });
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Coin, 1262);
        Assert.Contains("1262", coins.ProgressText.Text);

        var ruin = Scenes.All<MapItem>().First(item => item.Definition.ItemSubType == "TestBridge");
        ruin.Object.SetActive(false); // as if it lay under the fog
        Look(isCompleted: false);
        Assert.Equal((true, "Clear the way"), (panel.Parts.BuildButton.Object.ActiveSelf, panel.Parts.BuildButton.Face().Label.Text));
        ruin.Object.SetActive(true);

        Look(isCompleted: true);
        Assert.Equal((false, 1), (panel.Parts.BuildButton.Object.ActiveSelf, Ingredients()));
        Assert.EndsWith("6</color>/6", panel.Parts.IngredientItems[0].ProgressText.Text);
        if (bridges == 1) Assert.Contains("2/2", panel.Parts.StageText.Text);
        Assert.Empty(game.Errors);

        int Ingredients() => panel.Parts.IngredientItems.Count(item => item.Object.ActiveInHierarchy);
    }

    [Fact]
    public void Whoever_clears_something_for_a_quest_is_shown_the_next_thing_for_it()
    {
        using var game = new QuestGame(brambles: 6);
        game.TapTitleAway();
        game.Seconds(3);
        var (items, bubbles) = (game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController, game.Get<BasicMapItemInteractionHandler>());
        var pine = items.GetMapItemAtCell(new(12, 8))!;
        bubbles.ClearAll();
        bubbles.ShowRandomInteractionUIs(pine);
        game.Get<SignalBus>().Fire(new MapItemTouchSuccessSignal(pine));
        game.RunUntil(() => items.GetMapItemAtCell(new(12, 8)) == null);
        game.Seconds(7);
        Assert.Equal("Pine", bubbles.Bubbles.FocusedMapItem!.Definition.ItemSubType);
    }
}
