using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Widgets;
using BrindleCove.Game.Offers;
using BrindleCove.Game.Quests.Hints;

namespace BrindleCove.Game.Tests.Start;

public class StandInTests
{
    [Fact]
    public void The_player_is_told_what_he_lacks_where_nothing_can_be_opened()
    {
        using var game = TestGame.Start();
        var tooltip = game.Get<TooltipComponent>();
        var shaken = new List<int>();
        game.Get<SignalBus>().Subscribe<BankUnavailableSignal>(signal => shaken.Add(signal.ScoreType));

        game.Get<IBankPopupOpener>().Open(ScoreType.Gem);
        Assert.Equal("You don't have enough gems.", tooltip.Text.Text.Trim());
        game.Get<IBankPopupOpener>().Open(ScoreType.Energy);
        Assert.Equal("Energy comes back by itself.", tooltip.Text.Text.Trim());
        Assert.Equal([ScoreType.Gem, ScoreType.Energy], shaken);

        game.Get<IQuestRequirementSearcher>().HintPreviousQuest(15, "Base");
        Assert.Equal("Soon there will be more to do here.", tooltip.Text.Text.Trim());
        Assert.Empty(game.Errors);
    }
}
