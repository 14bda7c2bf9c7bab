using BrindleCove.Game.Economy.Exchange;

namespace BrindleCove.Game.Encounters;

/// <summary>What a turn has earned. Its icons fly when the player has seen why.</summary>
/// <param name="Bonus">Comes along with what the player gives.</param>
/// <param name="Rewards">For the end of the encounter.</param>
public sealed record EncounterGains(PromisedReward? Bonus, IReadOnlyList<PromisedReward> Rewards)
{
    public static EncounterGains None { get; } = new(null, []);
}
