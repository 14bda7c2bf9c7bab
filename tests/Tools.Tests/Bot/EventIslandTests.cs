/*
 * Brings the machine player to an event island with up to seven quests already completed, and
 * checks that it has claimed the pay for them all by the time it finds nothing more to do.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Live.Islands;
using BrindleCove.Support.LongPlay;
using BrindleCove.Tools.Bot;
using BrindleCove.Tools.Bot.Quests;
using BrindleCove.Tools.Bot.Remarks;
using BrindleCove.Tools.Cheats.Entries.Story;

namespace BrindleCove.Tools.Tests.Bot;

public sealed class EventIslandTests
{
    [Fact]
    public void What_finished_jobs_bring_is_fetched_now_and_then_and_when_nothing_else_is_left()
    {
        using var game = TestGame.Start(options =>
            (options.IsStaff, options.Island, options.Later) = (true, "Base", IslandTime.SecondsTo(1)));
        game.RunUntil(() => game.Get<PopupManager>().IsAnyPopupOpen(), 30);
        new Beachcomber(game).ListenToStory();
        game.Get<EventTravel>().LoadCurrentMap();
        game.RunUntil(
            () => game.Get<MapEventManager>().IsEventMapLoaded() && !game.Get<IExpeditionManager>().IsChangingExpedition(), 60);
        new Beachcomber(game).ListenToStory();
        var quests = game.Get<EventQuests>();
        // ToList fixes the choice here. Completing a quest changes the state that the filter asks
        // for, so a query run again later would find other quests.
        var jobs = quests.GetPopupQuests().Where(quest => quest.State == QuestState.Activated).Take(7).ToList();
        foreach (var job in jobs) quests.CheatCompleteQuest(job);
        var pay = game.Get<EventPay>();
        // Pay is due at 5 and at 10, but not at 0. The count goes up after each check, so
        // CountQuest has been called eleven times when the loop ends.
        for (var finished = 0; finished <= 10; finished++, pay.CountQuest()) Assert.Equal(finished is 5 or 10, pay.IsDue);
        game.Cheat<CheatAutoPlay>().ApplyCheat();
        game.Tap("PlayStopButton");
        game.RunUntil(() => !game.Get<AutoPlayManager>().IsPlaying(), 900);
        Assert.StartsWith("Can't find any active quest!", game.Get<AutoPlayToolTipHandler>().LastTip, StringComparison.Ordinal);
        Assert.All(jobs, job => Assert.Equal(QuestState.Claimed, job.State));
        Assert.Empty(game.Errors);
    }
}
