/*
 * Checks the panel that a row of the quest list opens: when it comes and goes, what a click or a
 * key does while it is shown, and what it says of its quest. Tests open it by a click on the row,
 * through ShowDetails of the list, or by waiting until it comes by itself. They let some time pass
 * before they read it, since opening and closing take a moment. Some use the pines and bridge
 * quests of QuestGame, others start a whole island and jump to or reopen quests by number.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.Restoration.Popup;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Dialogues;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Quests;

public sealed class QuestPanelTests
{
    [Fact]
    public void A_click_on_the_seal_reaches_nothing_else()
    {
        // The scene has a dialogue that begins after the quest, so a tap too many on the seal
        // could hurry its first line away.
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
        // The same spot is tapped three times: on the seal, when the panel has just gone, and when
        // the first line has just been said. The first tap closes the panel. The others may
        // neither touch the ground nor push the dialogue on, so one line and no touch are counted.
        game.Loop.Finger.Tap(seal);
        game.RunUntil(() => !game.List.Details.Panel.Object.ActiveSelf);
        game.Loop.Finger.Tap(seal);
        game.RunUntil(() => lines.Count > 0);
        game.Loop.Finger.Tap(seal);
        game.Seconds(0.5f);
        Assert.Equal((1, 0), (lines.Count, touched));
    }

    [Fact]
    public void What_was_said_makes_room_for_the_panel()
    {
        using var game = new QuestGame();
        game.TapTitleAway();
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Pines) != null);
        game.Seconds(2);
        var remark = game.Get<TooltipComponent>();
        remark.Say("Not yet!");
        game.Seconds(0.5f);
        // The remark is already up when the panel opens, so the opening itself has to take it
        // away.
        game.TapIn("Quest", "Button");
        game.Seconds(0.5f);
        Assert.Equal((true, false), (game.List.Details.Panel.IsShown(), remark.IsShowing));
    }

    /// <summary>The other panel closes first, and that takes a moment.</summary>
    [Fact]
    public void What_is_said_of_a_quest_stays_when_its_panel_follows_another()
    {
        using var game = new QuestGame(areBothOpen: true);
        game.TapTitleAway();
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Bridge) != null);
        game.Seconds(2);
        Click(QuestGame.Pines);
        game.Seconds(1);
        Click(QuestGame.Bridge);
        // Said right after the click, while the panel of the pines is still closing and that of
        // the bridge hasn't come. Neither step may take the remark with it, though a panel that
        // opens usually clears away what was said before.
        game.Get<TooltipComponent>().Say("Made here");
        game.Seconds(0.5f);
        Assert.Equal(QuestGame.Bridge, game.List.Details.Panel.GetShownQuest()?.GetQuestInfo().QuestId);
        Assert.True(game.Get<TooltipComponent>().IsShowing);

        void Click(int quest)
        {
            // Calls the handler of the list directly, so no finger is involved that might remove
            // the remark on its own account.
            var row = game.List.GetQuestAreaItem(quest)!;
            game.List.OnItemClick(row.GetModel(), row);
        }
    }

    [Fact]
    public void A_building_keeps_what_its_panel_has_handed_over()
    {
        using var game = new QuestGame(areBothOpen: true);
        game.TapTitleAway();
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Bridge) != null);
        game.Give(QuestGame.Wood, 9);
        game.List.ShowDetails(game.Quests.GetStoryQuestModel(QuestGame.Bridge)!);
        game.Seconds(1);
        var wood = game.List.Details.Panel.Parts.TaskIngredientItems[0];
        // Kept before the first click, because the button is switched off by it and the second
        // click has to strike the same spot.
        var place = UIUtils.GetWorldRectCenter(wood.UseButton.Rect());
        // Of the 9 pieces this step takes 4, so 5 are left. If the second click counted too, the
        // stock would fall further.
        for (var click = 0; click < 2; click++) game.Loop.Finger.Tap(place);
        Assert.Equal((5, true, false), (game.Count(QuestGame.Wood), wood.CompleteIcon.Object.ActiveSelf, wood.UseButton.Object.ActiveSelf));
        // After a minute away the step is finished with the rope. It must use the wood handed over
        // before, so the stock stays at 5. If it asked for the 4 again, 1 would be left.
        game.CloseFor(60);
        game.Give(QuestGame.Rope, 2);
        game.FinishStep();
        Assert.Equal(5, game.Count(QuestGame.Wood));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_panel_told_to_close_twice_tells_of_one_quest_once()
    {
        using var game = new QuestGame();
        var told = new List<object?>();
        // Keeps the quest of each signal and not just a count, so that a signal without a quest is
        // noticed as well.
        game.Get<SignalBus>().Subscribe<StoryQuestDetailHideStartedSignal>(signal => told.Add(signal.StoryQuestModel));
        var panel = game.List.Details.Panel;
        game.TapTitleAway();
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Pines) != null);
        game.List.ShowDetails(game.Quests.GetStoryQuestModel(QuestGame.Pines)!);
        game.Seconds(1);
        panel.Hide();
        // Two frames later the panel is still on its way out, so the second call meets a closing
        // that has begun. It must not announce another one.
        game.Frames(2);
        panel.Hide();
        game.Seconds(1);
        Assert.NotNull(Assert.Single(told));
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
        // A quarter of the width of the screen, 320 on one that is 1280 wide. If the ruin stayed
        // behind the panel, the tap below would strike the panel instead.
        camera.MovePicture(Screen.Size * new Vector2(0.25f, 0), 0.1f); // out from behind the panel
        game.Seconds(1);
        game.List.ShowDetails(game.Quests.GetStoryQuestModel(QuestGame.Pines)!);
        game.Seconds(1);
        Assert.True(game.List.Details.Panel.IsShown());
        // One tap has to do both: close the panel and open the popup of the ruin, within two
        // seconds.
        game.Tap(game.Ruin.Id!);
        game.RunUntil(() => game.IsShown(nameof(RestorationPopup)), maxSeconds: 2);
        Assert.False(game.List.Details.Panel.IsShown());
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The goal is the id or the subtype of a thing on the map. A click on the row has to bring
    /// that thing into the part of the screen that the panel leaves free. With isBegun the first
    /// task is done beforehand, so the view must suit the task after it.
    /// </summary>
    [Theory]
    [InlineData(992, "DecorationSlot_LampStand_1_1", false)]
    [InlineData(25, "Poultry", false)] // who eats the feed, not the mill that makes it
    [InlineData(928, "Merchant", false)] // where the eggs go, not where they come from
    [InlineData(2106, "Fox", false)]
    [InlineData(2008, "Cowshed", true)] // two goats have moved in, and now they are to be milked
    public void The_panel_shows_what_its_quest_is_about(int quest, string goal, bool isBegun)
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(quest);
        game.TapTitleAway();
        var list = game.Get<StoryQuestsArea>();
        new Beachcomber(game).ListenToStory();
        game.Seconds(5);
        // The panel may have come by itself during the story. It is closed here, so that the click
        // below has to open it and move the view.
        list.HideDetails();
        var item = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Find(item => item.Definition.Id == goal || item.Definition.ItemSubType == goal)!.Definition;
        if (isBegun)
        {
            var animals = game.Get<IAnimalBuildingManager>();
            var kind = game.Get<IBuildingInfoManager>().GetAnimalBuildingInfo(item.ItemSubType).Recipes[0];
            // Both animals must find a slot, since the progress of 2 added to the first task
            // stands for them.
            for (var i = 0; i < 2; i++) Assert.True(animals.AddToSlot(item, kind));
            game.Get<IStoryQuestManager>().GetStoryQuestModel(quest)!.TaskModels[0].AddProgress(2);
        }

        game.Get<ICameraController>().CameraPositionController.MoveToCell(isBegun ? new(24, 52) : new(13, 72), 0, null); // far away
        game.Seconds(1);
        list.GetQuestAreaItem(quest)!.Button.OnSubmit();
        game.Seconds(2);
        Assert.True(list.Details.Panel.IsShown());
        // In sight means to the right of the panel's edge and inside the screen. A thing behind
        // the panel would be on the screen, too, but covered.
        var place = game.PlaceOnMap(item.Id!);
        Assert.InRange(place.X, UIUtils.GetWorldRect(list.Details.Panel.Rect()).XMax, Screen.Size.X);
        Assert.InRange(place.Y, 0, Screen.Size.Y);
        Assert.Empty(game.Errors);
    }

    /// <summary>It hung where the thing lies, and half of it was covered if that was behind the edge of the panel.</summary>
    [Fact]
    public void What_a_quest_wants_from_the_fog_is_pictured_beside_its_panel()
    {
        const int NestBoxes = 2001;
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(NestBoxes);
        game.TapTitleAway();
        new Beachcomber(game).ListenToStory();
        game.Seconds(5);
        var (list, camera) = (game.Get<StoryQuestsArea>(), game.Get<ICameraController>());
        // Closes a panel that may be open already, so that the click on the row opens it afresh.
        list.HideDetails();
        game.Seconds(1);
        list.GetQuestAreaItem(NestBoxes)!.Button.OnSubmit();
        game.Seconds(2);
        var panel = UIUtils.GetWorldRect(list.Details.Panel.Rect());
        // Signposts are left out, as the picture in question belongs to the arrow at the nest box
        // itself.
        var pointer = Scenes.All<WorldArrowComponent>().First(arrow => arrow is { IsSignpost: false, Thing.ItemSubType: "NestBox" });
        var place = camera.GetCamera().WorldToScreen(pointer.Thing!.GetRectCenterWorldPosition());
        // Moves the map until the nest box lies right on the edge of the panel, at half its
        // height, where a picture hung on it would be half covered. With the edge at 600, the
        // middle at 360 and the box at (800, 300), the picture moves by (-200, 60).
        camera.MovePicture(new Vector2(panel.XMax, panel.Center.Y) - place, 0.1f);
        game.Seconds(1);
        Assert.True(list.Details.Panel.IsShown());
        // Whole rectangles are compared, so even a corner of the picture behind the panel fails.
        Assert.False(panel.Overlaps(UIUtils.GetWorldRect(pointer.Goal!.RectTransform)));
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
        // The button leads the player to something on the island, so the panel has to be out of
        // the way a second later.
        game.TapIn("QuestDetail", "GuideButton");
        game.Seconds(1);
        Assert.False(game.List.Details.Panel.IsShown());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_tail_of_the_panel_stays_at_its_quest_when_the_list_changes()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        int[] open = [2005, 2007];
        game.Reopen(open);
        var list = game.Get<StoryQuestsArea>();
        game.RunUntil(() => open.All(quest => list.GetQuestAreaItem(quest) != null));
        game.Seconds(3);
        foreach (var quest in open)
        {
            var row = list.GetQuestAreaItem(quest)!;
            list.ShowDetails(row.GetModel());
            // With either panel open each of the two rows goes to the top once, four rounds in
            // all, so the row of the shown quest changes its place under an open panel.
            foreach (var other in open) // each stands on top for a while
            {
                list.Rows.MoveToTop(list.GetQuestAreaItem(other)!);
                game.Seconds(1);
                // Only the height counts, with 12 units to spare. It is measured against the
                // picture in the quest's own row, wherever that stands now.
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
        // The scale tells whether the bubble is open: one is open, zero is closed, although the
        // object is still there.
        Assert.Equal(Vector3.One, bubble.Transform.LocalScale);

        list.ShowDetails(list.GetQuestAreaItem(2022)!.GetModel());
        game.Seconds(1);
        Assert.Equal(Vector3.Zero, bubble.Transform.LocalScale);
        list.HideDetails();
        game.Seconds(1);
        // A touch on the bottle, sent as a signal without a finger. The bubble that gave way to
        // the panel has to open again for the same bottle.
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
        // At x 300 the pointer is where the panel would come, so 30 seconds pass without one. At x
        // 1000 it is out of the way, and the panel may open.
        Input.Pretend(new PlatformEvent.MouseMoved(new(300, 400))); // there it would open under their hand
        game.Seconds(30);
        Assert.False(panel.IsShown());
        Input.Pretend(new PlatformEvent.MouseMoved(new(1000, 400)));
        game.RunUntil(panel.IsShown);
        // Handed to the list while the panel is open. The quest must get no row until the panel is
        // closed, however long that takes: here it waits 30 seconds.
        game.List.NewQuests.Add(new StoryQuestModel(game.Quests.GetStoryQuestInfo(QuestGame.Bridge)!));
        game.Seconds(30);
        Assert.Equal((true, null), (panel.IsShown(), game.List.GetQuestAreaItem(QuestGame.Bridge)));
        game.Press(Key.Escape);
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Bridge) != null);
        // The bridge has its row now, but its arrival may not open a panel unasked, even with the
        // pointer out of the way.
        game.Seconds(30);
        Assert.False(panel.IsShown());
    }

    [Fact]
    public void Whoever_sails_on_before_the_first_panel_finds_a_star_and_no_panel()
    {
        using var game = new QuestGame();
        var panel = game.List.Details.Panel;
        game.TapTitleAway();
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Pines) != null);
        Input.Pretend(new PlatformEvent.MouseMoved(new(300, 400))); // there it would open under their hand
        // Five seconds in which the pointer holds the panel back. Then the voyage begins, so this
        // first panel was never shown.
        game.Seconds(5);
        game.Get<IExpeditionManager>().StartChangeExpedition("Base");
        game.RunUntil(() => game.Get<MapLoadManager>().GetActiveMapIndex() == "Base", 30);
        game.TapTitleAway();
        Input.Pretend(new PlatformEvent.MouseMoved(new(1000, 400)));
        // The pointer is out of the way, yet 30 seconds on the next island may bring no panel. The
        // star stays as the sign that the quest wasn't opened.
        game.Seconds(30);
        Assert.False(panel.IsShown());
        Assert.True(game.List.GetQuestAreaItem(QuestGame.Pines)!.Parts.NewQuestBadge.Object.ActiveSelf);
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
        // Nobody has opened the panel, so the row celebrates alone. The tap below must bring the
        // panel into a celebration that is already under way.
        Assert.False(panel.IsShown());
        game.TapIn("Quest", "Button");
        game.Seconds(1);
        Assert.True(panel.IsShown());
        // The bridge is listed once the pines are done with, and the panel has to have closed by
        // then without a tap.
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
        game.Reopen(open);
        game.TapTitleAway();
        var list = game.Get<StoryQuestsArea>();
        game.RunUntil(() => open.All(quest => list.GetQuestAreaItem(quest) != null), 30);
        game.Seconds(4);
        // Both quests are finished in the same moment, but they celebrate in turn: one row gets
        // its ribbon while the other waits.
        foreach (var quest in open) story.FinishQuest(story.GetStoryQuestModel(quest)!);
        QuestAreaItem[] rows = [.. open.Select(quest => list.GetQuestAreaItem(quest)!)];
        game.RunUntil(() => rows.Any(row => row.Parts.FinishRibbon.Object.ActiveSelf));
        // Single throws unless exactly one row is without a ribbon, so this also proves that they
        // take turns.
        var waiting = rows.Single(row => !row.Parts.FinishRibbon.Object.ActiveSelf);
        // Clicked while the other quest still celebrates. The click has to be remembered, so that
        // the panel shows this quest when its turn comes.
        waiting.Button.Clicked.Invoke();
        game.RunUntil(() => list.Details.Panel.GetShownQuest() == waiting.GetModel());
        game.RunUntil(() => open.All(quest => list.GetQuestAreaItem(quest) == null));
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
        // Takes away whatever guide is active, so that the two things added below are the ones in
        // question.
        game.Get<IGuideManager>().ResetGuide();
        var arrows = game.Get<StationaryGuideManager>();
        var (pine, ruin) = (Scenes.All<MapItem>().First(item => item.Definition.ItemSubType == "Pine"), game.RuinOnMap);
        arrows.AddStationaryGuide(pine);
        arrows.AddStationaryGuide(ruin);
        // After 21 seconds the pine, which was added first, is pointed at and the ruin isn't,
        // though both were added: the second has to wait.
        game.Seconds(21);
        Assert.Equal((true, false), (Calls(pine), Calls(ruin)));
        // This panel is about the bridge, so within two frames the arrow at the pine has to go.
        game.List.ShowDetails(game.Quests.GetStoryQuestModel(QuestGame.Bridge)!);
        game.Frames(2);
        Assert.False(Calls(pine));

        bool Calls(MapItem item)
        {
            // AddMarkedItems adds to the list it is given, so each question starts with an empty
            // one.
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
            // Shows the panel directly and not through the list, so the same quest can be seen
            // open and completed without being finished in between.
            panel.Show(quest, row, isCompleted, null);
            game.Seconds(0.5f);
            // With one bridge the stage text is there and the task isn't, with three it is the
            // other way round. One of the two has to be shown, and not both.
            Assert.Equal((bridges > 1, bridges == 1),
                (panel.Parts.TaskItemsArea.TaskItems[0].Object.ActiveSelf, panel.Parts.StageText.Object.ActiveSelf));
        }

        Look(isCompleted: false);
        // Without the goods there is nothing to build yet: a hint takes the place of the button,
        // and both ingredients of the step, wood and rope, are listed.
        Assert.Equal((false, true, 2), (CanBuild(), HasHint(), Ingredients()));
        if (bridges == 1) Assert.Contains("1/2", panel.Parts.StageText.Text);

        // Enough for the step, so the button has to come and the hint has to go when the panel is
        // shown again.
        game.Give(QuestGame.Wood, 10);
        game.Give(QuestGame.Rope, 2);
        Look(isCompleted: false);
        Assert.Equal((true, false), (CanBuild(), HasHint()));
        Assert.Equal("Have a look", panel.Parts.BuildButton.Face().Label.Text);

        var (coins, price) = (panel.Parts.TaskIngredientItems[0], new ExchangeData(ExchangeType.Score, ScoreType.Coin, 300));
        // Gives the first ingredient row a price of 300 coins instead of wood. The stock is set
        // only after Init and no frame passes, so 1262 shows that the text follows the stock at
        // once.
        coins.Init(new(game.Ruin, game.Restorations, [price], null, CanBuild: false), price, _ => { }, () => { });
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Coin, 1262);
        Assert.Contains("1262", coins.ProgressText.Text);
        // The button must come although CanBuild is false, since the price can be paid before the
        // other goods are there.
        Assert.True(coins.UseButton.Object.ActiveSelf); // they needn't wait for the goods

        var ruin = Scenes.All<MapItem>().First(item => item.Definition.ItemSubType == "TestBridge");
        ruin.Object.SetActive(false); // as if it lay under the fog
        Look(isCompleted: false);
        Assert.Equal((true, "Clear the way"), (CanBuild(), panel.Parts.BuildButton.Face().Label.Text));
        ruin.Object.SetActive(true);

        // A completed quest is shown as it was at the end: neither button nor hint, just the one
        // ingredient of the last step, full at 6/6, and with a single bridge stage 2/2.
        Look(isCompleted: true);
        Assert.Equal((false, false, 1), (CanBuild(), HasHint(), Ingredients()));
        Assert.EndsWith("6</color>/6", panel.Parts.TaskIngredientItems[0].ProgressText.Text);
        if (bridges == 1) Assert.Contains("2/2", panel.Parts.StageText.Text);
        Assert.Empty(game.Errors);

        bool CanBuild() => panel.Parts.BuildButton.Object.ActiveSelf;
        bool HasHint() => panel.Parts.HintButton.Object.ActiveSelf;
        int Ingredients() => panel.Parts.TaskIngredientItems.Count(item => item.Object.ActiveInHierarchy);
    }
}
