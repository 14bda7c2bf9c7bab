using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Levels;
using static System.FormattableString;

namespace BrindleCove.Tools.Cheats.Entries.Economy;

/// <summary>Coins, gems, energy and some others that are counted like them.</summary>
public sealed class CheatScores : CountsCheat
{
    /// <summary>Each of them is promised, paid and celebrated by itself: with some thousands the game would stand still.</summary>
    private const int MostNewLevels = 100;

    [Inject] private readonly ExperienceManager _experienceManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;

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

    /// <exception cref="ArgumentException">So much experience would bring too many levels.</exception>
    protected override List<(int Type, int Gain)> FindGains()
    {
        var gains = base.FindGains();
        var experience = Held(ScoreType.Experience) + (long)gains.Find(gain => gain.Type == ScoreType.Experience).Gain;
        return experience < _experienceManager.GetExperienceTargetForLevel(_levelManager.GetLevel() + MostNewLevels)
            ? gains
            : throw new ArgumentException(Invariant($"That brings more than {MostNewLevels} levels: choose one at \"Level\" instead"));
    }
}
