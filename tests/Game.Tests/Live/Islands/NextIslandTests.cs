/*
 * Checks how players get from island to island within the time of one event. There are two ways: a
 * second event that follows the first, set up by StartWithFollower, and one event with several
 * maps, set up by SeveralIslands.AddTo. DoEverything claims all quests and so brings on the
 * following event, while SailOn claims the story quests and travels on from the completion popup.
 * The tests then shift the clock, restart the game or change the content tables, and check which
 * event, map and progress remain. Two tests cover starts forced by CheatEventStart, and one reads
 * a save without running a game.
 */
using System.Text.Json.Nodes;
using BrindleCove.Calendar;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Live.Islands;
using BrindleCove.Game.Live.Islands.Popup;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;
using BrindleCove.Support.LongPlay;
using static BrindleCove.Game.Tests.Live.Islands.IslandVisit;

namespace BrindleCove.Game.Tests.Live.Islands;

/// <summary>Several islands may be visited in the time of one event.</summary>
public sealed class NextIslandTests
{
    [Fact]
    public void Another_event_may_follow_in_the_time_that_is_left()
    {
        using var game = StartWithFollower();
        Assert.Equal("SnowglobeIsle", Events(game).GetCurrentEventInfo()!.TemplateName);
        Sail(game);
        DoEverything(game);
        new Beachcomber(game).ListenToStory();
        game.RunUntil(() => Events(game).GetCurrentEventInfo()?.TemplateName == "PancakeReef", 90);
        Assert.False(game.IsShown(nameof(EventEndPopup)) || game.Get<PopupManager>().IsInQueue<EventEndPopup>()); // it isn't over
        game.CloseWindows();
        // The event that began it all stays the initial one while PancakeReef is the current one,
        // and the tokens start again from 0.
        Assert.Equal(("SnowglobeIsle", 0),
            (Events(game).GetInitialEvent()!.TemplateName, game.Count(ExchangeType.Score, ScoreType.EventToken)));
        game.CloseFor(60);
        Assert.Equal("Event_PancakeReef", Events(game).GetCurrentEventMapName());
        // The follower gets no time of its own: it ends with the first event, so 14 days are
        // enough to leave nothing playable.
        game.Loop.Clock.Skip(14 * Day);
        game.RunUntil(() => !Events(game).IsAnyPlayableEventActive, 60);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void An_event_of_which_a_save_no_longer_knows_when_it_began_begins_anew()
    {
        // The save names its events and the map reached but sets no time of beginning. Reading it
        // must drop all of that and leave empty names and no models.
        var saved = new WispEventGroupData { StarterEventName = "SnowglobeIsle", CurrentEventName = "SnowglobeIsle" };
        saved.CurrentMapOrderDict["SnowglobeIsle"] = 1;
        var group = new EventGroupModel();
        group.Read(saved, (_, _) => null);
        Assert.Equal(("", ""), (group.StarterEventName, group.CurrentEventName));
        Assert.Empty(group.EventModels);
    }

    [Fact]
    public void A_clock_that_was_wrong_for_a_while_doesnt_begin_the_first_event_again()
    {
        using var game = StartWithFollower();
        DoEverything(game);
        game.RunUntil(() => Events(game).GetCurrentEventInfo()?.TemplateName == "PancakeReef", 90);
        FinishJobs(game, 1);
        game.CloseWindows();
        // The game starts one hour into the event, so ten days back lies before its beginning and
        // nothing is playable. Putting the same ten days back on must return to the follower, not
        // to the first event.
        game.Loop.Clock.Start -= TimeSpan.FromDays(10);
        game.RunUntil(() => !Events(game).IsAnyPlayableEventActive, 30);
        game.Loop.Clock.Start += TimeSpan.FromDays(10);
        game.RunUntil(() => Events(game).IsAnyPlayableEventActive, 30);
        Assert.Equal(("SnowglobeIsle", "PancakeReef"),
            (Events(game).GetInitialEvent()!.TemplateName, Events(game).GetCurrentEventInfo()!.TemplateName));
        // The test only finishes this job and never claims it, yet it must be found claimed. That
        // it is the only one shows that the follower's progress was kept and the first event's
        // claimed jobs aren't counted.
        Assert.Single(game.Get<EventQuests>().GetPopupQuestsInState(QuestState.Claimed));
        game.CloseFor(60);
        Assert.Equal("Event_PancakeReef", Events(game).GetCurrentEventMapName());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void No_other_event_follows_when_the_time_ends_before_the_last_gifts_are_taken()
    {
        using var game = StartWithFollower();
        // The window stays open while all quests are claimed and the time runs out, and is closed
        // only after that. By then it is too late for the follower to begin.
        Events(game).ShowEventPopup();
        game.RunUntil(() => game.Get<PopupManager>().IsOpen<EventPopup>());
        DoEverything(game);
        game.Seconds(1);
        game.Loop.Clock.Skip(14 * Day);
        game.Seconds(3);
        game.CloseWindows();
        // Ten seconds in which a follower that wrongly begins would show itself.
        game.Seconds(10);
        Assert.False(Events(game).IsAnyPlayableEventActive);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// A map name picks that island; an empty one falls back to the first island of the event.
    /// </summary>
    [Theory]
    [InlineData("Event_KiteHill", "Event_KiteHill")]
    [InlineData("", "Event_SnowglobeIsle")]
    public void Staff_begin_an_event_on_any_of_its_islands(string chosen, string played)
    {
        using var game = IslandVisit.Start(options =>
            (options.Later, options.Content) = (IslandTime.SecondsTo(2), content => SeveralIslands.AddTo(content, borrowedFrom: 3)));
        Events(game).CheatEventStart(1, chosen, 0, Day);
        game.RunUntil(() => Events(game).GetCurrentEventMapName() == played, 60);
        // A second call while the event runs must replace the first. The button has to show the
        // new end at once, as the next check runs no frames, and the map must go back to the first
        // island if another was chosen.
        Events(game).CheatEventStart(1, "Event_SnowglobeIsle", 0, 3 * Day);
        Assert.Equal(Events(game).GetInitialEvent()!.EndDate, game.Get<EventArea>().Look!.Until);
        game.RunUntil(() => Events(game).GetCurrentEventMapName() == "Event_SnowglobeIsle", 60);
        Assert.Equal("SnowglobeIsle", Events(game).GetCurrentEventInfo()!.TemplateName);
        Assert.Empty(game.Errors);
    }

    /// <summary>Makers who try it before its time must not miss it later.</summary>
    [Theory]
    [InlineData(false, 60)]
    [InlineData(true, 7 * Day)] // since the last start
    public void An_island_that_staff_call_early_soon_goes_and_is_back_in_its_turn(bool closes, int seconds)
    {
        // Fourteen days after island 1 began it is over, and the next one still lies ahead to be
        // called early.
        using var game = TestGame.Start(options => (options.Island, options.Later) = ("Base", IslandTime.SecondsTo(1) + (14 * Day)));
        var next = Events(game).GetNextStarterEvent()!;
        var (id, start) = (next.Id, next.StartDate);
        Events(game).CheatEventStart(id, next.MapEventInfo[0].TemplateName, 0, 60);
        game.RunUntil(() => Events(game).IsAnyPlayableEventActive, 30);
        if (closes) game.CloseFor(10);
        game.RunUntil(() => Events(game).IsAnyPlayableEventActive, 30);
        // Called for 60 seconds, the event has at most those left. If the game was closed
        // meanwhile, up to 7 days are allowed.
        Assert.InRange(Events(game).SecondsLeft, 0, seconds);

        // Skips the whole limit, so that the event is over in both cases, however much of it was
        // really left.
        game.Loop.Clock.Skip(seconds);
        game.RunUntil(() => !Events(game).IsAnyPlayableEventActive, 30);
        // The early visit must not use up the regular one: the same id with the same start has to
        // be next again.
        Assert.Equal((id, start), (Events(game).GetNextStarterEvent()!.Id, Events(game).GetNextStarterEvent()!.StartDate));
        game.Loop.Clock.Skip(start - game.Get<EventInfoManager>().Now());
        game.RunUntil(() => Events(game).GetInitialEvent()?.StartDate == start, 30);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void An_event_with_several_islands_opens_one_after_the_other()
    {
        const string first = "Event_SnowglobeIsle", second = "Event_PancakeReef";
        using var game = IslandVisit.Start(options => (options.Later, options.Content) = (IslandTime.SecondsTo(1), SeveralIslands.AddTo));
        void OpenWindow()
        {
            Events(game).ShowEventPopup();
            game.RunUntil(() => game.Get<PopupManager>().IsOpen<EventPopup>());
            game.Seconds(1);
        }

        // Waits for the map and for the end of the journey, as the map alone could be set while
        // the change is still going on.
        void Arrive(string map) =>
            game.RunUntil(() => game.Get<MapLoadManager>().GetActiveMapIndex() == map
                && !game.Get<IExpeditionManager>().IsChangingExpedition(), 60);

        OpenWindow();
        Assert.False(game.IsShown("AreaGoButton"));
        // Copied with ToList before the loop, since claiming changes the state of the quests that
        // are being listed.
        foreach (var quest in game.Get<EventQuests>().GetCurrentMapStoryQuests().ToList())
        {
            game.Get<EventQuests>().CheatCompleteQuest(quest);
            game.Get<EventQuests>().ClaimQuest(quest, submitRewards: true);
        }

        Assert.True(game.IsShown("AreaGoButton")); // behind the window people go on with their work
        game.CloseWindows();
        // Gives TakePay something to collect. It works on the rows of the open window, so the
        // window has to be opened in between.
        FinishJobs(game, 3);
        OpenWindow();
        TakePay();
        game.Tap("AreaGoButton");
        game.RunUntil(() => game.IsShown("AnimatedRewardPopup")); // the journey waits for it
        game.CloseWindows();
        Arrive(second);
        new Beachcomber(game).ListenToStory();
        game.CloseWindows();

        game.Get<EventNotices>().ShowEventStartPopup(queue: false, showPlayButton: false);
        game.Seconds(1);
        Assert.False(game.IsShown("GoToMapButton"));
        // The popup first shows the island where the player is, which offers no way to go. Left
        // turns it to the earlier one, and there the button appears.
        game.Press(Key.Left);
        game.Seconds(0.2f);
        game.TapIn(nameof(EventStartPopup), "GoToMapButton");
        Arrive(first);
        Assert.Equal(first, Events(game).GetCurrentEventMapName());
        Assert.NotEmpty(Events(game).GetEventStoryQuestsInState(QuestState.Activated));
        Assert.Empty(game.Get<EventQuestsArea>().GetSortedActiveQuests()); // they are of the other one
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_farewell_of_an_island_leads_to_the_next()
    {
        using var game = IslandVisit.Start(options => (options.Later, options.Content) = (IslandTime.SecondsTo(1), SeveralIslands.AddTo));
        Sail(game);
        SailOn(game);
        // Something on the second island is cleared here, to see after the restart that both the
        // place and the changes made to it were kept.
        var tree = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .First(item => item.Definition.ItemType.IsClearableMapItem()).Definition;
        game.Get<IMapPlacementDataManager>().RemoveMapItem(tree);
        game.CloseFor(60);
        Assert.Equal("Event_PancakeReef", Events(game).GetCurrentEventMapName());

        // It is also the island of an event that isn't there now.
        Assert.True(game.Get<MapClearDataManager>().IsPositionCleared(tree.MapIndex, tree.Rect.Position));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_was_on_an_island_that_an_update_takes_away_goes_on_with_the_first()
    {
        TestContent? content = null;
        using var game = IslandVisit.Start(options =>
            (options.Later, options.Content) = (IslandTime.SecondsTo(1), all => SeveralIslands.AddTo(content = all)));
        Sail(game);
        FinishJobs(game, 1);
        SailOn(game);
        // Takes the second map out of the first event, which is the one where the player is now.
        content!.ChangeTable("EventInfoCollection", table => table["MapEvents"]![0]!["MapEventInfo"]!.AsArray().RemoveAt(1));
        game.CloseFor(60);
        Assert.Equal("Event_SnowglobeIsle", Events(game).GetCurrentEventMapName());
        // The job was finished before sailing on and must survive the update, neither lost nor
        // paid.
        Assert.Single(game.Get<EventQuests>().GetPopupQuestsInState(QuestState.Finished));
        Sail(game, listens: false);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_first_event_begins_anew_when_an_update_takes_away_the_one_that_had_followed()
    {
        TestContent? content = null;
        using var game = StartWithFollower(all => content = all);
        DoEverything(game);
        game.RunUntil(() => Events(game).GetCurrentEventInfo()?.TemplateName == "PancakeReef", 90);
        // Here the whole following event goes, not just a map, so there is nothing to return to
        // but the event that came first.
        content!.ChangeTable("EventInfoCollection", table => table["MapEvents"]!.AsArray().RemoveAt(1));
        game.CloseFor(60);
        game.RunUntil(() => Events(game).GetCurrentEventMapName() == "Event_SnowglobeIsle", 30);
        Assert.Empty(game.Errors);
    }

    /// <summary>From the first island to the second.</summary>
    private static void SailOn(TestGame game)
    {
        foreach (var quest in game.Get<EventQuests>().GetCurrentMapStoryQuests().ToList())
        {
            game.Get<EventQuests>().CheatCompleteQuest(quest);
            game.Get<EventQuests>().ClaimQuest(quest, submitRewards: true);
        }

        game.CloseWindows();
        // Expects PancakeReef as the second map, so this fits only games set up with
        // SeveralIslands.AddTo. Enter then accepts the popup and starts the journey.
        game.Get<EventNotices>().ShowEventMapCompletedPopup(isAskedFor: true);
        game.RunUntil(() => game.IsShown(nameof(EventMapCompletedPopup)));
        game.Seconds(2);
        game.Press(Key.Enter);
        game.RunUntil(() => game.Get<MapLoadManager>().GetActiveMapIndex() == "Event_PancakeReef"
            && !game.Get<IExpeditionManager>().IsChangingExpedition(), 60);
    }

    /// <summary>On the first island, after which another may be played in the same time.</summary>
    private static TestGame StartWithFollower(Action<TestContent>? change = null)
    {
        // Looks for the next turn whose number divides by 3. Of three numbers in a row just one
        // does, so First always finds it: after turn 7 it tries 8, 9 and 10 and takes 9, after
        // turn 9 it takes 12.
        var first = Enumerable.Range(LiveCalendar.Ours.TurnAt(LiveRows.Island, IslandTime.Begin).Number + 1, 3)
            .First(turn => turn % 3 == 0);
        return IslandVisit.Start(options =>
        {
            // One hour into that turn, counted from IslandTime.Begin.
            options.Later = LiveCalendar.Ours.Turn(LiveRows.Island, first).Start + 3600 - IslandTime.Begin;
            options.Content = content =>
            {
                content.ChangeTable("EventInfoCollection",
                    table => table["MapEvents"]![0]!["FollowingEventNames"] = new JsonArray("PancakeReef"));
                content.SetRemoteValue("event_following_map_enabled", true);
                // Runs last, so that a test can change what was set above or keep the content for
                // later.
                change?.Invoke(content);
            };
        });
    }

    private static void DoEverything(TestGame game)
    {
        // Asks for the quests anew in each round, so those that appear only after a claim are done
        // too. It ends only if each claim really leaves its quest Claimed.
        while (game.Get<EventQuests>().GetAllQuests().FirstOrDefault(quest => quest.State != QuestState.Claimed) is { } quest)
        {
            game.Get<EventQuests>().CheatCompleteQuest(quest);
            game.Get<EventQuests>().ClaimQuest(quest, submitRewards: true);
        }
    }
}
