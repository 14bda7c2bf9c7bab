/*
 * Photographs three live features, each in its own stop: the quests of the day, the gifts for
 * coming back, and a contest. Every stop plays its round once per picture size, in a new game each
 * time. It brings about what a picture needs by calling managers, finishing tasks or closing the
 * game for a stretch of time. Within a round the order counts, because later pictures rest on the
 * points, days and windows that earlier steps left behind.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Live.Boards.Contests;
using BrindleCove.Game.Live.Boards.Popup;
using BrindleCove.Game.Live.Presents;
using BrindleCove.Game.Live.Tides;
using BrindleCove.Game.Live.Tides.Popup;
using BrindleCove.Game.Quests.List;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>The quests of the day: their button, their news, their window.</summary>
public sealed class TidesStop : ITourStop
{
    public int Order => 700;

    public void Visit(Album album)
    {
        foreach (var size in ((int, int)[])[Album.Size, (1280, 720)])
        {
            using var game = TestGame.Start(options => (options.Picture, options.Island) = (size, "Base"));
            game.TapTitleAway();
            OffersStop.Speak(game, size);
            game.Seconds(1);
            album.Add(game, "tides-button");
            var rows = game.Get<StoryQuestsArea>().Rows;
            // Flattens the groups of the first event into single quests and drops repeated ids.
            // ToList builds the models once, so the rows and the notification below work with the
            // same objects and not with new ones at each pass.
            var quests = game.Get<PeriodicQuestDataManager>().GetCollection().Events[0].QuestGroups.SelectMany(day => day.QuestSetList)
                .SelectMany(set => set.QuestList)
                .DistinctBy(quest => quest.QuestId).Select(quest => new PeriodicQuestModel(1, 1, quest)).ToList();
            foreach (var quest in quests.Take(2)) rows.CreateQuestItem(quest);
            game.Seconds(1);
            // Announces the fourth quest, which is not one of the two rows made above. The index
            // needs at least four different quests in the event.
            game.Get<PeriodicQuestArea>().NotificationItem.QueueAndPlay(quests[3], isNew: true);
            game.Seconds(1);
            album.Add(game, "tides-below-quests");
            foreach (var quest in quests.Take(9)) rows.CreateQuestItem(quest);
            game.Seconds(1);
            album.Add(game, "tides-below-many-quests");
            // The rows put in by hand are cleared before the window opens and real quests are
            // finished.
            rows.Clear();
            game.Get<PopupManager>().Show<PeriodicQuestsPopup>();
            game.Seconds(1.5f);
            album.Add(game, "tides");
            var first = game.Get<PeriodicQuestManager>().GetActiveUnfinishedQuests()[0];
            // Hands the task its whole target at once. FinishQuest and CheckNewQuests come after
            // it in this order, so that the search for new quests already finds this one done.
            first.TaskModels[0].ChangeProgress(first.TaskModels[0].TaskInfo.Target);
            game.Get<PeriodicQuestHandler>().FinishQuest(first);
            game.Get<PeriodicQuestHandler>().CheckNewQuests();
            game.Seconds(0.4f);
            album.Add(game, "tides-done");
            game.Seconds(3);
            album.Add(game, "tides-next");
            // Asks for the unfinished quests anew in every round, because finishing one can bring
            // up the next. The list pattern takes the first and ends the loop when the list is
            // empty, so a quest that stayed unfinished would keep it running.
            for (var tides = game.Get<PeriodicQuestManager>(); tides.GetActiveUnfinishedQuests() is [var next, ..];)
            {
                next.TaskModels[0].ChangeProgress(next.TaskModels[0].TaskInfo.Target);
                game.Get<PeriodicQuestHandler>().FinishQuest(next);
                game.Get<PeriodicQuestHandler>().CheckNewQuests();
            }
            game.Seconds(5);
            album.Add(game, "tides-all-done");
        }
    }
}

/// <summary>The gift of the day, and the welcome after a long time.</summary>
public sealed class PresentsStop : ITourStop
{
    /// <summary>
    /// Seconds in a day, the unit in which the absences below are reckoned.
    /// </summary>
    private const int Day = 86400;

    public int Order => 710;

    public void Visit(Album album)
    {
        foreach (var size in OffersStop.Sizes) Visit(album, size);
    }

    private static void Visit(Album album, (int, int) size)
    {
        using var game = TestGame.Start(options => (options.Picture, options.Island, options.Level) = (size, "Base", 10));
        OffersStop.Speak(game, size);
        // The gift day is set before the game closes. The absence of 86,400 + 60 seconds is longer
        // than a full day, so a new day has begun on the return, at whatever hour the game was
        // left.
        game.Get<DailyGiftManager>().SetGiftDay(4);
        game.CloseFor(Day + 60);
        game.RunUntil(() => game.IsShown("DailyGiftPopup"), 20);
        game.Seconds(1.5f);
        album.Add(game, "daily-gift");
        game.Press(Key.Escape);
        game.Get<DailyGiftManager>().SetGiftDay(7);
        game.CloseFor(Day + 60);
        // The first gift window came up by itself. Here the stop waits only until the gift is in
        // reach, and then opens the window through the manager.
        game.RunUntil(() => game.Get<DailyGiftManager>().IsGiftInReach, 20);
        game.Get<DailyGiftManager>().ShowGifts();
        game.Seconds(1.5f);
        album.Add(game, "daily-gift-last");
        game.CloseFor(15 * Day);
        game.RunUntil(() => game.IsShown("ComebackPopup"), 20);
        game.Seconds(1.5f);
        album.Add(game, "comeback");
    }
}

/// <summary>A contest: whether one joins, the board, the rules, and what a place brings.</summary>
public sealed class BoardsStop : ITourStop
{
    private const int Day = 86400;

    public int Order => 720;

    public void Visit(Album album)
    {
        foreach (var size in OffersStop.Sizes) Visit(album, size);
    }

    private static void Visit(Album album, (int, int) size)
    {
        using var game = TestGame.Start(options =>
        {
            (options.Picture, options.Island, options.Level, options.WantsCompany) = (size, "Base", 10, true);
            options.Settings["TournamentEnabled"] = "true";
            options.Later = 3 * Day; // both contests run
        });
        OffersStop.Speak(game, size);
        game.Get<IProfileManager>().ChangeUsername("Pebble");
        game.TapTitleAway();
        game.Seconds(5);
        album.Add(game, "boards-buttons");
        game.Get<PopupManager>()
            .Show(new LeaderboardEntryInfoPopupData("TradeRaceLeaderboardEntryInfoPopup", EventType.TradeRace, "TradeRace"));
        game.Seconds(1.5f);
        album.Add(game, "race-missing");
        game.Press(Key.Escape);
        game.Seconds(1);
        // Five points are not yet enough to join, as the next window tells. The four that follow
        // make nine, and the question whether to join appears without being asked for.
        Earn(game, 5);
        game.Get<PopupManager>().Show(new LeaderboardEntryInfoPopupData("EnergyLeaderboardEntryInfoPopup", EventType.Default, "Energy"));
        game.Seconds(1.5f);
        album.Add(game, "board-missing");
        game.Press(Key.Escape);
        game.Seconds(1);
        Earn(game, 4);
        game.Seconds(2);
        album.Add(game, "board-join");
        // Enter accepts the invitation, and the board follows.
        game.Press(Key.Enter);
        game.RunUntil(() => game.IsShown("EnergyLeaderboardPopup"), 20);
        game.Seconds(2);
        album.Add(game, "board");
        game.Get<PopupManager>().Show(new PopupData("EnergyLeaderboardInfoPopup"));
        game.Seconds(1.5f);
        album.Add(game, "board-rules");
        // The first Escape closes the rules and the second the board beneath them, with a second
        // between so that each key meets its own window.
        game.Press(Key.Escape);
        game.Seconds(1);
        game.Press(Key.Escape);
        Earn(game, 2);
        game.Seconds(2); // until the board has the points
        game.Get<PopupManager>().Show(new LeaderboardLoadPopupData(EventType.Default, isCurrent: true));
        game.RunUntil(() => game.IsShown("EnergyLeaderboardPopup"));
        game.Seconds(1.2f);
        album.Add(game, "board-rising");
        game.Seconds(1);
        album.Add(game, "board-risen");
        // Stays away for the time the contest has left and an hour more, so that it is over on the
        // return.
        game.CloseFor(game.Get<TournamentManager>().GetRemainingTime(EventType.Default) + 3600);
        // Looks for the board once a second, 90 times at most, and sends Escape to whatever stands
        // in front of it.
        for (var second = 0; second < 90 && !game.IsShown("EnergyLeaderboardPopup"); second++)
        {
            game.Seconds(1);
            game.Press(Key.Escape); // other greetings come first
        }

        game.Seconds(3);
        album.Add(game, "board-end");
        game.Press(Key.Enter);

        game.Seconds(2);
        album.Add(game, "board-result");
    }

    /// <summary>
    /// Pays the points in through the exchange, as a score. They add up over a round: 5, then 4,
    /// then 2 make 11 before the contest ends.
    /// </summary>
    private static void Earn(TestGame game, int points) =>
        game.Get<ExchangeManagerWrapper>().ProcessAtomic(new ExchangeData(ExchangeType.Score, ScoreType.EnergyLeaderboardScore, points), 1);
}
