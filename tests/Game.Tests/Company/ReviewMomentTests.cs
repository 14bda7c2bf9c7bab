/*
 * Checks when finishing an event quest leads to a ReviewMomentSignal. The test puts quest ids into
 * the Settings table, waits until RateAppManager is ready, collects the signals and then ends one
 * quest that isn't listed and one that is.
 */
using System.Text.Json.Nodes;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Reviews;

namespace BrindleCove.Game.Tests.Company;

public sealed class ReviewMomentTests
{
    /// <summary>Our own question waits until the player has the rewards, that of a store only until the work is done.</summary>
    [Fact]
    public void After_a_chosen_quest_of_an_event_players_may_be_asked_what_they_think()
    {
        const int Chosen = 7;
        using var game = TestGame.Start(options =>
        {
            options.Island = "Base";
            options.Content = content => content.ChangeTable("Settings", table =>
            {
                // Both kinds get the list "5;7", with ids parted by semicolons, so quest 8 brings
                // nothing and 7 brings one signal of either kind.
                foreach (var kind in (string[])["Store", "InApp"])
                    table["Settings"]!.AsArray().Add(new JsonObject { ["Name"] = kind + ".Review.EventQuestIDs", ["A"] = $"5;{Chosen}" });
            });
        });
        game.RunUntil(game.Get<RateAppManager>().IsReady);
        var (signals, moments) = (game.Get<SignalBus>(), new List<ReviewMomentSignal>());
        signals.Subscribe<ReviewMomentSignal>(moments.Add);
        End(8);
        Assert.Empty(moments);
        End(Chosen);
        Assert.Equal(
            [
                new(RateAppType.InAppReview, RateAppTriggerConstants.TRIGGER_EVENT_QUEST_FINISHED),
                new(RateAppType.StoreReview, RateAppTriggerConstants.TRIGGER_EVENT_QUEST_FINISHED),
            ],
            moments);

        // Finished is fired before claimed, and the expected order of the two moments rests on
        // that.
        void End(int questId)
        {
            var quest = new EventQuestModel(new() { QuestId = questId });
            signals.Fire(new EventQuestFinishedSignal(quest));
            signals.Fire(new EventQuestClaimedSignal(quest));
        }
    }
}
