/*
 * Starts a game at an island event, finishes small jobs there, takes their pay and checks what the
 * reward track then hands out. Tokens from jobs raise the player's count, the targets this reaches
 * open as gifts, and the tests compare holdings from before and after the pay. IslandVisit
 * supplies the shared steps Start, FinishJobs, TakePay and Sail, while OpenJobs and Holdings are
 * kept at the end of the class. Each test builds and disposes its own game, so nothing carries
 * over. Order matters within a test: holdings are read after the jobs are finished but before
 * their pay is taken.
 */
using System.Globalization;
using System.Text.Json.Nodes;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Economy.Rewards.Track;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Hud.Dock;
using BrindleCove.Game.Live.Islands;
using BrindleCove.Game.Live.Islands.Popup;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story.Guides;
using static BrindleCove.Game.Tests.Live.Islands.IslandVisit;

namespace BrindleCove.Game.Tests.Live.Islands;

public sealed class IslandGiftTests
{
    [Fact]
    public void A_gift_that_is_reached_in_the_last_second_is_opened_like_all_others()
    {
        using var game = IslandVisit.Start(island: 1);
        // Finishing the jobs doesn't yet reach a gift. The tokens count once the pay is taken, so
        // the coins read below are still those from before the gifts.
        FinishJobs(game, 3); // 36 tokens: the gifts for 10 and 30
        OpenJobs(game);
        var coins = game.Count(ExchangeType.Score, ScoreType.Coin);
        // The clock jumps to one unit before the end: with an end at 1000 and now at 400 it skips
        // 599. The pay is then taken while the event still runs, and the gifts have to appear
        // after it has stopped.
        game.Loop.Clock.Skip(Events(game).GetInitialEvent()!.EndDate - game.Get<EventInfoManager>().Now() - 1);
        TakePay();
        // The two waits are separate on purpose. First the event must be over, then the gift must
        // still show, so a gift that opened before the end and closed again would not satisfy the
        // second one.
        game.RunUntil(() => !Events(game).IsAnyPlayableEventActive);
        game.RunUntil(() => game.IsShown("AnimatedRewardPopup"));
        game.CloseWindows();
        Assert.False(game.Get<PopupManager>().IsOpen<EventPopup>());
        // The sum is exact, so it catches a gift that was dropped with the event as well as one
        // that was paid twice.
        Assert.Equal(coins + 100, game.Count(ExchangeType.Score, ScoreType.Coin));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The delays put the closing at different moments after the pay is taken: at once with no
    /// frame in between, and shortly before and after one second. The outcome has to be the same
    /// for all three.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(0.9f)]
    [InlineData(1.2f)]
    public void A_gift_is_the_players_whenever_its_window_is_closed(float seconds)
    {
        using var game = IslandVisit.Start(island: 1);
        FinishJobs(game, 3);
        OpenJobs(game);
        var coins = game.Count(ExchangeType.Score, ScoreType.Coin);
        TakePay();
        game.Seconds(seconds);
        // This closes what is open without going through a button, so the gifts can't rely on the
        // player finishing the normal sequence. The seconds after it give late gifts time to
        // appear before CloseWindows deals with them.
        game.Get<PopupManager>().HideActivePopups();
        game.Seconds(3);
        game.CloseWindows();
        Assert.Equal(coins + 100, game.Count(ExchangeType.Score, ScoreType.Coin));
        Assert.Empty(game.Errors);
    }

    /// <summary>Whoever takes the pay of one job after the other is on their way to the next one.</summary>
    [Fact]
    public void A_gift_isnt_closed_by_a_click_that_was_meant_for_the_next_job()
    {
        using var game = IslandVisit.Start(island: 1);
        FinishJobs(game, 3);
        OpenJobs(game);
        TakePay();
        game.RunUntil(() => game.IsShown("AnimatedRewardPopup"));
        game.Seconds(1.5f); // the chest is open
        // Both taps hit the same spot. The first comes 1.5 seconds after the gift appeared and
        // must be ignored, which the check one second later confirms. The second comes at about
        // 2.5 seconds and has to close it.
        game.Loop.Finger.Tap(new(1200, 360));
        game.Seconds(1);
        Assert.True(game.IsShown("AnimatedRewardPopup"));
        game.Loop.Finger.Tap(new(1200, 360));
        game.Seconds(1);
        Assert.False(game.IsShown("AnimatedRewardPopup"));
    }

    /// <summary>
    /// The event window stays open below the gift, so a counter in its usual place could be
    /// covered. The test therefore asks for the layer the counter hangs in and not just whether it
    /// is shown.
    /// </summary>
    [Fact]
    public void What_was_in_a_gift_flies_to_a_counter_that_one_sees()
    {
        using var game = IslandVisit.Start(island: 1);
        FinishJobs(game, 3);
        OpenJobs(game);
        TakePay();
        game.RunUntil(() => game.IsShown("AnimatedRewardPopup"));
        game.Seconds(2);
        game.Press(Key.Escape);
        var coins = game.Get<CoinArea>();
        // Being shown and being moved to the front must hold in the same moment, within three
        // seconds of Escape. The check after it proves that the window is still there, so the move
        // was really needed.
        game.RunUntil(() => coins.IsShown() && coins.Transform.Parent == game.Get<HudController>().InFrontOfPopupsLayer, 3);
        Assert.True(game.Get<PopupManager>().IsOpen<EventPopup>());
    }

    [Fact]
    public void A_job_that_ends_while_its_window_is_open_can_be_taken_there()
    {
        using var game = IslandVisit.Start(island: 1);
        OpenJobs(game);
        // Without this check the one at the end would prove nothing, since a button that is there
        // from the start would pass it, too. The window isn't opened again in between, so it has
        // to notice the change itself.
        Assert.False(game.IsShown("TakeButton"));
        FinishJobs(game, 1);
        Assert.True(game.IsShown("TakeButton"));
    }

    /// <summary>The journey would close the window before the gifts are there.</summary>
    [Fact]
    public void Whoever_sails_while_tokens_fly_opens_what_they_have_reached_first()
    {
        using var game = IslandVisit.Start(island: 1);
        FinishJobs(game, 3);
        OpenJobs(game);
        var coins = game.Count(ExchangeType.Score, ScoreType.Coin);
        TakePay();
        // The journey is asked for right after the pay is taken, with no time passing. The gift
        // must show first, and after it is closed the journey must still happen, for which the
        // last wait allows 60 seconds.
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
        // The table is changed through the options, before the game starts, because the window
        // builds its stops from the loaded data. The clock is set to the first island in the same
        // assignment.
        using var game = IslandVisit.Start(options =>
            (options.Later, options.Content) = (IslandTime.SecondsTo(1), content => content.ChangeTable("EventInfoCollection", table =>
        {
            var track = table["MapEvents"]![0]!["RewardTrack"]!.AsArray();
            // Ten gifts are added with the targets 110 to 119. They are just one token apart, so
            // stops placed purely by their target would lie almost on top of each other.
            for (var i = 0; i < 10; i++)
                track.Add(new JsonObject
                {
                    ["Id"] = 900 + i,
                    ["Target"] = 110
                    + i,
                    ["Rewards"] = new JsonArray(new JsonObject { ["t"] = 2, ["st"] = 1, ["v"] = 10 })
                });
        })));
        OpenJobs(game);
        // Positions are sorted, so that comparing each with its successor is enough to rule out
        // any overlap. Fifteen stops are ten added ones and five that the track has already.
        var places = Scenes.All<RewardStop>().Select(stop => stop.Transform.LocalPosition.X).Order().ToList();
        Assert.Equal(15, places.Count);
        Assert.All(places.Zip(places.Skip(1)), pair => Assert.True(pair.Second - pair.First > 100));
        var view = game.Get<PopupManager>().GetActivePopup<EventPopup>()!.EventRewardBar.ScrollRect!;
        // A horizontal position of 1 is the far right end. Two frames pass before positions are
        // read, so that the scrolled content has been laid out.
        view.NormalizedPosition = new(1, 0);
        game.Frames(2);
        var last = Scenes.All<RewardStop>().MaxBy(stop => stop.Transform.LocalPosition.X)!;
        // The stop's position is turned into the coordinates of the viewport and must lie between
        // its left edge and 40 units before its right edge. A stop that just touches the right
        // border would fail.
        Assert.InRange(view.Viewport.ToLocal(last.Transform.Position).X, view.Viewport.Rect.X, view.Viewport.Rect.XMax - 40);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The rows are three visits to the same island, and the middle one adds a kill while gifts are
    /// being handed out. All of them must end with the same sums.
    /// </summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    [InlineData(2, false)]
    public void Taking_pay_opens_every_gift_once_even_if_the_game_is_killed_in_between(int visit, bool isKilled)
    {
        using var game = IslandVisit.Start(island: 2, visit);
        FinishJobs(game, 8);
        var before = Holdings(game);
        // The list is copied first, because claiming changes the quests while the loop runs over
        // them.
        foreach (var quest in game.Get<EventQuests>().GetAllQuests().Where(quest => quest.QuestInfo.IsEventPopupQuest).ToList())
        {
            game.Get<EventQuests>().ClaimQuest(quest, submitRewards: false);
            // The second claim of the same quest is deliberate and must bring nothing. The exact
            // token count below would be higher if it paid again.
            game.Get<EventQuests>().ClaimQuest(quest, submitRewards: false);
        }

        // This is read before any frame has passed, so the tokens must belong to the player at the
        // moment of the claim, even though submitRewards is false.
        Assert.Equal(120, game.Count(ExchangeType.Score, ScoreType.EventToken));
        if (isKilled)
        {
            game.Seconds(2);
            game.Kill();
        }

        game.CloseWindows();
        // The event and its track are asked for after the possible kill, so they come from the
        // game that is running now. The filtered track is used because its values can differ from
        // those in the table.
        var track = game.Get<EventInfoManager>().GetFilteredRewardTrack(Events(game).GetCurrentEventInfo()!)
            .SelectMany(gift => gift.Rewards).ToList();
        // The sum runs over the whole track, so the 120 tokens have to reach its last gift. If 50
        // of something were held and two gifts brought 30 and 70, exactly 150 would be expected,
        // neither 120 nor 250.
        foreach (var ((type, subType), held) in before)
            Assert.Equal(held + track.Where(reward => reward.Type == type && reward.SubType == subType).Sum(reward => reward.Value),
                game.Count(type, subType));
        Assert.Equal(120, game.Count(ExchangeType.Score, ScoreType.EventToken));
        Assert.Empty(game.Errors);
    }

    /// <summary>Whether their window is open or not.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_gifts_bring_is_logged_with_their_event(bool isOpen)
    {
        using var game = IslandVisit.Start(island: 1);
        FinishJobs(game, 3);
        if (isOpen) Events(game).ShowEventPopup();
        game.Seconds(3);
        // Recording starts just before the claims, so nothing that was logged while the game
        // started or the jobs were finished can be mistaken for a gift.
        var log = RecordingLogger.Add(isMain: false);
        foreach (var quest in game.Get<EventQuests>().GetPopupQuestsInState(QuestState.Finished).ToList())
            game.Get<EventQuests>().ClaimQuest(quest, submitRewards: false);
        game.Seconds(3);
        game.CloseWindows();
        var gifts = log.Records
            .Where(record => record.Kind == LogTypes.Diff && record.Id == LogConstants.EVENT_GET_MILESTONE_REWARDS).ToList();
        // Assert.All passes on an empty list, so this makes sure that there is something to check.
        Assert.NotEmpty(gifts);
        Assert.All(gifts, record => Assert.Equal("1", record.Extra?["eventId"]?.ToString()));
    }

    /// <summary>
    /// The rows show where rounding begins: 7 and 10 stay as they are. From 11 on the result is
    /// larger than the amount even if that is round already, as 20 becomes 30 and 150 becomes 200.
    /// The steps grow with the amount, so 100 gains 10 but 1100 gains 100.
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

    [Fact]
    public void Whoever_runs_the_backend_can_put_more_energy_into_gifts()
    {
        using var game = IslandVisit.Start(options => (options.Later, options.Content) =
            (IslandTime.SecondsTo(1), content => content.SetRemoteValue("event_milestone_energy_reward_multiplier", 2)));
        var island = Events(game).GetCurrentEventInfo()!;
        // The usual amounts come from the event's own track, which the multiplier leaves alone.
        // GetFilteredRewardTrack is what applies it.
        var usual = EnergyIn(island.RewardTrack);
        Assert.NotEmpty(usual);
        // Doubling comes before rounding, and the order matters: 10 becomes 20 and then 30, while
        // rounding first would leave 10 and end at 20.
        Assert.Equal(usual.ConvertAll(energy => EventInfoManager.RoundExchangeValue(2 * energy)),
            EnergyIn(game.Get<EventInfoManager>().GetFilteredRewardTrack(island)));

        static List<int> EnergyIn(IEnumerable<RewardTrackTarget> gifts) =>
            [.. gifts.SelectMany(gift => gift.Rewards).Where(reward => reward is { Type: ExchangeType.Score, SubType: ScoreType.Energy })
                .Select(reward => reward.Value)];
    }

    [Theory]
    [InlineData(49, false, false)]
    [InlineData(50, false, true)]
    [InlineData(50, true, false)] // by a version that kept the answer beside the save
    public void Who_has_half_of_all_tokens_is_asked_whom_they_want_to_tell_unless_they_were(int tokens, bool wasAsked, bool isAsked)
    {
        using var game = IslandVisit.Start(island: 1);
        // The stored answer is the start date of the visit as text. It is written in the invariant
        // culture, so it doesn't depend on the language of the machine.
        var visit = Events(game).GetInitialEvent()!.StartDate.ToString(CultureInfo.InvariantCulture);
        if (wasAsked) game.Get<PlayerPreferences>().Set("untrackable.invite.friends.claimed", visit);
        // The signal carries the number of tokens itself, so none have to be earned. The popup is
        // looked for in the queue because no frame has passed in which it could open.
        game.Get<SignalBus>().Fire(new EventRewardProgressSignal(tokens));
        Assert.Equal(isAsked, game.Get<PopupManager>().IsInQueue(nameof(UntrackableInviteFriendsPopup)));
    }

    [Fact]
    public void Makers_can_let_energy_bring_more_tokens_of_the_cave_on_islands()
    {
        using var game = IslandVisit.Start(options => (options.Later, options.Content) =
            (IslandTime.SecondsTo(1), content => content.ChangeTable("Settings", table => table["Settings"]!.AsArray()
                .Add(new JsonObject { ["Name"] = "SpendGain.Slot.Event.Bonus.RewardCount", ["A"] = "5" }))));
        // The same spending is measured twice in one game, at home and after sailing, so the
        // difference of five can come only from being on the island.
        Assert.Equal(2, SpendEnergyForTwo());
        Sail(game);
        Assert.Equal(2 + 5, SpendEnergyForTwo());

        int SpendEnergyForTwo()
        {
            var before = game.Count(ExchangeType.Score, ScoreType.SlotToken);
            // Energy is set to exactly what is spent next, so the result doesn't depend on what
            // the player held. The helper returns the tokens gained and not the total, which lets
            // it be called twice.
            game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 20);
            game.Get<ExchangeManagerWrapper>()
                .ProcessAtomic(new ExchangeData(ExchangeType.Score, ScoreType.Energy, -20), LogConstants.ENERGY_SPENT_ON_MAPITEM);
            return game.Count(ExchangeType.Score, ScoreType.SlotToken) - before;
        }
    }

    [Fact]
    public void Tokens_that_were_lost_are_back_at_the_next_start()
    {
        using var game = IslandVisit.Start(island: 1);
        FinishJobs(game, 2);
        foreach (var job in game.Get<EventQuests>().GetPopupQuestsInState(QuestState.Finished).ToList())
            game.Get<EventQuests>().ClaimQuest(job, submitRewards: true);
        var earned = game.Get<EventTokens>().Count;
        // One token is taken away behind the back of the claimed jobs. After the restart the count
        // must be what those jobs brought, so the stored number alone can't be what decides.
        game.Get<EventTokens>().Set(earned - 1);
        game.CloseFor(60);
        Assert.Equal(earned, game.Get<EventTokens>().Count);
    }

    [Fact]
    public void What_gifts_ask_for_stands_in_one_line_also_below_the_last_and_largest()
    {
        using var game = IslandVisit.Start(island: 1);
        OpenJobs(game);
        var heights = Scenes.All<RewardStop>().Select(stop => stop.Peek.TargetText.Transform.Position.Y).ToList();
        Assert.True(heights.Count > 2);
        // If the lowest and the highest are within half a unit of each other, so are all between
        // them. The check before it keeps this from passing with hardly any stops.
        Assert.Equal(heights.Min(), heights.Max(), 0.5f);
    }

    /// <summary>Some of it is the player's before its icon flies, the rest when it arrives.</summary>
    [Fact]
    public void A_job_may_pay_with_anything()
    {
        using var game = IslandVisit.Start(options => (options.Later, options.Content) = (IslandTime.SecondsTo(1),
            content => content.ChangeTable("EventInfoCollection",
                table => table["MapEvents"]![0]!["EventQuestInfos"]![0]!["Rewards"] = JsonNode.Parse("""
                [{"t":6,"st":2301,"v":1},{"t":7,"st":542,"v":1},{"t":3,"st":1200,"v":5},{"t":2,"st":1,"v":40},{"t":2,"st":7,"v":5}]
                """))));
        var quest = game.Get<EventQuests>().GetAllQuests().First(quest => quest.QuestInfo.IsEventPopupQuest);
        FinishJobs(game, 1);
        // The counts are taken after the job is finished and before it is paid. They stand in the
        // order of the rewards, so the index below pairs each count with its reward.
        var before = quest.QuestInfo.Rewards.ConvertAll(reward => game.Count(reward.Type, reward.SubType));
        OpenJobs(game);
        Scenes.All<EventTaskItem>().Single(row => row.QuestModel == quest).Parts.SendButton.OnSubmit();
        game.Seconds(4);
        Assert.Equal(quest.QuestInfo.Rewards.Select((reward, i) => before[i] + reward.Value),
            quest.QuestInfo.Rewards.Select(reward => game.Count(reward.Type, reward.SubType)));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_arrow_at_the_gifts_leaves_when_nobody_follows_it()
    {
        using var game = IslandVisit.Start(island: 1);
        var (pictures, guides) = (game.Get<GuidePictures>(), game.Get<IGuideManager>());
        guides.AddEventRewardTrackGuide(CarrotNose);
        game.Seconds(4);
        Assert.True(pictures.IsAnyShown && game.Get<EventArea>().IsShown());
        // The bell must look usable while the arrow points at it: activated, and not locked by the
        // level.
        Assert.Equal((true, false), (game.Get<EventArea>().Activated(), game.Get<EventArea>().IsLockedByLevel()));
        game.Seconds(2);
        Assert.False(pictures.IsAnyShown || game.Get<EventArea>().IsShown());
        // The guide has ended, but the item it was for is still remembered as preselected.
        Assert.Equal((false, CarrotNose), (guides.IsAnyGuideActive(), guides.GetPreSelectResourceItem()));

        guides.AddEventRewardTrackGuide(CarrotNose);
        game.Seconds(1);
        // The first guide is dropped after one second. Five seconds later its end would be
        // overdue, and it must not fold the dock that the player has opened since.
        guides.ResetGuide(); // they do something else, and then open the bell themselves
        game.Get<ScreenDock>().Fold();
        game.Get<ScreenDock>().Unfold();
        game.Seconds(5);
        Assert.True(game.Get<ScreenDock>().IsUnfolded);

        guides.AddEventRewardTrackGuide(CarrotNose);
        game.Seconds(3);
        guides.ResetGuide();
        guides.AddEventRewardTrackGuide(CarrotNose); // whoever asks again is shown it for as long again
        // Six seconds have passed since the first request but three since the second. The arrow
        // was gone after six seconds above, so it is still here only if the second request started
        // its own time.
        game.Seconds(3);
        Assert.True(pictures.IsAnyShown);
    }

    /// <summary>What they asked for last counts.</summary>
    [Fact]
    public void Whoever_is_led_elsewhere_and_asks_for_such_a_gift_sees_the_arrow_at_once_and_not_for_long()
    {
        const int onlyThere = 1400; // nothing else gives it
        using var game = IslandVisit.Start(options =>
            (options.Later, options.Content) = (IslandTime.SecondsTo(1), content => content.ChangeTable("EventInfoCollection", table =>
            {
                foreach (var island in table["MapEvents"]!.AsArray())
                    island!["RewardTrack"]![0]!["Rewards"]!.AsArray()
                        .Add(new JsonObject { ["t"] = ExchangeType.ResourceItem, ["st"] = onlyThere, ["v"] = 1 });
            })));
        var guides = game.Get<GuideManager>();
        // Another guide is running first, so the request for the gift has to replace it instead of
        // finding nothing in its way.
        guides.AddMapItemGuide(game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .First(item => item.Definition.ItemType.IsBasicMapItem()));
        game.Get<ITaskHintHelper>().ShowResourceItem(onlyThere);
        game.Seconds(1);
        Assert.True(game.Get<EventArea>().IsShown());
        game.Seconds(5);
        Assert.False(guides.IsAnyGuideActive());
    }

    [Fact]
    public void Where_no_island_brings_gifts_whoever_is_led_to_them_goes_on_looking()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        Assert.False(game.Get<EventArea>().IsOn);
        var guides = game.Get<IGuideManager>();
        guides.AddEventRewardTrackGuide(CarrotNose);
        // No guide starts without an event to point at, but the item stays preselected, just as it
        // does after an arrow that ran out.
        Assert.Equal((false, CarrotNose), (guides.IsAnyGuideActive(), guides.GetPreSelectResourceItem()));
    }

    /// <summary>
    /// Shows the event window and waits until it is really open. The extra second lets it settle
    /// before a test presses something or measures positions in it.
    /// </summary>
    private static void OpenJobs(TestGame game)
    {
        Events(game).ShowEventPopup();
        game.RunUntil(() => game.Get<PopupManager>().IsOpen<EventPopup>());
        game.Seconds(1);
    }

    /// <summary>
    /// Takes a snapshot of selected holdings, keyed by type and subtype, for comparing with the
    /// sums of the track. A reward of a kind that isn't listed here goes unchecked.
    /// </summary>
    private static Dictionary<(int, int), int> Holdings(TestGame game) => new (int, int)[]
    {
        (ExchangeType.Score, ScoreType.Coin), (ExchangeType.Score, ScoreType.Gem), (ExchangeType.PowerUp, PowerUpType.EncounterPotion),
        (ExchangeType.ResourceItem, 1200), (ExchangeType.ResourceItem, 1210),
    }.ToDictionary(item => item, item => game.Count(item.Item1, item.Item2));
}
