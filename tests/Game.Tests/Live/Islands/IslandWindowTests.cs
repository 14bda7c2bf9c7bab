/*
 * Checks what players see of an island event: its popups, its button, the sea chart and the guides
 * that lead to it. Each test starts its own game. IslandVisit.Start waits for the start popup and
 * closes it, the private Start stops as soon as an event is playable, and tests that need their
 * own level, date or settings call TestGame.Start. From there a test moves the clock or uses a
 * window, lets the loop run with RunUntil or Seconds so that popups and journeys can get on, and
 * then reads the state.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Expeditions.Chart;
using BrindleCove.Game.Hud.Popup;
using BrindleCove.Game.Live.Islands;
using BrindleCove.Game.Live.Islands.Popup;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Story.Retelling;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Live.Islands;

public sealed class IslandWindowTests
{
    /// <summary>
    /// The popup is still queued when the first game closes, so it must open after the restart.
    /// Once it has been opened and closed, a second restart must not queue it again.
    /// </summary>
    [Fact]
    public void Whoever_ends_the_game_too_early_is_introduced_to_the_island_next_time()
    {
        // The private Start is needed here, since IslandVisit.Start would already have opened and
        // closed the popup that this test wants to find waiting.
        using var game = Start();
        Assert.True(IsWaiting<EventStartPopup>(game));
        game.CloseFor(60);
        game.RunUntil(() => game.Get<PopupManager>().IsOpen<EventStartPopup>(), 60);
        game.CloseWindows();
        game.CloseFor(60);
        game.RunUntil(() => game.Get<MapEventManager>().IsAnyPlayableEventActive);
        // Two seconds more give the popup time to be queued. Without them the next check could
        // pass only because nothing had happened yet.
        game.Seconds(2);
        Assert.False(IsWaiting<EventStartPopup>(game));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// One finished story quest must move the bar from 0 to 1 and change the title while the window
    /// stays open; it isn't shown anew in between.
    /// </summary>
    [Fact]
    public void The_story_goes_on_behind_the_window_and_the_window_shows_it()
    {
        using var game = Start();
        game.Get<PopupManager>().Show(new EventPopupData());
        game.Seconds(1);
        var window = game.Get<PopupManager>().GetActivePopup<EventPopup>()!;
        var (title, quests) = (window.StoryTitle.Text, game.Get<EventQuests>());
        Assert.Equal(0, window.MapProgressBar.CurrentProgress);
        quests.GetCurrentMapStoryQuests().First().CompleteTasks();
        quests.CheckAlreadyFinished();
        Assert.Equal(1, window.MapProgressBar.CurrentProgress);
        Assert.NotEqual(title, window.StoryTitle.Text);
    }

    /// <summary>Which one comes after that is no news to whoever hasn't seen this one yet.</summary>
    [Theory]
    [InlineData(14, true)]
    [InlineData(28, false)]
    public void Whoever_wakes_their_machine_on_an_island_reads_when_the_next_comes_unless_it_is_there(int days, bool isToCome)
    {
        // After 14 days island 1 is over and the next is still ahead, so the text says when it
        // comes. After 28 days the next event has begun, as the test below also relies on, and the
        // phrase must be missing.
        using var game = IslandVisit.Start(island: 1);
        IslandVisit.Sail(game);
        game.Minimize(days * IslandVisit.Day);
        game.RunUntil(() => game.Get<PopupManager>().IsOpen<EventEndPopup>(), 60);
        var text = game.Get<PopupManager>().GetActivePopup<EventEndPopup>()!.DescriptionText.Text;
        Assert.Equal(isToCome, text.Contains(" comes in ", StringComparison.Ordinal));
        Assert.Empty(game.Errors);
    }

    /// <summary>Their machine has slept for four weeks.</summary>
    [Fact]
    public void An_answer_that_comes_late_belongs_to_the_island_for_which_players_were_asked()
    {
        using var game = IslandVisit.Start(island: 1);
        // The lock holds the queue, so the invitation that 60 tokens bring is still unanswered
        // when the clock jumps to event 2.
        game.Get<PopupManager>().AddQueueLock(nameof(IslandWindowTests));
        game.Get<EventTokens>().Set(60);
        game.Loop.Clock.Skip(28 * IslandVisit.Day);
        game.RunUntil(() => IslandVisit.Events(game).GetInitialEvent()?.Id == 2, 60);
        game.Get<PopupManager>().RemoveQueueLock(nameof(IslandWindowTests));
        // This answers the old invitation while event 2 is running. It must count for event 1
        // only, so reaching 60 tokens again has to queue a new one.
        game.CloseWindows();
        Assert.False(game.Get<PopupManager>().IsInQueue(nameof(UntrackableInviteFriendsPopup)));
        game.Get<EventTokens>().Set(60);
        Assert.True(game.Get<PopupManager>().IsInQueue(nameof(UntrackableInviteFriendsPopup)));
    }

    /// <summary>The next click is on its way to another row already.</summary>
    [Fact]
    public void Jobs_keep_their_places_while_their_pay_is_taken()
    {
        using var game = IslandVisit.Start(island: 1);
        // Two jobs are finished, so that once the first is paid there is another to which
        // AcceptButton can move.
        IslandVisit.FinishJobs(game, 2);
        game.Get<PopupManager>().Show(new EventPopupData());
        game.Seconds(1);
        var (rows, window) = (Scenes.All<EventTaskItem>().ToList(), game.Get<PopupManager>().GetActivePopup<EventPopup>()!);
        // The places are noted before the click and compared three seconds after it, when a row
        // that moves would have left its place.
        var places = rows.ConvertAll(row => row.Transform.Position);
        var taken = rows.MinBy(row => row.Place)!;
        Assert.Same(taken.Parts.SendButton, window.AcceptButton);
        // A list rather than a single variable, so that a signal sent twice or for another row's
        // quest makes the comparison fail.
        var clicked = new List<EventQuestModel>();
        game.Get<SignalBus>().Subscribe<EventQuestUserClickedClaimSignal>(signal => clicked.Add(signal.QuestModel));
        taken.Parts.SendButton.OnSubmit();
        Assert.Equal([taken.QuestModel], clicked);
        Assert.NotSame(taken.Parts.SendButton, window.AcceptButton);
        game.Seconds(3);
        Assert.Equal(places, rows.ConvertAll(row => row.Transform.Position));
    }

    /// <summary>They have the island in their hands when the story's end is told, and when it sails on.</summary>
    [Theory]
    [InlineData(nameof(EventMapCompletedPopup))]
    [InlineData(nameof(EventEndPopup))]
    public void How_an_island_ends_isnt_put_away_by_a_click_that_was_meant_for_a_tree(string window)
    {
        using var game = IslandVisit.Start(island: 1);
        var (notices, beside) = (game.Get<EventNotices>(), new Vector2(1200, 360));
        if (window == nameof(EventEndPopup)) notices.ShowEventEndPopup(IslandVisit.Events(game).GetCurrentEventInfo()!);
        else notices.ShowEventMapCompletedPopup();
        game.RunUntil(() => game.IsShown(window));
        // The first tap comes 1.5 seconds after the window is shown and must leave it open; the
        // second, at 2.5 seconds, must close it. The test doesn't tell whether the time or the
        // earlier tap makes the difference, so keep both when changing the waits.
        game.Seconds(1.5f);
        game.Loop.Finger.Tap(beside);
        game.Seconds(1);
        Assert.True(game.IsShown(window));
        game.Loop.Finger.Tap(beside);
        game.Seconds(1);
        Assert.False(game.IsShown(window));
    }

    /// <summary>
    /// Island 1 runs the event SnowglobeIsle. Templates with that ending must be chosen, as in
    /// EventPopup_SnowglobeIsle, while those made for PancakeReef must be passed over for the plain
    /// names.
    /// </summary>
    [Theory]
    [InlineData("SnowglobeIsle", true)]
    [InlineData("PancakeReef", false)]
    public void An_event_may_have_windows_of_its_own(string island, bool isOn)
    {
        using var game = IslandVisit.Start(island: 1);
        AddOwn<EventPopup>(island);
        AddOwn<EventStartPopup>(island);
        game.Get<PopupTemplateManager>().ClearLoadedPopups(); // it knows that there were none
        var (popups, notices) = (game.Get<PopupManager>(), game.Get<EventNotices>());
        notices.ShowEventPopup();
        game.RunUntil(() => popups.IsOpen<EventPopup>());
        // With queue set to false it opens although the event popup is still there, and the check
        // below reads both without running the loop in between.
        notices.ShowEventStartPopup(queue: false, showPlayButton: false);
        Assert.Equal(isOn ? ($"EventPopup_{island}", $"EventStartPopup_{island}") : ("EventPopup", "EventStartPopup"),
            (popups.GetActivePopup<EventPopup>()!.Data.TemplateName, popups.GetActivePopup<EventStartPopup>()!.Data.TemplateName));
        Assert.Empty(game.Errors);
    }

    /// <summary>What people say at the end of one step leads to the next.</summary>
    [Fact]
    public void What_was_told_on_an_island_can_be_read_again_there()
    {
        using var game = Start();
        // No quest has been completed at this point, so the lines must be found from the quest's
        // info alone and not from progress.
        var next = game.Get<MapEventManager>().GetEventQuestInfo(20104)!;
        Assert.NotEmpty(game.Get<ToldLines>().FindFor(next));
    }

    /// <summary>
    /// The icon is set to show from level 5. At level 4 there is nothing to find, at 5 the button
    /// appears but is locked, and at 28 the event can be played.
    /// </summary>
    [Theory]
    [InlineData(4, null)]
    [InlineData(5, EventVisualState.EventLockedByLevel)]
    [InlineData(28, EventVisualState.EventActive)]
    public void Makers_can_let_players_see_an_island_before_they_may_go_there(int level, EventVisualState? state)
    {
        using var game = TestGame.Start(options => (options.Island, options.Level, options.Later, options.Content) =
            ("Base", level, IslandTime.SecondsTo(1), content => content.SetConfiguration(EventKeys.MinLevelToShowIcon, "5")));
        game.Seconds(5);
        Assert.Equal(state, game.Get<EventOutlook>().Find()?.State);
    }

    [Fact]
    public void Nobody_loses_an_island_that_moves_to_a_later_level()
    {
        // Kept from the start callback, so that the limits can be changed after the game has
        // begun.
        TestContent? content = null;
        using var game = TestGame.Start(options => (options.Island, options.Level, options.Later, options.Content) =
            ("Base", 7, IslandTime.SecondsTo(1), all => content = all));
        // The event starts for a player of level 28. Both limits then rise to 40, and after the
        // restart the event and its button must still be there although 28 is now too low.
        game.Get<LevelManager>().SetLevel(28);
        game.RunUntil(() => IslandVisit.Events(game).GetCurrentEventInfo() != null, 30);
        content!.SetRemoteValue("event_unlock_level_override", 40);
        content.SetConfiguration(EventKeys.MinLevelToShowIcon, "40");
        game.CloseFor(60);
        game.Seconds(5);
        Assert.NotNull(IslandVisit.Events(game).GetCurrentEventInfo());
        Assert.True(game.Get<EventArea>().IsOn);
    }

    /// <summary>The game may stay open for days.</summary>
    [Theory]
    [InlineData(28, -8, null, EventVisualState.EventUpcoming)]
    [InlineData(7, 13, EventVisualState.EventLockedByLevel, null)]
    public void The_button_also_changes_with_the_hour_alone(
        int level, int daysIntoVisit, EventVisualState? before, EventVisualState? after)
    {
        // In the first case the start is 8 days off and the icon shows 7 days ahead, so nothing is
        // seen; 1.5 days later it is 6.5 days off and upcoming. In the second, day 13 of the visit
        // turns into day 14.5, which is past its end, and the locked button goes.
        using var game = TestGame.Start(options =>
        {
            (options.Island, options.Level) = ("Base", level);
            options.Later = IslandTime.SecondsTo(2) + (daysIntoVisit * IslandVisit.Day);
            options.Content = content =>
            {
                content.SetConfiguration(EventKeys.MinLevelToShowIcon, "5");
                content.SetConfiguration(EventKeys.DaysOffsetToShowIcon, before == null ? "7" : "0");
            };
        });
        game.Seconds(5);
        // The state and the button are compared together, since the button must be on just when a
        // state is found.
        Assert.Equal((before, before != null), (game.Get<EventOutlook>().Find()?.State, game.Get<EventArea>().IsOn));
        game.Loop.Clock.Skip(1.5 * IslandVisit.Day);
        game.Seconds(2);
        Assert.Equal((after, after != null), (game.Get<EventOutlook>().Find()?.State, game.Get<EventArea>().IsOn));
    }

    /// <summary>
    /// At the start of the visit the chart tells how long the island stays. Three days before,
    /// which is within the 7 days set below, it gives the time of arrival instead.
    /// </summary>
    [Theory]
    [InlineData(0, "two more weeks")]
    [InlineData(-3 * 86_400, "on ")]
    public void The_sea_chart_says_till_when_an_island_stays_or_when_it_comes(int secondsIntoVisit, string word)
    {
        using var game = TestGame.Start(options =>
        {
            (options.Island, options.Level, options.Later) = ("Base", 28, IslandTime.SecondsTo(2) + secondsIntoVisit);
            options.Content = content => content.SetConfiguration(EventKeys.DaysOffsetToShowIcon, "7");
        });
        game.Seconds(2);
        SeasonGame.CloseWindows(game);
        game.Get<PopupManager>().Show(new ExpeditionPopupData());
        game.Seconds(1);
        Assert.Contains(word, Scenes.First<EventMapArea>()!.EventDuration.Time.DisplayLabel.Object.Get<Label>()!.Text);
    }

    [Fact]
    public void The_sea_chart_leads_to_the_island_that_is_there()
    {
        using var game = IslandVisit.Start(island: 1);
        // The first click sets off for the island. The second, made there, must only close the
        // chart and leave the player where they are.
        Click();
        game.RunUntil(() => IslandVisit.Events(game).IsEventMapLoaded() && !game.Get<IExpeditionManager>().IsChangingExpedition(), 60);
        new Beachcomber(game).ListenToStory();
        Click(); // they are there
        game.Seconds(1);
        Assert.Equal((false, true), (game.IsShown(nameof(ExpeditionPopup)), IslandVisit.Events(game).IsEventMapLoaded()));
        Assert.Empty(game.Errors);

        void Click()
        {
            game.Get<PopupManager>().Show(new ExpeditionPopupData());
            game.Seconds(1);
            game.Tap("EventMapButton");
        }
    }

    [Fact]
    public void Whoever_is_too_young_for_an_island_reads_on_the_chart_when_it_opens()
    {
        // Level 10 is enough to see the event, which shows from 8, but too low to play it. The tap
        // must therefore bring a tooltip and no journey.
        using var game = TestGame.Start(options =>
        {
            (options.Island, options.Level, options.Later) = ("Base", 10, IslandTime.SecondsTo(1));
            options.Content = content => content.SetConfiguration(EventKeys.MinLevelToShowIcon, "8");
        });
        game.Seconds(2);
        SeasonGame.CloseWindows(game);
        game.Get<PopupManager>().Show(new ExpeditionPopupData());
        game.Seconds(1);
        game.Tap("EventMapButton");
        game.Seconds(0.5f);
        Assert.True(game.Get<TooltipComponent>().IsShowing);
        // The expected level is asked of the manager rather than written down, so the test still
        // holds when the unlock level changes.
        Assert.Contains($"{IslandVisit.Events(game).GetEventUnlockLevel(IslandVisit.Events(game).GetOngoingStarterEvent()!)}",
            game.Get<TooltipComponent>().Text.Text, StringComparison.Ordinal);
        Assert.False(IslandVisit.Events(game).IsEventMapLoaded());
        Assert.Empty(game.Errors);
    }

    /// <summary>They only count on the island.</summary>
    [Fact]
    public void Whoever_asks_what_to_do_for_a_job_is_brought_to_the_island_and_then_shown_it()
    {
        using var game = IslandVisit.Start(island: 1);
        // Asked away from the island, the hint must bring the player there. The loop then asks for
        // job 0 once more, now on the island, along with the five after it.
        Ask(0);
        game.RunUntil(() => IslandVisit.Events(game).IsEventMapLoaded() && !game.Get<IExpeditionManager>().IsChangingExpedition(), 60);
        new Beachcomber(game).ListenToStory();
        for (var job = 0; job < 6; job++)
        {
            Ask(job);
            game.Seconds(2);
            // A guide, a tooltip or a popup will do, as jobs are explained in different ways; the
            // message names the job for which none came.
            Assert.True(game.Get<IGuideManager>().IsAnyGuideActive() || game.Get<TooltipComponent>().IsShowing
                || game.Get<PopupManager>().IsAnyPopupOpen(), $"Nothing is shown for job {job}");
            game.CloseWindows();
        }

        Assert.Empty(game.Errors);

        void Ask(int job)
        {
            game.Get<PopupManager>().Show(new EventPopupData());
            game.Seconds(1);
            // The number is the index in the order in which Scenes.All gives the rows, not their
            // Place. Fewer than six rows would make the loop above throw.
            Scenes.All<EventTaskItem>().ToList()[job].Parts.HintButton.OnSubmit();
        }
    }

    /// <summary>
    /// The guide must end either way, but the event window may open only for the player who taps
    /// the button it points out.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)] // they open something else
    public void Who_lacks_goods_that_an_island_gives_is_led_to_its_gifts(bool follows)
    {
        using var game = IslandVisit.Start(island: 1);
        game.Get<IGuideManager>().AddEventRewardTrackGuide(IslandVisit.CarrotNose);
        game.Seconds(1);
        Assert.True(game.Get<IGuideManager>().IsAnyGuideActive());
        if (follows) game.TapInDock<EventArea>();
        else game.Get<PopupManager>().Show(new SettingsPopupData());
        game.Seconds(2);
        Assert.Equal((follows, false), (game.IsShown(nameof(EventPopup)), game.Get<IGuideManager>().IsAnyGuideActive()));
        Assert.Empty(game.Errors);
    }

    /// <summary>An island has just come into sight.</summary>
    private static TestGame Start()
    {
        var game = TestGame.Start(options => (options.Island, options.Later) = ("Base", IslandTime.SecondsTo(1)));
        game.RunUntil(() => game.Get<MapEventManager>().IsAnyPlayableEventActive);
        return game;
    }

    /// <summary>It looks like the usual one.</summary>
    private static void AddOwn<T>(string island) where T : BasePopup
    {
        // The usual template is fetched once and then builds each new window. If there were none,
        // the null would show only when the new template is first used.
        var usual = Templates.Get<T>(PopupTemplateManager.Path + typeof(T).Name)!;
        Templates.Add(PopupTemplateManager.Path + $"{typeof(T).Name}_{island}", _ => usual.Create());
    }

    private static bool IsWaiting<T>(TestGame game) where T : BasePopup => game.Get<PopupManager>().IsInQueue<T>();
}
