using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Levels;

namespace BrindleCove.Tools.Cheats.Entries.Economy;

/// <summary>Coins, gems, energy and some others that are counted like them.</summary>
public sealed class CheatScores : CountsCheat
{
    [Inject] private readonly ExperienceManager _experienceManager = null!;

    public CheatScores() : base(ExchangeType.Score,
    [
        ("Coin", ScoreType.Coin), ("Gem", ScoreType.Gem), ("Energy", ScoreType.Energy), ("MaxEnergy", ScoreType.MaxEnergy),
        ("Experience", ScoreType.Experience),
        ("EnergyLeaderboardScore", ScoreType.EnergyLeaderboardScore), ("SlotToken", ScoreType.SlotToken),
        ("MergeEnergy", ScoreType.MergeEnergy),
    ]) => this.MarkAsStarred();

    public override string Icon => "coin";

    public override void ApplyCheat()
    {
        base.ApplyCheat();
        _experienceManager.FixNegativeExperience(); // nobody has less than their level began with
    }
}
