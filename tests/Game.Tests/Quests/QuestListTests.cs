/*
 * Plays small scripted games and checks how the rows of the quest list come, celebrate, pay, count
 * and fold. A typical test starts a QuestGame, taps its title away, lets the game run until a row
 * is listed, reports deeds and then reads the row, the panel or the balances. The pines quest is
 * done after two reports, and the bridge quest follows it into the list, which several tests take
 * as the sign that a celebration has passed. RunUntil, Seconds and Frames let the game go on
 * between the steps, so each assertion speaks of the moment at which it stands.
 */
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Game.Buildings.Restoration.Popup;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Idling;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Quests.Detail;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Support.Headless;

namespace BrindleCove.Game.Tests.Quests;

public sealed class QuestListTests
{
    /// <summary>The rows are used again for whatever is listed next, as on the next island of an event.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_list_that_is_made_anew_under_a_celebration_keeps_its_quests_and_pays(bool rejoices)
    {
        // With rejoices the title goes first, and the row is already in its Finish state when the
        // list is made anew. Without it the list is made anew while the title still stands, and
        // the title goes only afterwards.
        using var game = new QuestGame();
        var claimed = 0;
        game.Get<SignalBus>().Subscribe<StoryQuestClaimedSignal>(() => claimed++);
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Pines) != null);
        // Held by reference, because the list gives this very object to the bridge quest and the
        // test has to follow it there.
        var row = game.List.GetQuestAreaItem(QuestGame.Pines)!;
        game.ReportPine();
        game.ReportPine();
        game.RunUntil(game.List.IsCompleteAnimationPlaying);
        if (rejoices)
        {
            game.TapTitleAway();
            game.RunUntil(() => row.Parts.Animator.Current().Name == "Finish");
        }

        // The pines quest is done by now, so its row is free for the bridge although the
        // celebration hasn't ended.
        game.List.RefreshView();
        Assert.Same(row, game.List.GetQuestAreaItem(QuestGame.Bridge));
        if (!rejoices) game.TapTitleAway();
        game.RunUntil(() =>
        {
            // Asserted at each poll and not just at the end, since a ribbon that showed on the
            // bridge for a few frames would be gone again afterwards.
            Assert.False(row.Parts.FinishRibbon.Object.ActiveSelf); // the bridge is still to be mended
            return !game.List.IsCompleteAnimationPlaying();
        });
        // Whatever the celebration does late gets three more seconds to strike the row before it
        // is looked at again.
        game.Seconds(3);
        Assert.Same(row, game.List.GetQuestAreaItem(QuestGame.Bridge));
        Assert.True(claimed > 0);
        Assert.Empty(game.Errors);
    }

    /// <summary>Nobody could tell what they were paid for.</summary>
    [Fact]
    public void A_quest_that_was_done_before_it_came_can_be_read_before_it_rejoices()
    {
        using var game = new QuestGame();
        game.TapTitleAway();
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Pines) != null);
        // Both deeds come before the bridge has a row, so its quest is already done when the list
        // takes it in.
        game.MendBridge();
        game.ReportPine(2);
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Bridge) != null);
        var row = game.List.GetQuestAreaItem(QuestGame.Bridge)!;
        // After 1.8 seconds in the list the row must be in sight without its ribbon. The ribbon
        // then has five more seconds to come, and the row leaves after it.
        game.Seconds(1.8f);
        Assert.Equal((true, false), (row.IsVisible, row.Parts.FinishRibbon.Object.ActiveSelf));
        game.RunUntil(() => row.Parts.FinishRibbon.Object.ActiveSelf, maxSeconds: 5);
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Bridge) == null);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void While_one_quest_rejoices_the_player_may_read_another()
    {
        using var game = new QuestGame();
        game.TapTitleAway();
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Pines) != null);
        game.ReportPine();
        game.ReportPine();
        game.RunUntil(game.List.IsCompleteAnimationPlaying);
        var bridge = game.Quests.GetStoryQuestModel(QuestGame.Bridge)!;
        game.List.Rows.CreateQuestItem(bridge); // in a longer story it is listed already
        // The click comes in the middle of the celebration, and the bridge must still be the shown
        // quest when that is over. So the celebration may neither swallow the click nor take the
        // panel for itself.
        game.List.GetQuestAreaItem(QuestGame.Bridge)!.Button.Clicked.Invoke();
        game.RunUntil(() => !game.List.IsCompleteAnimationPlaying());
        Assert.Same(bridge, game.List.Details.Panel.GetShownQuest());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_log_names_the_quest_whose_row_fails_to_call_the_player()
    {
        using var game = new QuestGame();
        game.TapTitleAway();
        game.ReportPine();
        game.ReportPine();
        // Waits for quiet as well as for the row, so that no animation of the list needs the parts
        // that are taken away below.
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Bridge) != null && !game.List.IsAnyAnimationPlaying(), 60);
        game.Restorations.AddMapItemRestorationModelIfNotExists(game.Ruin);
        game.Restorations.AddNeededResourceToRestore(game.Ruin, game.Restorations.GetPartialProgressModel(game.Ruin), 0);
        var row = game.List.GetQuestAreaItem(QuestGame.Bridge)!;
        var parts = row.Parts;
        // Without its parts the row makes CheckReadyTasks throw. The exception has to reach the
        // caller, and the log has to say which quest it was.
        row.Parts = null!;
        // Added right before the call, so that Single below counts only what is logged from here
        // on.
        var log = RecordingLogger.Add(isMain: false);
        Assert.Throws<NullReferenceException>(game.List.CheckReadyTasks);
        row.Parts = parts;
        Assert.Equal(QuestGame.Bridge, log.Dev("CheckReadyTasks flare fail").Single().Extra!["Quest ID:"]);
    }

    [Fact]
    public void A_list_that_leaves_before_the_seal_is_set_pays_all_the_same()
    {
        using var game = new QuestGame();
        game.TapTitleAway();
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Pines) != null);
        game.Seconds(2);
        // Taken before the quest is done, so that the later balances show its pay: 10 coins and 1
        // gem more. The wood is compared as a plain 3.
        var (coins, gems) = (game.Coins, game.Gems);
        game.TapIn("Quest", "Button");
        game.Seconds(0.5f);
        game.ReportPine(2);
        game.RunUntil(() => game.List.Completion.IsSettingSeal);
        game.Seconds(0.3f);
        // Hides the list 0.3 seconds into the setting of the seal and keeps it away for five, so
        // the celebration can't take its usual course. The pay must come all the same, and once.
        game.List.HideLockBin.Add("Test");
        game.Seconds(5);
        game.List.HideLockBin.Remove("Test");
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Bridge) != null && !game.List.IsAnyAnimationPlaying(), maxSeconds: 30);
        game.Seconds(3);
        // The last value is about the lock on the list: a celebration that was cut short must give
        // it back, or the list would stay locked.
        Assert.Equal((coins + 10, gems + 1, 3, false),
            (game.Coins, game.Gems, game.Count(QuestGame.Wood), game.List.InteractableLockBin.IsLocked()));
        Assert.Null(game.List.GetQuestAreaItem(QuestGame.Pines));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Nobody_hears_a_panel_close_that_stays_for_its_seal()
    {
        using var game = new QuestGame();
        var ears = new Ears(game.Loop);
        game.TapTitleAway();
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Pines) != null);
        game.Seconds(2);
        game.TapIn("Quest", "Button");
        game.Seconds(0.5f);
        game.ReportPine(2);
        game.RunUntil(() => game.List.Completion.IsSettingSeal);
        game.Seconds(0.8f);
        // Takes out what was heard so far, the opening of the panel included, so that the next
        // call tells only of the key and the tap.
        ears.TakeHeard();
        // Two ways to close a panel, one after the other. While the seal is being set neither may
        // close it, nor sound as if it had.
        game.Press(Key.Escape);
        game.Loop.Finger.Tap(new(900, 100)); // beside it
        game.Frames(3);
        Assert.True(game.List.Details.Panel.IsShown());
        Assert.DoesNotContain("questClose", ears.TakeHeard());
        // When the celebration is over the panel goes by itself, without another key or tap.
        game.RunUntil(() => !game.List.IsCompleteAnimationPlaying());
        Assert.False(game.List.Details.Panel.IsShown());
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
        // Kept from here on, since a search after the quest has left might find no arrow at all.
        var arrow = Scenes.First<UIArrowComponent>()!;
        Assert.True(arrow.Button.Object.ActiveInHierarchy);
        game.ReportPine();
        game.ReportPine(); // somebody was still at it
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Pines) == null);
        game.Frames(2);
        // An arrow that is destroyed and one that is merely switched off both pass. IsAlive is
        // asked first, so that the button of a destroyed arrow isn't touched.
        Assert.False(arrow.IsAlive() && arrow.Button.Object.ActiveInHierarchy);
    }

    [Fact]
    public void An_arrow_stays_beside_its_quest_when_the_window_changes_its_size()
    {
        using var game = new QuestGame();
        game.TapTitleAway();
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Pines) != null);
        game.Get<IGuideManager>().AddStoryQuestGuide(QuestGame.Pines);
        foreach (var size in (Vector2I[])[new(3840, 2160), new(1280, 720)])
        {
            game.Loop.Window.Resize(size);
            game.Seconds(0.5f);
            var row = UIUtils.GetWorldRect(game.List.GetQuestAreaItem(QuestGame.Pines)!.Rect());
            // Measured in widths of the row, so one number fits both window sizes. Half a row is
            // 0.5, so 0.6 lies a tenth of a width beyond its edge: with a row 200 wide the arrow
            // stands 120 from the centre, 20 outside.
            Assert.Equal(0.6f, (Scenes.First<UIArrowComponent>()!.Transform.Position.X - row.Center.X) / row.Width, 0.01f);
        }
    }

    /// <summary>It waits while the one before it is celebrated.</summary>
    [Fact]
    public void The_way_to_a_new_quest_is_shown_once_it_has_come_into_the_list()
    {
        using var game = new QuestGame(secondsToHesitate: "60");
        game.TapTitleAway();
        game.ReportPine();
        game.ReportPine();
        // Makes sure that the guide is asked for too early, while the bridge has no row. The
        // request has to be kept until there is one.
        Assert.Null(game.List.GetQuestAreaItem(QuestGame.Bridge));
        // Asked for by the type of a task and not by the number of a quest, and yet the guide must
        // end up at the bridge.
        game.Get<IGuideManager>().AddStoryQuestGuide(nameof(TaskType.RestoreMapItem));
        game.RunUntil(() => game.Get<IGuideManager>().IsQuestGuideActive(QuestGame.Bridge));
        game.Frames(2);
        Assert.True(Scenes.First<UIArrowComponent>()!.Button.Object.ActiveInHierarchy);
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
        // Comes right after the tap, without a pause. A row opens and closes its panel by turns,
        // so if this counted as a second turn the panel would be shut again.
        game.List.GetQuestAreaItem(QuestGame.Pines)!.Button.OnSubmit(); // a double click opens it, too
        game.Seconds(0.5f);
        Assert.True(panel.IsShown());
        Assert.False(game.List.GetQuestAreaItem(QuestGame.Pines)!.Parts.NewQuestBadge.Object.ActiveSelf);
        // Half a second later the same tap does count as the next turn and closes the panel.
        game.TapIn("Quest", "Button");
        game.Seconds(0.5f);
        Assert.False(panel.IsShown());

        game.TapIn("Quest", "Button");
        game.Seconds(0.5f);
        foreach (var person in Scenes.All<DefaultIdleBehaviour>()) person.LockBin.Add("Test"); // nobody strolls about
        var walks = 0;
        // A tap that closes the panel must not reach the ground as well and send somebody there.
        // With the idlers locked, a walk would be the doing of the tap.
        game.Get<SignalBus>().Subscribe<CharacterMoveStartedSignal>(() => walks++);
        game.Loop.Finger.Tap(new(900, 100)); // beside it
        game.Seconds(0.5f);
        Assert.Equal((false, 0), (panel.IsShown(), walks));

        game.TapIn("Quest", "Button");
        game.Seconds(0.5f);
        // The open panel has to use up the key, so that the confirmation popup doesn't come in the
        // same stroke.
        game.Press(Key.Escape);
        game.Seconds(0.5f);
        Assert.Equal((false, false), (panel.IsShown(), game.IsShown("ConfirmationPopup")));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Each task is written as done/target. The text is that of the first task still open: 1/1 0/1
    /// gives 0/1, and 2/4 0/2 gives 2/4 with 50 percent, the share of that task and not of the
    /// quest. Surplus is cut, so 5/3 reads 3/3. Several tasks that are all done leave no text, a
    /// single one keeps its numbers. With 299/300 the share of 0.9967 rounds to 100 while the text
    /// still shows the gap. The two upgrade types show only the next stage, so 4/5 reads 0/1.
    /// </summary>
    [Theory]
    [InlineData("0/3", "0/3", 0)]
    [InlineData("5/3", "3/3", 100)]
    [InlineData("1/1 0/1", "0/1", 0)]
    [InlineData("2/4 0/2", "2/4", 50)]
    [InlineData("0/1 1/1", "0/1", 0)] // the second one was done first
    [InlineData("299/300 2/2", "299/300", 100)]
    [InlineData("1/1 2/2 3/3", "", 100)]
    [InlineData("4/5", "0/1", 0, nameof(TaskType.UpgradeSail))] // her next stage is the fifth
    [InlineData("1/2", "0/1", 0, nameof(TaskType.InventoryUpgrade))]
    public void A_row_says_what_its_bar_shows(string tasks, string text, int percent, string type = "")
    {
        // All tasks of a case get the same type. Only the target is read here, and what has been
        // done is added to the models below.
        var quest =
            new StoryQuestInfo
            {
                Tasks = [.. tasks.Split(' ')
            .Select(task => new TaskInfo { Type = type, Target = int.Parse(task.Split('/')[1], CultureInfo.InvariantCulture) })]
            };
        var model = new StoryQuestModel(quest);
        // Zip pairs by position, so the models have to stand in the order of the tasks in the
        // text.
        foreach (var (task, given) in model.TaskModels.Zip(tasks.Split(' ')))
            task.AddProgress(int.Parse(given.Split('/')[0], CultureInfo.InvariantCulture));
        var tally = QuestTally.Of(model);
        Assert.Equal((text, percent), (tally.Text, (int)MathF.Round(100 * tally.Share)));
    }

    /// <summary>The stairs are mended, and the gears still lie about.</summary>
    [Fact]
    public void A_row_keeps_its_name_and_shows_what_is_left_to_do()
    {
        const int Stairs = 2002;
        using var game = TestGame.Start(options => options.Island = "Base");
        var story = game.Get<IStoryQuestManager>();
        game.Reopen(Stairs);
        game.TapTitleAway();
        var list = game.Get<StoryQuestsArea>();
        game.RunUntil(() => list.GetQuestAreaItem(Stairs) != null, 30);
        var (row, quest) = (list.GetQuestAreaItem(Stairs)!, story.GetStoryQuestModel(Stairs)!);
        Assert.Equal(("Stairs to the stream", "0/1"), (row.Parts.Title.Text, row.Parts.Bar.Label.Text));
        var picture = row.QuestImage.Sprite;
        // Finishes the first task, which asks for 1, so the row goes on to the second, which asks
        // for 2: 0/1 becomes 0/2, with another picture under the same name.
        quest.TaskModels[0].AddProgress(1);
        row.Refresh();
        game.Seconds(1);
        Assert.Equal(("Stairs to the stream", "0/2"), (row.Parts.Title.Text, row.Parts.Bar.Label.Text));
        Assert.NotEqual(picture, row.QuestImage.Sprite);

        // Now the picture of the second task, which has to outlast the task itself.
        picture = row.QuestImage.Sprite;
        quest.TaskModels[1].AddProgress(2);
        row.Refresh();
        game.Seconds(1);
        Assert.Equal(picture, row.QuestImage.Sprite); // what the player has just done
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
        // Answers a progress with a completion at once, so that the count and the change of task
        // fall into the same moment, the hardest case for a row that still has to show the old
        // number.
        bus.Subscribe<StoryQuestTaskProgressSignal>(signal =>
        {
            isCounted = true;
            bus.Fire(new StoryQuestTaskCompleteSignal(signal.StoryQuestModel, signal.QuestTaskModel)); // as if another one were left
        });
        game.Get<BasicMapItemInteractionHandler>()
            .OnRemoveItemClick(Scenes.All<MapItem>().First(item => item.Definition.ItemSubType == "Pine"));
        game.RunUntil(() => isCounted);
        // Three frames after the deed was counted the row still reads 0/2. It turns to 1/2 only
        // later, so the signal alone doesn't change the number.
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
        // The open panel has the new count at once, with no frame in between, while the row is
        // given two seconds to catch up.
        Assert.EndsWith("1</color>/2", panel.Parts.TaskItemsArea.TaskItems[0].ProgressText.Text);
        game.Seconds(2);
        Assert.Equal(("1/2", 50), Row(QuestGame.Pines));
        // The count falls from 1 to 0 and rises to 1 again before a frame has passed. The row has
        // to end at 1/2, neither at 0/2 nor at 2/2.
        game.ReportPine(0, QuestNotifyStrategy.Changing); // as with goods that come back at once
        game.ReportPine();
        game.Seconds(1);
        Assert.Equal(("1/2", 50), Row(QuestGame.Pines));

        game.ReportPine();
        Assert.True(panel.Parts.TaskItemsArea.TaskItems[0].CompleteIcon.Object.ActiveSelf);
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Bridge) != null);
        game.Seconds(4);
        game.TapIn("Quest", "Button");
        game.Seconds(0.5f);
        Assert.True(panel.IsShown());
        game.Give(QuestGame.Wood, 3);
        game.Restorations.AddMapItemRestorationModelIfNotExists(game.Ruin);
        // The panel must count what the ruin has received, not what is in stock. The 3 wood paid
        // for the pines and the 3 given make 6, 4 go to the ruin, and with 1 more only 3 are left,
        // yet the row has to read 4/4.
        game.Restorations.PartialGiveIngredients(game.Ruin, new(ExchangeType.ResourceItem, QuestGame.Wood, 4));
        game.Give(QuestGame.Wood, 1);
        game.Seconds(1);
        Assert.Contains(Scenes.All<QuestDetailUITaskIngredientItem>(),
            row => row.ProgressText.Text.EndsWith("4</color>/4", StringComparison.Ordinal));
        game.Seconds(3);
        Assert.Equal((("0/1", 0), true), (Row(QuestGame.Bridge), panel.IsShown()));
        // With the rope the step has all its goods, so the build button comes. The quest stays at
        // 0/1, since goods alone mend nothing.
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
            // The right anchor of the mask tells how far the bar is filled, from 0 to 1, so 0.5
            // gives 50. The row is looked up at each call, because rows come and go.
            var row = game.List.GetQuestAreaItem(quest)!.Parts;
            return (row.Bar.Label.Text, (int)MathF.Round(100 * row.Bar.Mask.Rect().AnchorMax.X));
        }
    }

    [Fact]
    public void Of_many_quests_two_are_seen_until_the_player_wants_all()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        int[] open = [2005, 2007, 2009, 2011];
        game.Reopen(open);
        game.TapTitleAway();
        var list = game.Get<StoryQuestsArea>();
        game.RunUntil(() => open.All(quest => list.GetQuestAreaItem(quest) != null), 30);
        // A shown panel or a quest still on its way in would disturb the count, so both have to be
        // over first.
        game.RunUntil(() => !list.Details.Panel.IsShown() && !list.NewQuests.IsBusy, 60);
        game.Seconds(4);
        Assert.Equal((2, "+2"), (CountSeen(), list.Rows.View.Object.Get<QuestListFold>()!.Number.Text));
        // The place is kept, not the thing: once the list unfolds, the second tap has to land on
        // whatever row has come there.
        var number = game.PlaceOf("MoreQuests");
        game.Loop.Finger.Tap(number);
        game.Seconds(0.2f);
        game.Loop.Finger.Tap(number); // a double click doesn't open the quest that has come there
        game.Seconds(0.5f);
        Assert.Equal((4, false), (CountSeen(), list.Details.Panel.IsShown()));
        game.Loop.Finger.Tap(Screen.Size * new Vector2(0.6f, 0.5f));
        game.Seconds(0.5f);
        Assert.Equal(2, CountSeen());

        // The same place serves again, since the list is folded as it was at the first tap.
        game.Loop.Finger.Tap(number);
        game.Seconds(0.5f);
        Assert.Equal(4, CountSeen());
        // The first Escape folds the list and is used up by that. Only the second, with nothing
        // left to fold, brings the popup.
        game.Press(Key.Escape);
        game.Seconds(1);
        Assert.Equal((2, false), (CountSeen(), game.IsShown("ConfirmationPopup")));
        game.Press(Key.Escape);
        game.Seconds(1);
        Assert.True(game.IsShown("ConfirmationPopup"));
        Assert.Empty(game.Errors);

        // A quest counts as seen if the topmost piece of the interface at the centre of its button
        // belongs to a quest row. Being in the list isn't enough, as folded rows are listed too.
        int CountSeen() =>
            open.Count(quest => EventSystem.TopUiAt(UIUtils.GetWorldRect(list.GetQuestAreaItem(quest)!.Button.RectTransform).Center)
            ?.GetAbove<QuestAreaItem>() != null);
    }
}
