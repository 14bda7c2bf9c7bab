using BrindleCove.Framework.Data;

namespace BrindleCove.Tools.Cheats.Entries.Economy;

/// <summary>Coins, gems, energy and some others that are counted like them.</summary>
public sealed class CheatScores : CountsCheat
{
    public CheatScores() : base(ExchangeType.Score,
    [
        ("Coin", ScoreType.Coin), ("Gem", ScoreType.Gem), ("Energy", ScoreType.Energy), ("MaxEnergy", ScoreType.MaxEnergy),
        ("Experience", ScoreType.Experience),
        ("EnergyLeaderboardScore", ScoreType.EnergyLeaderboardScore), ("SlotToken", ScoreType.SlotToken),
        ("MergeEnergy", ScoreType.MergeEnergy),
    ]) => this.MarkAsStarred();

    public override string Icon => "coin";
}
