/*
 * Checks that switching the islands off on the server and on again costs the player no progress.
 * The test finishes jobs, claims one, starts the game once with each setting and compares the
 * counts from before with those after.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Live.Islands;
using static BrindleCove.Game.Tests.Live.Islands.IslandVisit;

namespace BrindleCove.Game.Tests.Live.Islands;

public sealed class IslandSwitchTests
{
    [Fact]
    public void What_was_done_outlasts_a_start_without_islands()
    {
        TestGameOptions? server = null;
        // Keeps the options object that the game was started with, so that the server's settings
        // can be changed later between two starts.
        using var game = IslandVisit.Start(options => (server = options).Later = IslandTime.SecondsTo(1));
        FinishJobs(game, 3);
        var first = game.Get<EventQuests>().GetPopupQuestsInState(QuestState.Finished).First();
        // One job is claimed and others stay finished, so both states, and the tokens, have
        // something to lose.
        game.Get<EventQuests>().ClaimQuest(first, submitRewards: true);
        var before = Progress();
        foreach (var isOn in (bool[])[false, true])
        {
            server!.Settings["MapEventEnabled"] = isOn ? "true" : "false";
            game.CloseFor(60);
            game.Seconds(5);
            Assert.Equal(isOn, Events(game).IsAnyPlayableEventActive);
        }

        // Compared only after the islands are back on, since the loop ends with true.
        Assert.Equal(before, Progress());
        Assert.Empty(game.Errors);

        (int Taken, int Finished, int Tokens) Progress() =>
            (CountJobs(QuestState.Claimed), CountJobs(QuestState.Finished), game.Count(ExchangeType.Score, ScoreType.EventToken));

        int CountJobs(QuestState state) => game.Get<EventQuests>().GetPopupQuestsInState(state).Count();
    }
}
