/*
 * Plays the islands that come for a limited time: how they begin, what they ask for and pay, how
 * they leave, and what is kept if the game ends in between. Start puts a player at home in the
 * time of an island, waits for its start window and closes it. Tests then travel with Sail,
 * complete small jobs with FinishJobs, collect with TakePay or claim the lot with DoEverything.
 * Beachcomber listens to conversations, IslandGuest plays a whole island. Time moves by Skip while
 * the game runs, or by CloseFor across a restart, after which services are fetched again.
 */
using System.IO.Compression;
using System.Text.Json.Nodes;
using BrindleCove.Calendar;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Decorations.Popup;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Economy.Rewards.Track;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Hud.Dock;
using BrindleCove.Game.Live.Frame;
using BrindleCove.Game.Live.Islands;
using BrindleCove.Game.Live.Islands.Popup;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Cutscenes.Queue;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Story.TitleCards;
using BrindleCove.Game.Tests.Start;
using BrindleCove.Support.LongPlay;
using BrindleCove.Support.Saves;
using BrindleCove.Tools.Bot.Hands;

namespace BrindleCove.Game.Tests.Live;

public sealed class IslandTests
{
    private const int Day = LiveCalendar.Day;
    /// <summary>
    /// An item of the first island. What the player still holds when the island leaves becomes
    /// coins, 3 for each.
    /// </summary>
    private const int CarrotNose = 5001;

    /// <summary>What an island can do to somebody at the moment in which it leaves.</summary>
    public enum Moment { AtHome, OnIsland, InDialogue, OnTheWay, WindowOpen, Offline, GameClosed, GameKilled }

