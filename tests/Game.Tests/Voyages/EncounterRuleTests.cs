using BrindleCove.Game.Encounters;
using BrindleCove.Game.Map.SubItems;
using static BrindleCove.Game.Tests.Voyages.FoxGame;

namespace BrindleCove.Game.Tests.Voyages;

/// <summary>What is booked of an encounter, whoever helps there.</summary>
public sealed class EncounterRuleTests
{
    /// <summary>All that stand on one place, one after the other, share an id.</summary>
    [Fact]
    public void Whoever_was_helped_pays_no_second_time_and_the_next_one_in_their_place_needs_help_again()
    {
        using var game = Meet(out var fox);
        var (encounters, info) = (game.Get<IEncounterManager>(), Info(game));
        var model = encounters.GetOrCreateEncounterModel(fox.Definition);
        var help = new EnergyBasedPlayerActionDetail { ActionAmount = info.MaxHP };
        Assert.NotEmpty(encounters.ApplyPlayerAction(help, model, info, fox).Rewards);
        Assert.Empty(encounters.ApplyPlayerAction(help, model, info, fox).Rewards);

        Assert.True(encounters.IsEncounterCompleted(fox.Definition));
        game.Get<SignalBus>().Fire(new SubItemEncounterCompletedSignal(fox.Definition, 0));
        Assert.False(encounters.IsEncounterCompleted(fox.Definition));
    }
}
