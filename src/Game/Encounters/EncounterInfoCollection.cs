/*
 * Holds the table of encounter kinds, finds them by type, and refuses content whose turns don't
 * add up. The lookup is empty until OnAfterDeserialize has run, which fills it and checks each
 * kind in the same pass, so the first bad one stops the loading with an exception.
 */
using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Encounters;

/// <summary>All kinds of encounters.</summary>
[ContentTable("Encounters")]
public sealed class EncounterInfoCollection : ISerializationHooks
{
    private const int Percent = 100;

    public List<EncounterInfo> EncounterInfos = [];

    public Dictionary<string, EncounterInfo> EncounterInfosByType { get; private set; } = [];

    /// <exception cref="InvalidDataException">What a turn can bring doesn't add up.</exception>
    public void OnAfterDeserialize()
    {
        EncounterInfosByType = [];
        foreach (var info in EncounterInfos)
        {
            // If two kinds share a type, the later one replaces the earlier without an error.
            EncounterInfosByType[info.Type] = info;
            var pool = info.EnergyBasedPlayerActionPool;
            pool.PowerTiers.Sort();
            if (pool.PowerTiers.Distinct().Count() != pool.PowerTiers.Count)
                throw new InvalidDataException($"Cannot have same numbers for different power tiers --> {info.Type}");
            // 70 and 30 pass, 70 and 20 don't. An empty list sums to 0 and is refused too, so even
            // a kind without a goal needs an outcome.
            if (pool.EnergyBasedPlayerActionDetails.Sum(detail => detail.Probability) != Percent)
                throw new InvalidDataException($"Energy based action probability sum must be 100 --> {info.Type}");
            if (pool.EnergyBasedPlayerActionDetails.Exists(detail => detail.IsBonusRewardAvailable && !IsBonus(detail.BonusReward)))
                throw new InvalidDataException($"Bonus reward can only be COIN or EXPERIENCE --> {info.Type}");
        }
    }

    /// <summary>
    /// A missing reward doesn't match the pattern either, so an outcome that announces a bonus must
    /// also name it.
    /// </summary>
    private static bool IsBonus(ExchangeData? reward) =>
        reward is { Type: ExchangeType.Score, SubType: ScoreType.Coin or ScoreType.Experience };
}
