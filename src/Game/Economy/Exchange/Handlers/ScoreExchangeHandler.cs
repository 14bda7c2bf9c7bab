/*
 * Keeps scores as inventory counts, but with limits and log numbers chosen by sub-type.
 * Processing, validation and rollback come from the base classes, which call the overrides here.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Levels;

namespace BrindleCove.Game.Economy.Exchange.Handlers;

/// <summary>Coins, gems, energy, experience and the points of events.</summary>
public sealed class ScoreExchangeHandler : InventoryExchangeHandler
{
    private const int MaxExperience = 112_981_320;

    [Inject] private readonly ExperienceManager _experienceManager = null!;

    public override int Type => ExchangeType.Score;

    // Experience that nobody turns into levels would pay no level rewards.
    public override bool IsReady() => base.IsReady() && _experienceManager.IsReady();

    /// <summary>
    /// Only experience has a ceiling of its own. Other scores skip the 50,000 of the base class, so
    /// 60,000 coins stay 60,000; SetValue still cuts the sum at int.MaxValue.
    /// </summary>
    public override int Clamp(int subType, int newValue) =>
        subType == ScoreType.Experience ? Math.Clamp(newValue, 0, MaxExperience) : newValue;

    /// <summary>
    /// A sub-type without a case is still stored and logged, but under None.
    /// </summary>
    public override int GetDiffType(int subType) => subType switch
    {
        ScoreType.Coin => DiffConstants.Coin,
        ScoreType.Gem => DiffConstants.Gem,
        ScoreType.Energy => DiffConstants.Energy,
        ScoreType.MaxEnergy => DiffConstants.MaxEnergy,
        ScoreType.Experience => DiffConstants.Experience,
        ScoreType.EventToken => DiffConstants.EventToken,
        ScoreType.GoldPassEventScore => DiffConstants.GoldPassEventScore,
        ScoreType.EnergyLeaderboardScore => DiffConstants.LeaderboardScore,
        ScoreType.SlotToken => DiffConstants.SlotToken,
        ScoreType.MergeEnergy => DiffConstants.MergeEnergy,
        _ => DiffConstants.None,
    };
}
