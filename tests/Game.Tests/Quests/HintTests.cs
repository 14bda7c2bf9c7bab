/*
 * Checks what a player sees after asking for the way: a tooltip, popup, bubble, arrow or path, and
 * at times that nothing may show. Most tests start a game at some point of the story, ask for a
 * hint through a story or hint service, let game time run and then look at the screen.
 * BeginStoryAt rewinds the story to just before a quest, HintOf turns a hint into one line of
 * text, and ShowsSomething tells whether a hint left any trace. Hints need time to appear, so the
 * waits between steps are part of the tests.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.Restoration.Popup;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Levels.Popup;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Shop.Bank.Popup;
using BrindleCove.Game.Story;
using BrindleCove.Game.Story.Cutscenes.Queue;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Story.TitleCards;
using BrindleCove.Game.Tests.Buildings;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Quests;

/// <summary>
/// Each test starts and disposes its own game, so quests, guides or popups of one can't leak into
/// another.
/// </summary>
public class HintTests
{
    /// <summary>On home and on a far island, with nothing done there yet.</summary>
    [Theory]
    [InlineData("Base")]
    [InlineData("GardensOfGold")]
    public void The_hint_of_every_task_of_the_story_shows_something_or_says_why_not(string island)
    {
        using var game = TestGame.Start(options => options.Island = island);
        game.Seconds(5);
        var (story, popups) = (game.Get<StoryQuestManager>(), game.Get<PopupManager>());
        var silent = new List<string>();
        // Goes through the whole collection and not only the active quests. That is why the task
        // models are made here from the plain data.
        foreach (var quest in story.GetCollection().StoryQuests)
        {
            foreach (var task in quest.Tasks)
            {
                // Whatever the previous task left on the screen would be taken for the hint of
                // this one.
                game.Get<IGuideManager>().ResetGuide();
                game.Get<IBasicMapItemInteractionHandler>().ClearAll();
                game.Get<TooltipComponent>().Hide();
                var model = new QuestTaskModel(quest, task);
                // A task that is already fulfilled, say 3 of 3, has nothing to point to and would
                // be reported as silent without reason.
                if (story.GetTaskHandler(task.Type)!.GetTrueProgress(model) >= task.Target) continue; // nobody is asked for it here
                story.ShowHint(model);
                // Up to ten steps of 0.1, so a hint has one second to appear.
                for (var i = 0; i < 10 && !ShowsSomething(game); i++) game.Seconds(0.1f);
                if (!ShowsSomething(game))
                    silent.Add($"{quest.QuestId} on {quest.MapIndex}: {task.Type} {string.Join(' ', task.TaskParameters.Values.Values)}");
                // The queue goes first. Closing a popup while others wait would only bring up the
                // next.
                popups.ClearQueue();
                // Whoever leaves a ruin for lack of goods may be offered some
                for (; popups.IsAnyPopupOpen(); game.Seconds(0.5f)) popups.HideActivePopups();
            }
        }

        Assert.True(silent.Count == 0, string.Join('\n', silent));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Goods_that_no_island_has_are_shown_in_the_bank()
    {
        using var game = TestGame.Start();
        game.Get<KeptDoors>().Open(LiveDoor.Shop);
        const int Goods = 1200; // the first island has none
        // Makes sure of the ground for the test: if some island had the goods, the hint would lead
        // there and not to the bank.
        Assert.False(game.Get<ResourceItemSearcher>().FindMapItem(Goods).Found);
        game.Get<ITaskHintHelper>().ShowResourceItem(Goods);
        game.RunUntil(() => game.Get<PopupManager>().IsOpen<BankPopup>());
        // The window needs a moment after opening to find the pack and use up the preselected
        // goods, which is checked next.
        game.Seconds(2);

        Assert.Equal(-1, game.Get<IGuideManager>().GetPreSelectResourceItem()); // its pack was found there
        Assert.Empty(game.Errors);
    }

    /// <summary>Everybody looks for planks in the sawmill.</summary>
    [Fact]
    public void Who_is_led_to_a_workshop_hears_its_name()
    {
        const int Plank = 60;
        const int LongAfterTheMill = 2022;
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(LongAfterTheMill);
        game.TapTitleAway();
        new Beachcomber(game).ListenToStory();
        game.Get<ITaskHintHelper>().ShowResourceItem(Plank);
        game.Seconds(0.5f);
        // Compares the whole line, so the goods, the wording and the name of the building must all
        // be right. Only blanks at the ends are ignored.
        Assert.Equal("Plank: made here (Watermill)", game.Get<TooltipComponent>().Text.Text.Trim());
        Assert.Empty(game.Errors);
    }

    /// <summary>The list names a quest of several tasks by its next one. Nobody finds another name there.</summary>
    [Fact]
    public void Whoever_must_wait_hears_the_name_that_stands_in_the_list()
    {
        const int Hens = 2001;
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(Hens);
        new Beachcomber(game).ListenToStory();
        game.Get<IQuestRequirementSearcher>().HintPreviousQuest(Hens, "Base");
        game.Seconds(0.5f);
        var listed = game.Get<StoryQuestsArea>().GetQuestAreaItem(Hens)!.Parts.Title.Text;
        // The quest's own name must differ from the one in the list. If they were the same, the
        // next check would pass whichever name the tooltip used.
        Assert.NotEqual(game.Get<LocalizationManager>().GetLocalizedString($"quest.{Hens}"), listed);
        Assert.Contains(listed, game.Get<TooltipComponent>().Text.Text, StringComparison.Ordinal);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Nothing_is_made_in_a_mill_that_still_looks_like_a_ruin()
    {
        const int Mill = 13;
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(Mill);
        new Pupil(game).Learn(Mill);
        var (mending, remark) = (game.Get<LastDeed>(), game.Get<TooltipComponent>());
        // The building must still be rising here, or the loop below would end at once without
        // having checked anything.
        Assert.NotNull(mending.RisingBuilding);
        // Looks every 0.2 seconds until the building has risen. A remark that comes up only
        // briefly between two looks would be missed.
        for (; mending.RisingBuilding != null; game.Seconds(0.2f)) Assert.False(remark.IsShowing);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void No_hint_lies_over_the_name_of_the_island()
    {
        const int Boards = 2022;
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(Boards);
        game.Seconds(5);
        game.CloseFor(seconds: 5);
        // Asked for after the closing, so that these belong to the game that runs now.
        var (name, remark) = (game.Get<MapDescriptorCinematic>(), game.Get<TooltipComponent>());
        // Without this the loop would pass unseen if the name never played.
        Assert.True(name.IsPlaying);
        for (; name.IsPlaying; game.Seconds(0.2f)) Assert.False(remark.IsShowing);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void To_a_ruin_that_is_seen_but_out_of_reach_the_way_is_shown()
    {
        // With the fog lifted the port can be seen from the start, though the player can't get
        // there yet.
        using var game = TestGame.Start(options => (options.Island, options.Content) = ("Base", content => content.LiftFog("Base")));
        game.TapTitleAway();
        game.Seconds(3);
        var (story, port) = (game.Get<IStoryQuestManager>(), game.Get<IStoryQuestManager>().GetStoryQuestInfo(288)!);
        story.ShowHint(new(port, port.Tasks[0]));
        game.RunUntil(() => game.Get<GuidePath>().GetPathFirstItem() != null);
        // Remove tells whether a dot lay in the cell. False for each cell of the rectangle means
        // that the path keeps out of it.
        var dots = game.Get<StoryLayers>().PathDots;
        // In the water of the port itself they would lead nowhere
        foreach (var cell in new RectI(1, 64, 8, 6)) Assert.False(dots.Remove(cell, 0));
        Assert.Empty(game.Errors);
    }

    /// <summary>They have asked for the gears, and see stairs.</summary>
    [Fact]
    public void The_window_of_a_ruin_in_the_way_says_why_it_opens()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(2002);
        game.TapTitleAway(); // who rests isn't one who asks
        var stairs = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .First(item => item.Definition.ItemSubType == "StoneStairs");
        // Opened directly, without any hint asked for, so the window has no reason to give.
        game.Get<PopupManager>().Show(new RestorationPopupData(stairs));
        Assert.False(SaysWhy());
        Leave();

        var story = game.Get<IStoryQuestManager>();
        // The second task of the quest asks for something else, but the stairs are in its way, so
        // their window opens with the reason.
        story.ShowHint(story.GetStoryQuestModel(2002)!.TaskModels[1]);
        Assert.True(SaysWhy());
        Leave();
        // The window was left and is now opened by a touch. The reason must still be there, since
        // the request hasn't been fulfilled.
        game.Get<SignalBus>().Fire(new MapItemTouchSuccessSignal(stairs)); // the arrow still calls there
        Assert.True(SaysWhy());

        var mending = game.Get<IRestorationManager>();
        // Hands over all that the stairs still need, so that the click on the button can restore
        // them. Once the window has closed, no arrow may be left pointing to them.
        mending.AddNeededResourceToRestore(stairs.Definition, mending.GetPartialProgressModel(stairs.Definition), LogConstants.CHEAT_APPLY);
        game.Get<PopupManager>().GetActivePopup<RestorationPopup>()!.RestoreButtonClick();
        game.RunUntil(() => !game.IsShown(nameof(RestorationPopup)));
        Assert.False(game.Get<GuidePictures>().IsAnyShown);
        Assert.Empty(game.Errors);

        bool SaysWhy()
        {
            game.RunUntil(() => game.IsShown(nameof(RestorationPopup)));
            game.Seconds(1);
            // Asks for the hierarchy, so text inside a hidden parent doesn't count as shown.
            return game.Get<PopupManager>().GetActivePopup<RestorationPopup>()!.WayText.Object.ActiveInHierarchy;
        }

        void Leave()
        {
            // Waits until the window is really gone. Otherwise the next SaysWhy could read the old
            // window and not the new one.
            game.Press(Key.Escape);
            game.RunUntil(() => !game.IsShown(nameof(RestorationPopup)));
        }
    }

    [Fact]
    public void Who_looks_for_a_shard_is_led_to_the_fountain_that_gives_it()
    {
        using var game = TestGame.Start(options => options.Island = "GardensOfGold");
        const int SecondShard = 2003;
        // Checks the searcher first and then the hint built upon it, so a failure tells which of
        // the two is wrong.
        Assert.Equal("SunFountain", game.Get<DecorationItemSearcher>().FindMapItem(SecondShard).GetGuidableDefinitions(default)
            .First().ItemSubType);
        game.Get<ITaskHintHelper>().ShowDecorationItem(SecondShard);
        game.RunUntil(() => game.Get<GuidePictures>().IsAnyShown);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The same quest is asked for twice, with the remote value off and on. Only when home quests
    /// are hidden on the expedition must the way lead to "Base".
    /// </summary>
    [Theory]
    [InlineData(false, "")]
    [InlineData(true, "Base")]
    public void A_quest_that_the_list_shows_only_at_home_is_looked_for_there(bool isHidden, string wayTo)
    {
        using var game = TestGame.Start(options =>
            (options.Island, options.Content) =
                ("TreasureIsland", content => content.SetRemoteValue("expedition_hide_base_quests", isHidden)));
        const int Jetty = 2005;
        game.Reopen(Jetty);
        game.Seconds(3);
        game.Get<QuestRequirementSearcher>().HintPreviousQuest(Jetty, "Base");
        Assert.Equal(wayTo, game.Get<GuideManager>().GetPreSelectMapIndex());
        game.RunUntil(() => game.Get<StoryQuestsArea>().GetQuestAreaItem(Jetty) != null);
        game.Seconds(3);
        // The entry exists in both cases, so finding it proves nothing. Its alpha tells them
        // apart: 0 when hidden, 1 when shown.
        Assert.Equal(isHidden ? 0 : 1, game.Get<StoryQuestsArea>().GetQuestAreaItem(Jetty)!.Parts.CanvasGroup.Alpha);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Nobody_at_home_is_sent_home_for_a_quest_that_is_not_in_the_list_yet()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        const int Tent = 2103; // on an island
        game.Reopen(Tent);
        // No time passes after the reopening, so the list has no entry yet. That alone must not be
        // taken as a sign that the quest is to be sought on another island's list: a remark is
        // enough.
        Assert.Null(game.Get<StoryQuestsArea>().GetQuestAreaItem(Tent));
        game.Get<QuestRequirementSearcher>().HintPreviousQuest(Tent, "TreasureIsland");
        Assert.True(game.Get<TooltipComponent>().IsShowing);
        Assert.Equal("", game.Get<GuideManager>().GetPreSelectMapIndex());
    }

    [Theory]
    [InlineData("TreasureIsland", 2103)]
    [InlineData("", 2103, 2004)] // carrots are still to be sown at home
    public void Whoever_has_nothing_left_to_do_at_home_is_led_to_where_the_story_goes_on(string wayTo, params int[] open)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.Seconds(3);
        // In the first case only 2103 is open, and the way leads to its island. In the second 2004
        // is open as well, which can be done at home, so the player isn't sent away.
        game.Reopen(open);
        // Nothing is touched for 20 seconds. The hint has to come by itself, as no one asks for it
        // here.
        game.Seconds(20);
        Assert.Equal(wayTo, game.Get<GuideManager>().GetPreSelectMapIndex());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_news_of_a_level_says_in_words_what_there_is_room_for()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(3);
        // The post must be visible before the news is shown, as the news speaks of room at it.
        game.Reveal("FarmPost_Main_1_1");
        game.Get<PopupManager>().Show(new LevelNewsPopupData(5));
        game.Seconds(1);
        Assert.Contains("Room for 2 more beds", Scenes.All<LevelUpUnlockedItem>().Select(card => card.NameText.Text));
    }

    /// <summary>The field has a post of the same subtype.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Only_who_has_an_orchard_hears_of_room_for_more_trees(bool hasOrchard)
    {
        int[] later = [2033, 2034]; // the second leads to the orchard
        using var game = TestGame.Start(options =>
        {
            options.Island = "Base";
            options.Content = content => content.LiftFog("Base");
        });
        // Removes both quests from the finished ones. This works only because the getter hands out
        // the manager's own set; with a copy nothing would change and the case without an orchard
        // would fail.
        if (!hasOrchard) ((ISet<int>)game.Get<IStoryQuestManager>().GetFinishedQuestsIds()).ExceptWith(later);
        game.Get<PopupManager>().Show(new LevelNewsPopupData(20));
        game.Seconds(1);
        Assert.Equal(hasOrchard, Scenes.All<LevelUpUnlockedItem>().Any(card => card.NameText.Text == "Room for another tree"));
    }

    [Fact]
    public void A_click_on_a_building_that_a_level_opens_leads_there()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(3);
        game.Reveal(TradeGame.Coop);
        ReachPoultry(game);
        game.Tap(nameof(ExperienceArea));
        game.Seconds(0.3f);
        // Comes only 0.3 seconds after the first tap and must not close the news again. In the
        // next test a tap seven seconds later does close it.
        game.Tap(nameof(ExperienceArea)); // a double click
        game.Seconds(1);
        // Takes the first card that can be clicked at all. Cards whose button is disabled lead
        // nowhere.
        Scenes.All<LevelUpUnlockedItem>().First(card => card.Card.Enabled).Card.Clicked.Invoke();
        game.Seconds(3);
        Assert.False(game.IsShown(nameof(LevelNewsPopup)));
        Assert.True(game.Get<GuidePictures>().IsAnyShown);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_second_click_on_the_star_puts_the_news_of_the_level_away()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(3);
        ReachPoultry(game);
        game.Tap(nameof(ExperienceArea));
        game.Seconds(7); // what stands below the star has left by itself
        Assert.True(game.IsShown(nameof(LevelNewsPopup)));
        game.Tap(nameof(ExperienceArea));
        game.Seconds(1);
        Assert.False(game.IsShown(nameof(LevelNewsPopup)));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_hint_shows_a_building_as_it_stands_there_now()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(3);
        // Keeps only buildings with several stages whose last one is active, which are those that
        // stand finished.
        var buildings = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .FindAll(item => item.StageRoots.Count > 1 && item.StageRoots[^1].ActiveInHierarchy);
        // Assert.All passes on an empty list, so there must be at least one building to check.
        Assert.NotEmpty(buildings);
        Assert.All(buildings, building =>
        {
            var pictures = new List<SpriteRenderer>();
            building.StageRoots[^1].GetAll(pictures, below: true);
            // The portrait has to be one of the sprites in the last stage. A picture from an
            // earlier stage, such as the ruin, isn't among them.
            Assert.Contains(game.Get<ItemPortraits>().Find(building.Definition), pictures.Select(picture => picture.Sprite));
        });
    }

    /// <summary>The soil lies there as soon as its quest begins, but the hill beside it must be cleared first.</summary>
    [Fact]
    public void Whoever_looks_for_the_flower_beds_hears_which_quest_really_opens_them()
    {
        const int Well = 2033, Clover = 2035;
        using var game = TestGame.Start(options => options.Island = "Base");
        var beds = game.Get<IStoryQuestManager>().GetStoryQuestInfo(Clover)!;
        // Everything that the quest requires is done now, and still the hint must name the quest
        // that clears the way to the beds.
        BeginStoryAt(game, beds);
        Assert.All(beds.Tasks,
            task => Assert.Equal("Flower beds: opens after \"Cut brambles by the spinnery\".", HintOf(game, new(beds, task))));

        // Rewinds the same game to an earlier point. The quest that opens the beds is then further
        // off, and the hint only says that they come later.
        BeginStoryAt(game, game.Get<IStoryQuestManager>().GetStoryQuestInfo(Well)!); // after this one, the hill is still to come
        Assert.StartsWith("Flower beds: comes later", HintOf(game, new(beds, beds.Tasks[0])), StringComparison.Ordinal);
    }

    [Theory]
    [InlineData("Base")]
    [InlineData("GardensOfGold")]
    public void No_quest_waits_for_itself(string island)
    {
        using var game = TestGame.Start(options => options.Island = island);
        var story = game.Get<StoryQuestManager>();
        var circles = new List<string>();
        foreach (var quest in story.GetCollection().StoryQuests)
        {
            BeginStoryAt(game, quest);
            // Looks for the quest's listed name in quotation marks, the way hints cite a quest.
            // The same words without quotes don't count as a circle.
            circles.AddRange(quest.Tasks.Select(task => HintOf(game, new(quest, task)))
                .Where(said => said.Contains($"\"{game.Get<Stories>().GetListedName(quest)}\"", StringComparison.Ordinal))
                .Select(said => $"{quest.QuestId}: {said}"));
        }

        Assert.True(circles.Count == 0, string.Join('\n', circles));
    }

    /// <summary>The level that opens it.</summary>
    private static void ReachPoultry(TestGame game)
    {
        game.Get<SignalBus>().Fire<LevelCheatStartedSignal>();
        // The level is read from the building's own data, so the tests hold when it is moved to
        // another one.
        game.Get<LevelManager>().SetLevel(game.Get<IBuildingInfoManager>().GetLevelUnlockableBuildingInfo("Poultry")!.UnlockLevel);
        game.Seconds(1);
    }

    /// <summary>Only what must come before the quest is done.</summary>
    private static void BeginStoryAt(TestGame game, StoryQuestInfo quest)
    {
        var story = game.Get<StoryQuestManager>();
        // ResetData runs step by step, and only its first step is taken here.
        story.ResetData().MoveNext();
        var (done, before) = ((ISet<int>)story.GetFinishedQuestsIds(), new Stack<int>(quest.RequiredQuestIds));
        // Walks back through all requirements. If C needs B and B needs A, the stack starts with
        // B, B is added and pushes A, then A is added. Add returns false for an id already there,
        // so a quest required twice is followed once and the walk ends. The quest itself stays
        // undone.
        while (before.TryPop(out var id))
            if (done.Add(id)) foreach (var earlier in story.GetStoryQuestInfo(id)!.RequiredQuestIds) before.Push(earlier);
        // The finished set was filled behind the manager's back, so it must be told to look for
        // quests that may begin now.
        story.CheckNewQuests();
    }

    /// <summary>In one line.</summary>
    private static string HintOf(TestGame game, QuestTaskModel task)
    {
        var tooltip = game.Get<TooltipComponent>();
        // Emptied first, so that a hint which sets no text gives an empty line and not the words
        // of the previous one.
        tooltip.Text.Text = "";
        game.Get<IStoryQuestManager>().ShowHint(task);
        // Line breaks and double blanks depend on the layout. Splitting at both and dropping empty
        // words turns "Flower\nbeds" into "Flower beds", so tests can compare plain sentences.
        return string.Join(' ', tooltip.Text.Text.Split(' ', '\n').Where(word => word != ""));
    }

    /// <summary>
    /// A popup that still waits in the queue counts too, as it is on its way to the screen.
    /// </summary>
    private static bool ShowsSomething(TestGame game) =>
        game.Get<TooltipComponent>().IsShowing || game.Get<PopupManager>().IsAnyPopupOpen() || !game.Get<PopupManager>().IsQueueEmpty()
        || game.Get<IBasicMapItemInteractionHandler>().GetFocusedInteractionUI() != null || game.Get<GuidePictures>().IsAnyShown;
}