    /// <summary>
    /// The same holdings are expected whatever the player was doing. The switch brings the game
    /// into the moment, a common part lets the time run out, and the checks are shared, so a new
    /// Moment has to fit both the switch and the conditions after it.
    /// </summary>
    [Theory]
    [InlineData(Moment.AtHome)]
    [InlineData(Moment.OnIsland)]
    [InlineData(Moment.InDialogue)]
    [InlineData(Moment.OnTheWay)]
    [InlineData(Moment.WindowOpen)]
    [InlineData(Moment.Offline)]
    [InlineData(Moment.GameClosed)]
    [InlineData(Moment.GameKilled)]
    public void Whenever_an_island_leaves_the_player_is_home_with_all_that_they_have_earned(Moment moment)
    {
        using var game = Start(island: 1);
        if (moment != Moment.AtHome) Sail(game, listens: moment != Moment.InDialogue);
        Give(game, ExchangeType.PowerUp, PowerUpType.EncounterPotion, 2);
        Give(game, ExchangeType.ResourceItem, CarrotNose, 4);
        FinishJobs(game, 3); // 36 tokens, which nobody takes: the gifts for 10 and 30 are theirs
        // Counted after Give, so the two potions are already in, and the one expected on top comes
        // from the gifts.
        var (coins, potions) =
            (game.Count(ExchangeType.Score, ScoreType.Coin), game.Count(ExchangeType.PowerUp, PowerUpType.EncounterPotion));

        // Taken before the switch, whose steps need time themselves. Skipping this length
        // afterwards therefore lands at or behind the end of the event.
        var left = (int)(Events(game).GetInitialEvent()!.EndDate - game.Get<EventInfoManager>().Now());
        switch (moment)
        {
            case Moment.OnTheWay:
                // The player goes home first, so that LoadCurrentMap has a journey to begin. That
                // one isn't waited for: the common part below finds them under way.
                game.Get<IExpeditionManager>().StartChangeExpedition("Base");
                game.RunUntil(() => !game.Get<IExpeditionManager>().IsChangingExpedition(), 60);
                game.Loop.Clock.Skip(left - 2);
                game.Get<EventTravel>().LoadCurrentMap();
                break;
            case Moment.WindowOpen:
                Events(game).ShowEventPopup();
                game.RunUntil(() => game.Get<PopupManager>().IsOpen<EventPopup>());
                break;
            case Moment.Offline:
                game.IsOnline = false;
                break;
            case Moment.GameClosed:
                game.CloseFor(left + 1800); // after two weeks they would get a present, too
                break;
            case Moment.GameKilled:
                // Saved first, with a second for it, so that the jobs and items are in the save.
                // The question here is how the island leaves after a kill, not what a kill loses.
                game.Get<DataManager>().Save();
                game.Seconds(1);
                game.Kill();
                break;
        }

        // The two excepted moments have moved the time themselves. After GameKilled the skip
        // happens in the new start, so the island ends while that one runs.
        if (moment is not (Moment.OnTheWay or Moment.GameClosed)) game.Loop.Clock.Skip(left);
        // In these two moments the story may still be going on, so it is heard out before the
        // arrival at home is awaited.
        if (moment is Moment.InDialogue or Moment.OnTheWay) new Beachcomber(game).ListenToStory();
        game.RunUntil(() => Events(game).GetInitialEvent()?.Id != 1 && game.Get<MapLoadManager>().IsActiveMapBase()
            && !game.Get<IExpeditionManager>().IsChangingExpedition(), 90);
        game.CloseWindows();

        Assert.Equal(0, game.Count(CarrotNose));
        // Four carrot noses at 3 coins make 12, and the gifts for 10 and 30 tokens bring 100 coins
        // and one potion. The 36 tokens themselves are gone.
        Assert.Equal(coins + (4 * 3) + 100, game.Count(ExchangeType.Score, ScoreType.Coin));
        Assert.Equal(potions + 1, game.Count(ExchangeType.PowerUp, PowerUpType.EncounterPotion));
        Assert.Equal(0, game.Count(ExchangeType.Score, ScoreType.EventToken));
        Assert.False(game.Get<IExpeditionManager>().IsMapDataInit("Event_SnowglobeIsle"));
        Assert.DoesNotContain(game.Errors, IsAboutTheGame);

        // Another start, now with a connection, must not settle the island a second time: the
        // coins stay the same.
        game.IsOnline = true;
        game.CloseFor(60);
        Assert.Equal(coins + (4 * 3) + 100, game.Count(ExchangeType.Score, ScoreType.Coin));
        Assert.True(game.Get<MapLoadManager>().IsActiveMapBase());
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_closes_the_game_on_an_island_reads_at_home_that_it_has_left(bool wasThere)
    {
        using var game = Start(island: 1);
        if (wasThere) Sail(game);
        game.CloseFor(Events(game).GetInitialEvent()!.EndDate - game.Get<EventInfoManager>().Now() + 1800);
        // Remembered from second to second, because the loop closes windows as they come and a
        // look at the end would miss them. It runs its full 30 seconds, so the case without a
        // window has really waited for one.
        var isTold = false;
        for (var second = 0; second < 30; second++)
        {
            game.Seconds(1);
            isTold |= game.IsShown(nameof(EventEndPopup));
            if (game.Get<PopupManager>().IsAnyPopupOpen()) game.Press(Key.Escape);
        }

        Assert.Equal(wasThere, isTold);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_gift_that_is_reached_in_the_last_second_is_opened_like_all_others()
    {
        using var game = Start(island: 1);
        FinishJobs(game, 3); // 36 tokens: the gifts for 10 and 30
        Events(game).ShowEventPopup();
        game.RunUntil(() => game.Get<PopupManager>().IsOpen<EventPopup>());
        game.Seconds(1);
        var coins = game.Count(ExchangeType.Score, ScoreType.Coin);
        // One second is left when the pay is taken, so the event ends while the tokens are on
        // their way. The 36 tokens reach the gifts for 10 and 30, whose 100 coins must still be
        // opened after the event's own window has gone.
        game.Loop.Clock.Skip(Events(game).GetInitialEvent()!.EndDate - game.Get<EventInfoManager>().Now() - 1);
        TakePay();
        game.RunUntil(() => !Events(game).IsAnyPlayableEventActive);
        game.RunUntil(() => game.IsShown("AnimatedRewardPopup"));
        game.CloseWindows();
        Assert.False(game.Get<PopupManager>().IsOpen<EventPopup>());
        Assert.Equal(coins + 100, game.Count(ExchangeType.Score, ScoreType.Coin));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_job_that_ends_while_its_window_is_open_can_be_taken_there()
    {
        using var game = Start(island: 1);
        Events(game).ShowEventPopup();
        game.RunUntil(() => game.Get<PopupManager>().IsOpen<EventPopup>());
        game.Seconds(1);
        Assert.False(game.IsShown("TakeButton"));
        // The window isn't opened again between the two checks, so it has to show the button by
        // itself when the job is done.
        FinishJobs(game, 1);
        Assert.True(game.IsShown("TakeButton"));
    }

    [Fact]
    public void The_window_follows_the_story_and_says_when_nothing_is_left_to_do()
    {
        using var game = Start(options => (options.Later, options.Content) = (IslandTime.SecondsTo(1), content => content.ChangeTable(
            "EventInfoCollection", table =>
            {
                // Takes the last quest off the story, so that the bar's number of steps has to
                // follow the content. Total and progress must both equal the number of quests that
                // remain.
                var story = table["MapEvents"]![0]!["MapEventInfo"]![0]!["MapEventQuest"]!.AsArray();
                story.RemoveAt(story.Count - 1);
            })));
        var quests = game.Get<EventQuests>();
        var story = quests.GetCurrentMapStoryQuests().ToList();
        story.ForEach(quests.CheatCompleteQuest);
        FinishJobs(game, int.MaxValue);
        // One job is left unpaid. With it the title says that the story is told; after TakePay
        // nothing is left, and the title has to change in the open window. ToList fixes the
        // selection before claiming changes the states.
        foreach (var quest in quests.GetPopupQuests().Skip(1).ToList()) quests.ClaimQuest(quest, submitRewards: true);
        game.CloseWindows();
        Events(game).ShowEventPopup();
        game.RunUntil(() => game.Get<PopupManager>().IsOpen<EventPopup>());
        game.Seconds(1);
        Assert.Equal((story.Count, story.Count), (Scenes.First<StepBar>()!.TotalSteps, Scenes.First<StepBar>()!.CurrentProgress));
        var title = game.Get<PopupManager>().GetActivePopup<EventPopup>()!.StoryTitle;
        Assert.Equal(game.Get<LocalizationManager>().GetLocalizedString("event.told.title"), title.Text);
        TakePay();
        Assert.Equal(game.Get<LocalizationManager>().GetLocalizedString("event.done.title"), title.Text);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_waves_reads_that_the_words_are_copied_when_they_have_their_present()
    {
        using var game = Start(island: 1);
        game.Get<PopupManager>().Show(new UntrackableInviteFriendsPopupData());
        game.Seconds(1);
        game.Get<PopupManager>().GetActivePopup<UntrackableInviteFriendsPopup>()!.InviteButton.OnSubmit();
        game.RunUntil(() => game.Get<PopupManager>().IsOpen<RewardPopup>());
        game.Seconds(1);
        // The note about the copied words has to be visible after the reward window is closed,
        // when no window is open any more.
        game.Press(Key.Escape);
        game.Seconds(1);
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
        Assert.True(game.Get<TooltipComponent>().IsShowing);
        Assert.Empty(game.Errors);
    }

    /// <summary>There is no other way to that present.</summary>
    [Fact]
    public void On_each_visit_of_an_island_players_are_asked_once_whom_they_want_to_tell()
    {
        using var game = Start(island: 1);
        game.Get<EventTokens>().Set(10_000);
        game.Get<SignalBus>().Fire(new EventRewardProgressSignal(10_000));
        game.Get<DataManager>().Save();
        game.Seconds(1);
        game.Kill(); // before the question has come
        Assert.True(game.Get<PopupManager>().IsInQueue(nameof(UntrackableInviteFriendsPopup)));
        // The tuple is evaluated from left to right: the first call gets the question that
        // outlived the kill and closes it, the second fires the same signal and gets none.
        Assert.Equal((true, false), (IsAsked(), IsAsked()));
        game.Get<UntrackableInviteFriendsTrigger>().ResetClaimedData(); // as by the next visit
        Assert.True(IsAsked());

        // Fires the signal that raises the question and calls the window in from the queue. False
        // means that none was waiting there. Otherwise the window is closed again, so that the
        // next call begins without one.
        bool IsAsked()
        {
            game.Get<SignalBus>().Fire(new EventRewardProgressSignal(10_000));
            if (!game.Get<PopupManager>().CallIn(nameof(UntrackableInviteFriendsPopup))) return false;
            game.Seconds(1);
            game.Press(Key.Escape);
            game.Seconds(1);
            return true;
        }
    }

    /// <summary>The journey would close the window before the gifts are there.</summary>
    [Fact]
    public void Whoever_sails_while_tokens_fly_opens_what_they_have_reached_first()
    {
        using var game = Start(island: 1);
        FinishJobs(game, 3);
        Events(game).ShowEventPopup();
        game.RunUntil(() => game.Get<PopupManager>().IsOpen<EventPopup>());
        game.Seconds(1);
        var coins = game.Count(ExchangeType.Score, ScoreType.Coin);
        // The pay is taken and the journey asked for with no time in between. The gifts for the 36
        // tokens have to open first, and the journey goes on once their window is closed.
        TakePay();
        game.Get<PopupManager>().GetActivePopup<EventPopup>()!.GoToMapButton.OnSubmit();
        game.RunUntil(() => game.IsShown("AnimatedRewardPopup"));
        game.CloseWindows();
        game.RunUntil(() => Events(game).IsEventMapLoaded(), 60);
        Assert.Equal(coins + 100, game.Count(ExchangeType.Score, ScoreType.Coin));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Of_many_gifts_none_lies_over_another_and_the_last_can_be_scrolled_to()
    {
        using var game = Start(options =>
            (options.Later, options.Content) = (IslandTime.SecondsTo(1), content => content.ChangeTable("EventInfoCollection", table =>
        {
            // Adds ten gifts with targets 110 to 119, a single token apart, so places that
            // followed the targets alone would overlap. With the five that are there already they
            // make the 15 counted below.
            var track = table["MapEvents"]![0]!["RewardTrack"]!.AsArray();
            for (var i = 0; i < 10; i++)
                track.Add(new JsonObject
                {
                    ["Id"] = 900 + i,
                    ["Target"] = 110
                    + i,
                    ["Rewards"] = new JsonArray(new JsonObject { ["t"] = 2, ["st"] = 1, ["v"] = 10 })
                });
        })));
        Events(game).ShowEventPopup();
        game.RunUntil(() => game.Get<PopupManager>().IsOpen<EventPopup>());
        game.Seconds(1);
        var places = Scenes.All<RewardStop>().Select(stop => stop.Transform.LocalPosition.X).Order().ToList();
        Assert.Equal(15, places.Count);
        // Pairs each place with its neighbour to the right, so 15 sorted places give 14 distances,
        // and the smallest has to be more than 100.
        Assert.All(places.Zip(places.Skip(1)), pair => Assert.True(pair.Second - pair.First > 100));
        var view = game.Get<PopupManager>().GetActivePopup<EventPopup>()!.EventRewardBar.ScrollRect!;
        // Scrolls to the right end and gives the view two frames to follow. The last stop is then
        // measured in the viewport's own coordinates and must lie at least 40 units inside its
        // right edge.
        view.NormalizedPosition = new(1, 0);
        game.Frames(2);
        var last = Scenes.All<RewardStop>().MaxBy(stop => stop.Transform.LocalPosition.X)!;
        Assert.InRange(view.Viewport.ToLocal(last.Transform.Position).X, view.Viewport.Rect.X, view.Viewport.Rect.XMax - 40);
        Assert.Empty(game.Errors);
    }

    /// <summary>The last stroke of the quest before it may take longer than to leave.</summary>
    [Fact]
    public void A_quest_that_begins_as_the_player_leaves_is_not_listed_at_home()
    {
        using var game = Start(island: 1);
        Sail(game);
        // Ends the current step and leaves at once, so that the next quest begins while the player
        // is already going. At home its row must be missing, and back on the island it must be
        // there exactly once.
        Events(game).GetEventStoryQuestsInState(QuestState.Activated).First().CompleteTasks();
        game.Get<EventQuests>().CheckAlreadyFinished();
        game.Get<IExpeditionManager>().StartChangeExpedition("Base");
        game.RunUntil(() => game.Get<MapLoadManager>().IsActiveMapBase() && !game.Get<IExpeditionManager>().IsChangingExpedition(), 60);
        game.Seconds(15);
        Assert.Empty(game.Get<EventQuestsArea>().Rows.All);
        Sail(game);
        Assert.Single(game.Get<EventQuestsArea>().Rows.All);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void An_island_that_comes_back_is_as_on_the_first_day()
    {
        using var game = Start(island: 1);
        Sail(game);
        var log = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(new(15, 20))!.Definition;
        // Removes an item of the island and finishes jobs, so that there are traces which the next
        // visit must not show.
        game.Get<IMapPlacementDataManager>().RemoveMapItem(log);
        FinishJobs(game, 8);
        game.Seconds(3);

        // Sixteen weeks later the same island is there again. The game was closed on the island
        // but has to open at home. After sailing the item stands in its cell, the quests are open
        // and the tokens are at 0.
        game.CloseFor(16 * 7 * Day);
        game.RunUntil(() => Events(game).IsAnyPlayableEventActive, 60);
        Assert.Equal("Event_SnowglobeIsle", Events(game).GetCurrentEventMapName());
        Assert.True(game.Get<MapLoadManager>().IsActiveMapBase());
        game.CloseWindows();
        Sail(game);
        Assert.NotNull(game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(new(15, 20)));
        Assert.All(game.Get<EventQuests>().GetAllQuests(), quest => Assert.False(quest.IsCompleted));
        Assert.Equal(0, game.Count(ExchangeType.Score, ScoreType.EventToken));
        Assert.Empty(game.Errors);
    }

    /// <summary>The step is paid in the middle of the deed that ends it.</summary>
    [Theory]
    [InlineData(2)]
    [InlineData(10)]
    public void What_ends_a_step_of_the_story_is_saved_with_its_pay_or_neither(int framesToKill)
    {
        using var game = Start(island: 1);
        Sail(game);
        var log = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(new(15, 20))!;
        // Noted before the kill, as the item is being cleared and belongs to the start that ends
        // there.
        var (map, cell) = (log.Definition.MapIndex, log.Definition.Rect.Position);
        game.Get<PowerUpClearing>().Remove([log]);
        game.Frames(framesToKill);
        game.Kill();
        // Claimed and cleared have to agree: either both are in the save or neither is. Two and
        // ten frames put the kill at an earlier and a later point of the same deed.
        var isPaid = game.Get<EventQuests>().TryGetQuestModel(20101)!.State == QuestState.Claimed;
        Assert.Equal(isPaid, game.Get<MapClearDataManager>().IsPositionCleared(map, cell));
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    [InlineData(2, false)]
    public void Taking_pay_opens_every_gift_once_even_if_the_game_is_killed_in_between(int visit, bool isKilled)
    {
        using var game = Start(island: 2, visit);
        FinishJobs(game, 8);
        var before = Holdings(game);
        foreach (var quest in game.Get<EventQuests>().GetAllQuests().Where(quest => quest.QuestInfo.IsEventPopupQuest).ToList())
        {
            // Claimed twice on purpose. The second call must add nothing, which the total of 120
            // tokens shows.
            game.Get<EventQuests>().ClaimQuest(quest, submitRewards: false);
            game.Get<EventQuests>().ClaimQuest(quest, submitRewards: false);
        }

        Assert.Equal(120, game.Count(ExchangeType.Score, ScoreType.EventToken));
        if (isKilled)
        {
            game.Seconds(2);
            game.Kill();
        }

        game.CloseWindows();
        // What is expected comes from the track of the running event, so it fits the visit that is
        // tested. A kind from Holdings that the track doesn't contain adds 0 and has to be
        // unchanged.
        var track = game.Get<EventInfoManager>().GetFilteredRewardTrack(Events(game).GetCurrentEventInfo()!)
            .SelectMany(gift => gift.Rewards).ToList();
        foreach (var ((type, subType), held) in before)
            Assert.Equal(held + track.Where(reward => reward.Type == type && reward.SubType == subType).Sum(reward => reward.Value),
                game.Count(type, subType));
        Assert.Equal(120, game.Count(ExchangeType.Score, ScoreType.EventToken));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Four islands at three visits each make twelve whole playthroughs. A further island also
    /// needs a point of its own in AssertFlowersBesideCanBePicked, which picks it by number.
    /// </summary>
    [Theory]
    [InlineData(1, 0)]
    [InlineData(1, 1)]
    [InlineData(1, 2)]
    [InlineData(2, 0)]
    [InlineData(2, 1)]
    [InlineData(2, 2)]
    [InlineData(3, 0)]
    [InlineData(3, 1)]
    [InlineData(3, 2)]
    [InlineData(4, 0)]
    [InlineData(4, 1)]
    [InlineData(4, 2)]
    public void Every_island_can_be_played_to_the_end_with_what_is_there(int island, int visit)
    {
        using var game = Start(island, visit);
        Sail(game);
        // Has to subscribe before the guest plays. The list is empty now and is filled by signals
        // during DoEverything, so it is compared afterwards.
        var finale = HearFinale(game);
        var guest = new IslandGuest(game);
        guest.DoEverything();
        Assert.Empty(game.Errors);
        Assert.Equal("", guest.Trouble);
        Assert.True(Events(game).AreAllStoryQuestOfMapClaimed(Events(game).GetCurrentEventMapName()!));
        Assert.Equal(["mended", "seen", "scene", nameof(RewardPopup), "paid", nameof(EventMapCompletedPopup)], finale);
        AssertFlowersBesideCanBePicked(game, island);
        guest.TakeEverything();
        Assert.Equal(120, game.Count(ExchangeType.Score, ScoreType.EventToken));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Up to 10 the amounts stay as they are. Above that even a round amount goes up by a step: 20
    /// becomes 30 as 11 becomes 20, and 150 becomes 200 as 120 becomes 150. The steps grow with the
    /// amount, being 10 at 100, 50 at 1000 and 100 at 1100.
    /// </summary>
    [Theory]
    [InlineData(7, 7)]
    [InlineData(10, 10)]
    [InlineData(11, 20)]
    [InlineData(19, 20)]
    [InlineData(20, 30)]
    [InlineData(100, 110)]
    [InlineData(120, 150)]
    [InlineData(150, 200)]
    [InlineData(1000, 1050)]
    [InlineData(1100, 1200)]
    public void Energy_in_gifts_is_rounded_up(int amount, int rounded) =>
        Assert.Equal(rounded, EventInfoManager.RoundExchangeValue(amount));

    /// <summary>A missing connection is told, too.</summary>
    private static bool IsAboutTheGame(string error) => !error.Contains("realExecuteAsync", StringComparison.Ordinal);

    [Fact]
    public void Another_event_may_follow_in_the_time_that_is_left()
    {
        using var game = StartWithFollower();
        Assert.Equal("SnowglobeIsle", Events(game).GetCurrentEventInfo()!.TemplateName);
        Sail(game);
        DoEverything(game);
        new Beachcomber(game).ListenToStory();
        // The second island takes over the time of the first: GetInitialEvent still names the
        // first, GetCurrentEventInfo the second. Tokens begin at 0 again, a restart keeps the
        // second island, and 14 days later nothing can be played any more.
        game.RunUntil(() => Events(game).GetCurrentEventInfo()?.TemplateName == "PancakeReef", 90);
        game.CloseWindows();
        Assert.Equal(("SnowglobeIsle", 0),
            (Events(game).GetInitialEvent()!.TemplateName, game.Count(ExchangeType.Score, ScoreType.EventToken)));
        game.CloseFor(60);
        Assert.Equal("Event_PancakeReef", Events(game).GetCurrentEventMapName());
        game.Loop.Clock.Skip(14 * Day);
        game.RunUntil(() => !Events(game).IsAnyPlayableEventActive, 60);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void No_other_event_follows_when_the_time_ends_before_the_last_gifts_are_taken()
    {
        using var game = StartWithFollower();
        Events(game).ShowEventPopup();
        game.RunUntil(() => game.Get<PopupManager>().IsOpen<EventPopup>());
        // Claims everything while the window is open, so the last gifts are still to be opened
        // when the 14 days are skipped. Closing them afterwards must not begin the second island,
        // as the time for it is over, too.
        DoEverything(game);
        game.Seconds(1);
        game.Loop.Clock.Skip(14 * Day);
        game.Seconds(3);
        game.CloseWindows();
        game.Seconds(10);
        Assert.False(Events(game).IsAnyPlayableEventActive);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_journey_to_an_island_names_it_before_it_has_come()
    {
        using var game = Start(island: 1);
        var parameters = new KeyValueParameters();
        parameters.AddParam(TaskParameterConstants.MAP_INDEX, "Event_KiteHill");
        // A quest made by hand, with one task that leads to Kite Hill while another island is
        // there. The name has to be found from the map's index, without that island being loaded.
        var quest = new EventQuestModel(new() { Tasks = [new() { Type = nameof(TaskType.GoToExpedition), TaskParameters = parameters }] });
        var journey = game.Get<TaskHandlersManager>().GetTaskHandler(nameof(TaskType.GoToExpedition))!;
        Assert.Contains("Kite Hill", journey.GetTranslation(quest.TaskModels[0]), StringComparison.Ordinal);
    }

    [Theory]
    [InlineData("Event_KiteHill", "Event_KiteHill")]
    [InlineData("", "Event_SnowglobeIsle")]
    public void Staff_begin_an_event_on_any_of_its_islands(string chosen, string played)
    {
        using var game = Start(options =>
            (options.Later, options.Content) = (IslandTime.SecondsTo(2), content => SeveralIslands.AddTo(content, borrowedFrom: 3)));
        // An empty choice means the event's own first island. The second call starts the event
        // once more, so the first case also covers the change from one running island to another.
        Events(game).CheatEventStart(1, chosen, 0, Day);
        game.RunUntil(() => Events(game).GetCurrentEventMapName() == played, 60);
        Events(game).CheatEventStart(1, "Event_SnowglobeIsle", 0, Day);
        game.RunUntil(() => Events(game).GetCurrentEventMapName() == "Event_SnowglobeIsle", 60);
        Assert.Equal("SnowglobeIsle", Events(game).GetCurrentEventInfo()!.TemplateName);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void What_gifts_ask_for_stands_in_one_line_also_below_the_last_and_largest()
    {
        using var game = Start(island: 1);
        Events(game).ShowEventPopup();
        game.RunUntil(() => game.Get<PopupManager>().IsOpen<EventPopup>());
        game.Seconds(1);
        var heights = Scenes.All<RewardStop>().Select(stop => stop.Peek.TargetText.Transform.Position.Y).ToList();
        // With one stop the lowest and the highest text would be the same, so more are demanded
        // before they are compared. Half a unit of difference is allowed.
        Assert.True(heights.Count > 2);
        Assert.Equal(heights.Min(), heights.Max(), 0.5f);
    }

    /// <summary>Some of it is the player's before its icon flies, the rest when it arrives.</summary>
    [Fact]
    public void A_job_may_pay_with_anything()
    {
        using var game = Start(options => (options.Later, options.Content) = (IslandTime.SecondsTo(1), content => content.ChangeTable(
            "EventInfoCollection", table => table["MapEvents"]![0]!["EventQuestInfos"]![0]!["Rewards"] = JsonNode.Parse("""
                [{"t":6,"st":2301,"v":1},{"t":7,"st":542,"v":1},{"t":3,"st":1200,"v":5},{"t":2,"st":1,"v":40},{"t":2,"st":7,"v":5}]
                """))));
        var quest = game.Get<EventQuests>().GetAllQuests().First(quest => quest.QuestInfo.IsEventPopupQuest);
        FinishJobs(game, 1);
        // Counted when the job is done but not yet paid. Each reward is compared by itself, so the
        // five kinds in the JSON have to differ: two entries of one kind would each meet the sum
        // of both.
        var before = quest.QuestInfo.Rewards.ConvertAll(reward => game.Count(reward.Type, reward.SubType));
        Events(game).ShowEventPopup();
        game.RunUntil(() => game.Get<PopupManager>().IsOpen<EventPopup>());
        game.Seconds(1);
        Scenes.All<EventTaskItem>().Single(row => row.QuestModel == quest).Parts.Take.OnSubmit();
        game.Seconds(4);
        Assert.Equal(quest.QuestInfo.Rewards.Select((reward, i) => before[i] + reward.Value),
            quest.QuestInfo.Rewards.Select(reward => game.Count(reward.Type, reward.SubType)));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void An_event_with_several_islands_opens_one_after_the_other()
    {
        const string first = "Event_SnowglobeIsle", second = "Event_PancakeReef";
        using var game = Start(options => (options.Later, options.Content) = (IslandTime.SecondsTo(1), SeveralIslands.AddTo));
        void OpenWindow()
        {
            Events(game).ShowEventPopup();
            game.RunUntil(() => game.Get<PopupManager>().IsOpen<EventPopup>());
            game.Seconds(1);
        }

        void Arrive(string map) =>
            game.RunUntil(() => game.Get<MapLoadManager>().GetActiveMapIndex() == map
                && !game.Get<IExpeditionManager>().IsChangingExpedition(), 60);

        // As long as the story of the first island isn't done, its window offers no way to the
        // second.
        OpenWindow();
        Assert.False(game.IsShown("AreaGoButton"));
        game.Press(Key.Escape);
        foreach (var quest in game.Get<EventQuests>().GetAllQuests().Where(quest => quest.IsEventStoryQuest).ToList())
        {
            game.Get<EventQuests>().CheatCompleteQuest(quest);
            game.Get<EventQuests>().ClaimQuest(quest, submitRewards: true);
        }

        game.CloseWindows();
        FinishJobs(game, 3);
        OpenWindow();
        // Pay and departure follow each other directly, so the gifts that the tokens reach are
        // still to come when the journey is asked for.
        TakePay();
        game.Tap("AreaGoButton");
        game.RunUntil(() => game.IsShown("AnimatedRewardPopup")); // the journey waits for it
        game.CloseWindows();
        Arrive(second);
        new Beachcomber(game).ListenToStory();
        game.CloseWindows();

        // Shown while the player is on the second island, and there is no button to travel to
        // where they are. The left key turns to the first island, and with it the button appears.
        game.Get<EventNotices>().ShowEventStartPopup(queue: false, showPlayButton: false);
        game.Seconds(1);
        Assert.False(game.IsShown("GoToMapButton"));
        game.Press(Key.Left);
        game.Seconds(0.2f);
        game.TapIn(nameof(EventStartPopup), "GoToMapButton");
        Arrive(first);
        Assert.Equal(first, Events(game).GetCurrentEventMapName());
        Assert.Empty(game.Errors);
    }

    /// <summary>Players have saves: what is taken out of them must be missed by nobody.</summary>
    [Theory]
    [InlineData("first-evening")]
    [InlineData("busy-harbour")]
    public void A_start_forgets_only_islands_that_nobody_can_reach(string save)
    {
        // Declared before the game and therefore disposed after it, so the folder outlasts the
        // game that uses the save in it.
        using var device = new DeviceFolder();
        ZipFile.ExtractToDirectory(OldSaveTests.FileOf(save), device.Path);
        using var game = TestGame.Start(options => (options.Save, options.Later) = (Path.Combine(device.Path, "player"), 3600));
        var journey = game.Get<IExpeditionManager>();
        // The start has already cleared up finished journeys, so removing their data again has to
        // return false. Open ones must still have their cleared places, unless they are merely
        // activated. The map's name is passed as the message, so that a failure tells which one it
        // was.
        Assert.All(journey.GetFinishedExpeditionMapIndexes(), map => Assert.False(game.Get<CleanUpService>().RemoveMapData(map), map));
        Assert.All(journey.GetOpenExpeditionMapIndexes(), map => Assert.True(game.Get<MapClearDataManager>()
            .GetMapClearDataModel(map) is { IsEmpty: false } || journey.GetExpeditionState(map) == ExpeditionState.Activated, map));
        Assert.Empty(game.Errors);
    }

    /// <summary>Twelve days are left, and nobody has taken a present yet.</summary>
    [Fact]
    public void Whoever_has_only_heard_the_story_is_led_to_the_small_jobs()
    {
        using var game = Start(island: 3);
        Sail(game);
        game.Get<EventNotices>().ShowEventMapCompletedPopup();
        game.RunUntil(() => game.Get<PopupManager>().IsOpen<EventMapCompletedPopup>());
        game.Seconds(1);
        // The button is looked for in this window by name, and it has to lead to the event's
        // window with the small jobs.
        game.TapIn(nameof(EventMapCompletedPopup), "JobsButton");
        game.RunUntil(() => game.Get<PopupManager>().IsOpen<EventPopup>());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_comes_home_reads_its_name_before_a_quest_opens_its_panel()
    {
        using var game = Start(island: 2);
        Sail(game);
        game.CloseFor(60); // they haven't been home since
        game.CloseWindows();
        game.Get<IExpeditionManager>().StartChangeExpedition("Base");
        var (card, stage, isFree) = (game.Get<MapDescriptorCinematic>(), game.Get<QuestStage>(), false);
        // The condition runs again and again during the journey, so isFree keeps whether the stage
        // was free at one of those moments. It has to stay false until the title card has been
        // tapped away, and only then may quests come forward.
        game.RunUntil(() =>
        {
            isFree |= stage.IsFreeForNews;
            return card.IsPlaying && game.Get<MapLoadManager>().IsActiveMapBase();
        }, 60);
        game.Seconds(3);
        Assert.False(isFree || stage.IsFreeForNews);
        game.TapTitleAway();
        game.RunUntil(() => stage.IsFreeForNews, 20);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_closes_the_game_while_somebody_speaks_on_an_island_hears_it_again()
    {
        using var game = Start(island: 1);
        Sail(game, listens: false);
        game.TapTitleAway();
        HearTwice();
        var jobs = game.Get<EventQuests>(); // of this start
        // Completes the active quest until the one with this closing scene is done. Quests follow
        // one another, so the active one is looked up anew in each round.
        while (!jobs.GetCurrentMapStoryQuests().Any(quest => quest is { IsCompleted: true, QuestInfo.PostCutsceneName: "cs_20103_post" }))
        {
            jobs.GetCurrentMapStoryQuests().First(quest => quest.State == QuestState.Activated).CompleteTasks();
            jobs.CheckAlreadyFinished();
        }

        HearTwice();
        // This time the scene was heard to its end, so a further start must stay silent.
        game.CloseFor(60);
        game.Seconds(10);
        Assert.False(game.Get<CutscenePlayQueue>().IsPlaying());
        Assert.Empty(game.Errors);

        // Cuts a scene off two seconds after it has begun, expects it again at the next start and
        // then hears it out, so that the caller can go on with the story.
        void HearTwice()
        {
            game.RunUntil(() => game.Get<CutscenePlayer>().IsPlaying(), 30);
            game.Seconds(2);
            game.CloseFor(60);
            game.RunUntil(() => game.Get<CutscenePlayer>().IsPlaying(), 30);
            new Beachcomber(game).ListenToStory();
        }
    }

    /// <summary>The list at home isn't on the screen, so nobody is paid for it before they are back.</summary>
    [Fact]
    public void A_scene_on_an_island_doesnt_wait_for_the_rewards_of_a_quest_at_home()
    {
        using var game = Start(island: 1);
        Sail(game);
        // Quest 2006 at home is taken out of the finished ones and finished anew, so that its
        // rewards are outstanding while the player is away. If there is no model for it, that step
        // is passed over.
        var story = game.Get<StoryQuestManager>();
        ((ISet<int>)story.GetFinishedQuestsIds()).Remove(2006);
        story.CheckNewQuests();
        if (story.GetStoryQuestModel(2006) is { } goods) story.FinishQuest(goods);
        var quests = game.Get<EventQuests>();
        while (!quests.GetCurrentMapStoryQuests().Any(quest => quest is { IsCompleted: true, QuestInfo.PostCutsceneName: "cs_20103_post" }))
        {
            quests.GetCurrentMapStoryQuests().First(quest => quest.State == QuestState.Activated).CompleteTasks();
            quests.CheckAlreadyFinished();
        }

        // The limit is the point of the test: a scene that waited for the list at home would not
        // come while the player is on the island.
        game.RunUntil(() => game.Get<CutscenePlayer>().IsPlaying(), maxSeconds: 18);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Escape_closes_the_panel_of_a_quest_on_an_island_too()
    {
        using var game = Start(island: 2);
        Sail(game);
        var quests = game.Get<EventQuestsArea>();
        quests.ShowDetails(quests.GetSortedActiveQuests()[0]);
        game.Seconds(1);
        Assert.True(quests.Details.Panel.IsShown());
        // Reading the panel must count as being busy, so that other things hold back meanwhile.
        Assert.False(game.Get<QuietMoment>().IsCalm);
        game.Press(Key.Escape);
        game.Press(Key.Escape); // once more, because it was closing already
        game.Seconds(0.3f);
        // The second Escape finds the panel closing and must not bring up a window instead.
        Assert.False(quests.Details.Panel.IsShown() || game.Get<PopupManager>().IsAnyPopupOpen());
    }

    [Fact]
    public void No_window_comes_by_itself_while_a_quest_on_an_island_is_read()
    {
        using var game = Start(island: 2);
        Sail(game);
        var (quests, popups) = (game.Get<EventQuestsArea>(), game.Get<PopupManager>());
        quests.ShowDetails(quests.GetSortedActiveQuests()[0]);
        game.Seconds(1);
        popups.Queue(new PopupData("TipsPopup") { ComesUnasked = true });
        // Ten seconds in which the queued window could come. It must leave the panel alone, and it
        // follows when the details are hidden, so it was delayed and not dropped.
        game.Seconds(10);
        Assert.True(quests.Details.Panel.IsShown());
        quests.HideDetails();
        game.RunUntil(() => popups.IsOpen("TipsPopup"));
    }

    [Fact]
    public void A_click_knows_what_the_story_of_an_island_asks_for()
    {
        using var game = Start(island: 2);
        Sail(game);
        var (goals, marked) = (game.Get<TaskGoals>(), new List<MapItem>());
        // The item on the map that the first task of the first listed quest is about. It has to be
        // among the marked ones, and AskFor has to accept it, so that marking and clicking agree.
        var trunk = goals.Find(game.Get<EventQuestsArea>().GetSortedActiveQuests()[0].GetTaskModels()[0])!;
        goals.AddMarkedItems(marked);
        Assert.True(goals.AskFor(trunk));
        Assert.Contains(trunk, marked);
    }

    [Fact]
    public void The_panel_of_a_quest_on_an_island_counts_while_it_is_read()
    {
        using var game = Start(island: 2);
        Sail(game);
        var quests = game.Get<EventQuestsArea>();
        var quest = (EventQuestModel)quests.GetSortedActiveQuests()[0];
        quests.ShowDetails(quest);
        game.Seconds(1);
        var (task, line) = (quest.TaskModels[0], quests.Details.Panel.Parts.TaskItems[0]);
        Assert.False(line.CompleteIcon.Object.ActiveSelf);
        // The task is brought to its target and the signal fired by hand. No time passes before
        // the check, so the open panel has to take the change up at once.
        task.ChangeProgress(task.TaskInfo.Target);
        game.Get<SignalBus>().Fire(new EventQuestTaskProgressSignal(quest, task));
        Assert.True(line.CompleteIcon.Object.ActiveSelf);
    }

    [Fact]
    public void The_arrow_at_the_gifts_leaves_when_nobody_follows_it()
    {
        using var game = Start(island: 1);
        var pictures = game.Get<GuidePictures>();
        game.Get<IGuideManager>().AddEventRewardTrackGuide(CarrotNose);
        // The arrow must still be there after 4 seconds and gone after 6, together with the area
        // it had opened.
        game.Seconds(4);
        Assert.True(pictures.IsAnyShown && game.Get<EventArea>().IsShown());
        game.Seconds(2);
        Assert.False(pictures.IsAnyShown || game.Get<EventArea>().IsShown());
        Assert.False(game.Get<IGuideManager>().IsAnyGuideActive());

        game.Get<IGuideManager>().AddEventRewardTrackGuide(CarrotNose);
        game.Seconds(1);
        game.Get<IGuideManager>().ResetGuide(); // they do something else, and then open the bell themselves
        game.Get<ScreenDock>().Fold();
        game.Get<ScreenDock>().Unfold();
        // Goes past the 6 seconds after which the first arrow was gone. The guide that was reset
        // must not fold the dock that the player has opened since.
        game.Seconds(5);
        Assert.True(game.Get<ScreenDock>().IsUnfolded);

        game.Get<IGuideManager>().AddEventRewardTrackGuide(CarrotNose);
        game.Seconds(3);
        game.Get<IGuideManager>().ResetGuide();
        game.Get<IGuideManager>().AddEventRewardTrackGuide(CarrotNose); // whoever asks again is shown it for as long again
        // Six seconds after the earlier request but three after the new one: the time has to run
        // from the latest request, or the arrow would have vanished by now.
        game.Seconds(3);
        Assert.True(pictures.IsAnyShown);
    }

    /// <summary>The great buildings have much air in their pictures. What grows behind it belongs to itself.</summary>
    private static void AssertFlowersBesideCanBePicked(TestGame game, int island)
    {
        var building = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Single(item => item.Definition.ItemType == MapItemType.RestorableBuilding);
        // One point for each of the four islands, read with island - 1: island 2 uses (-1.4, 3.3).
        // If the picture of a building changes, its point has to be chosen again in an empty part.
        Vector2[] air = [new(1.6f, 3.5f), new(-1.4f, 3.3f), new(1.9f, 3.3f), new(1.6f, 3.6f)]; // from the lowest corner of its cells
        // Makes sure that the building can be picked somewhere. Without this the check below would
        // also pass for one that no ray meets.
        Assert.NotNull(KeenEye.FindVisiblePart(building));
        var camera = game.Get<ICameraController>().GetCamera();
        var place = camera.WorldToScreen(building.Transform.ToWorld(new Vector3(air[island - 1], 0)));
        // A ray from the camera through that point may hit nothing or something else, but not the
        // building.
        Assert.False(Picking.Ray(camera.ScreenToWorld(place), camera.Forward, out var hit)
            && hit.Collider.Object.Get<MapItemCollider>()?.MapItem == building);
    }

    /// <summary>What follows when the great building is whole.</summary>
    private static List<string> HearFinale(TestGame game)
    {
        // Returned while still empty; the subscriptions below go on filling it, so its order is
        // the order of the signals.
        List<string> order = [];
        var signals = game.Get<SignalBus>();
        signals.Subscribe<RestorationFinishedSignal>(() => order.Add("mended"));
        signals.Subscribe<RestorationAnimationFinishedSignal>(() => order.Add("seen"));
        signals.Subscribe<CutsceneQueuePlayStartedSignal>(() => AddOnce("scene"));
        signals.Subscribe<EventQuestRewardedSignal>(() => AddOnce("paid"));
        signals.Subscribe<PopupShowStartedSignal>(signal =>
        {
            if (signal.Popup is RewardPopup or EventMapCompletedPopup) AddOnce(signal.Popup.Data.Name);
        });
        return order;

        // Takes nothing before "mended" is in the list, so earlier scenes, pay and reward windows
        // of the story are left out. Afterwards each name is kept at its first appearance, so a
        // second reward window changes nothing.
        void AddOnce(string what)
        {
            if (order.Count > 0 && !order.Contains(what)) order.Add(what);
        }
    }

    private static MapEventManager Events(TestGame game) => game.Get<MapEventManager>();

    [Fact]
    public void What_waits_for_a_quest_of_the_island_names_it()
    {
        using var game = Start(island: 1);
        var quests = game.Get<EventQuests>().GetAllQuests().Take(2).ToList();
        var recipe = new ProductionRecipe { RequiredEventQuestIds = [.. quests.Select(quest => quest.QuestInfo.QuestId)] };
        var gate = game.Get<RecipeQuests>();
        // The recipe needs both quests. In the first round the hint has to name the first, and
        // when that is done the gate is still closed and names the second. It opens after both.
        foreach (var quest in quests)
        {
            Assert.False(gate.AreDone(recipe));
            gate.TellMissing(recipe);
            Assert.Contains(game.Get<LocalizationManager>()
                .GetLocalizedString(quest.QuestInfo.TranslationKey), game.Get<TooltipComponent>().Text.Text);
            game.Get<EventQuests>().CheatCompleteQuest(quest);
        }

        Assert.True(gate.AreDone(recipe));
    }

    [Fact]
    public void A_decoration_of_the_island_is_to_be_had_while_the_island_is_there()
    {
        const int SnowGlobe = 2031;
        using var game = Start(island: 1);
        Assert.Contains(SnowGlobe, ToBeHad(game));
        // Half an hour past the end of the island, when its decoration must have left the list.
        game.CloseFor(Events(game).GetInitialEvent()!.EndDate - game.Get<EventInfoManager>().Now() + 1800);
        Assert.DoesNotContain(SnowGlobe, ToBeHad(game));
    }

    /// <summary>
    /// Numbers of the seasonal decorations that have no item model. The query runs when the
    /// assertion goes through it, so it reflects the game at that moment.
    /// </summary>
    private static IEnumerable<int> ToBeHad(TestGame game) =>
        game.Get<DecorationFilters>().Find(DecorationFilterType.Seasonal, placed: null)
        .Where(decoration => decoration.DecorationItemModel == null).Select(decoration => decoration.DecorationItemInfo.Type);

    /// <summary>On the first island, after which another may be played in the same time.</summary>
    private static TestGame StartWithFollower()
    {
        // Of three turns in a row exactly one has a number divisible by 3, so First finds one. If
        // the current turn is 7, it looks at 8, 9 and 10 and takes 9.
        var first = Enumerable.Range(LiveCalendar.Ours.TurnAt(LiveRows.Island, IslandTime.Begin).Number + 1, 3)
            .First(turn => turn % 3 == 0);
        return Start(options =>
        {
            // One hour into that turn, as seconds after IslandTime.Begin.
            options.Later = LiveCalendar.Ours.Turn(LiveRows.Island, first).Start + 3600 - IslandTime.Begin;
            options.Content = content =>
            {
                // Two things are set for a follower: its name in the event's table and the remote
                // value that permits it.
                content.ChangeTable("EventInfoCollection",
                    table => table["MapEvents"]![0]!["FollowingEventNames"] = new JsonArray("PancakeReef"));
                content.SetRemoteValue("event_following_map_enabled", true);
            };
        });
    }

    private static void DoEverything(TestGame game)
    {
        // The list is fetched anew in each round, since claiming one quest may change what the
        // others stand at. It ends when none is left that isn't claimed.
        while (game.Get<EventQuests>().GetAllQuests().FirstOrDefault(quest => quest.State != QuestState.Claimed) is { } quest)
        {
            game.Get<EventQuests>().CheatCompleteQuest(quest);
            game.Get<EventQuests>().ClaimQuest(quest, submitRewards: true);
        }
    }

    /// <summary>
    /// Visit 0 is the first time that the island comes, 1 and 2 are later returns.
    /// </summary>
    private static TestGame Start(int island, int visit = 0) => Start(options => options.Later = IslandTime.SecondsTo(island, visit));

    private static TestGame Start(Action<TestGameOptions> configure)
    {
        var game = TestGame.Start(options =>
        {
            // Set before configure runs, so a test may still choose another place to begin.
            options.Island = "Base";
            configure(options);
        });
        // The start window proves that the event has begun. Later has to fall into the time of an
        // island, otherwise this wait fails before the test itself begins.
        game.RunUntil(() => game.Get<PopupManager>().IsOpen<EventStartPopup>(), 30);
        game.CloseWindows();
        return game;
    }

    private static void Sail(TestGame game, bool listens = true)
    {
        game.Get<EventTravel>().LoadCurrentMap();
        // Waits for the island to be loaded and for the journey to be over. Without listening the
        // opening conversation is left running, which tests about interrupted scenes rely on.
        game.RunUntil(() => Events(game).IsEventMapLoaded() && !game.Get<IExpeditionManager>().IsChangingExpedition(), 60);
        if (listens) new Beachcomber(game).ListenToStory();
    }

    /// <summary>As if the player had done all that the first of them ask for.</summary>
    private static void FinishJobs(TestGame game, int count)
    {
        // Takes jobs in the order of the list, and all of them if count is larger than their
        // number. They are done afterwards but not paid: the tokens come with TakePay or
        // ClaimQuest.
        foreach (var quest in game.Get<EventQuests>().GetAllQuests().Where(quest => quest.QuestInfo.IsEventPopupQuest).Take(count))
            quest.CompleteTasks();
        game.Get<EventQuests>().CheckAlreadyFinished();
    }

    /// <summary>In the open window, for all jobs that are done.</summary>
    private static void TakePay()
    {
        // Looks at the rows that exist in the scene, so without the open window it finds none and
        // does nothing. The rows are collected first, because taking pay changes their state.
        foreach (var row in Scenes.All<EventTaskItem>().Where(row => row.QuestModel.State == QuestState.Finished).ToList())
            row.Parts.Take.OnSubmit();
    }

    private static void Give(TestGame game, int type, int subType, int amount) =>
        game.Get<ExchangeManager>().ProcessAtomic(new ExchangeData(type, subType, amount), LogConstants.CHEAT_APPLY, 0);

    /// <summary>
    /// What the player holds of five kinds, by type and subtype. A reward of another kind isn't
    /// checked by the comparison until it is added here.
    /// </summary>
    private static Dictionary<(int, int), int> Holdings(TestGame game) => new (int, int)[]
    {
        (ExchangeType.Score, ScoreType.Coin), (ExchangeType.Score, ScoreType.Gem), (ExchangeType.PowerUp, PowerUpType.EncounterPotion),
        (ExchangeType.ResourceItem, 1200), (ExchangeType.ResourceItem, 1210),
    }.ToDictionary(item => item, item => game.Count(item.Item1, item.Item2));
}
