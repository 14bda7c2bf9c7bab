/*
 * Simulates a player's stock and clock for the checks of the story. Goods, coins and experience
 * lie in one dictionary, while energy is a number of its own that grows as time is spent. Take
 * adds gifts and raises the level once the experience suffices, and what a level gives goes
 * through Take again. StoryState gives one player to its belongings and foragers, so they work on
 * the same stock.
 */
using System.Globalization;
using System.Text.Json.Nodes;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.Levels;

namespace BrindleCove.ContentTools.Checks.Purse;

/// <summary>What a player has, and how time passes for them. They take what they get and buy nothing with gems.</summary>
internal sealed class ThriftyPlayer
{
    private readonly Dictionary<(int Type, int SubType), int> _goods = [];
    private readonly ExperienceTargetCollection _levels;
    private readonly int _secondsPerEnergy;

    public ThriftyPlayer(GameContent content)
    {
        _levels = content.Table<ExperienceTargetCollection>();
        _secondsPerEnergy = content.Setting(EnergyKeys.AddSeconds);
        foreach (var (score, amount) in content.NewPlayer["Inventory"]?["sc"]?.AsObject() ?? new JsonObject())
            _goods[(ExchangeType.Score, int.Parse(score, CultureInfo.InvariantCulture))] = (int)amount!;
        // Only the start comes from the goods. Later, waiting and gifts of energy change this
        // property and leave that entry alone.
        Energy = Has(ExchangeType.Score, ScoreType.Energy);
    }

    public double Minutes { get; private set; }
    public double Energy { get; private set; }
    public int Level { get; private set; } = 1;

    /// <summary>When each level was reached, from the second on.</summary>
    public List<double> Levels { get; } = [];

    public int Has(int type, int subType) => _goods.GetValueOrDefault((type, subType));
    public int Lacks(ExchangeData price) => Math.Max(0, price.Value - Has(price.Type, price.SubType));

    public void Spend(double seconds)
    {
        Minutes += seconds / 60;
        // Energy grows to its maximum only; gifts may lie above it.
        Energy = Math.Max(Energy, Math.Min(Has(ExchangeType.Score, ScoreType.MaxEnergy), Energy + (seconds / _secondsPerEnergy)));
    }

    /// <summary>Waits until they have enough.</summary>
    public void PayEnergy(int amount)
    {
        // With 4 energy, an amount of 10 and 120 seconds for each point, they wait 720 seconds,
        // and 12 minutes pass.
        if (Energy < amount) Spend((amount - Energy) * _secondsPerEnergy);
        Energy -= amount;
    }

    /// <summary>
    /// Doesn't look whether there is enough: 5 paid out of 3 leaves -2, which Lacks adds to the
    /// next price.
    /// </summary>
    public void Pay(ExchangeData price) => _goods[(price.Type, price.SubType)] = Has(price.Type, price.SubType) - price.Value;

    public void Take(ExchangeData gift)
    {
        if (gift is { Type: ExchangeType.Score, SubType: ScoreType.Energy })
        {
            Energy += gift.Value;
            return;
        }

        _goods[(gift.Type, gift.SubType)] = Has(gift.Type, gift.SubType) + gift.Value;
        while (Has(ExchangeType.Score, ScoreType.Experience) >= _levels.GetTotal(Level)) Rise();
    }

    private void Rise()
    {
        var gifts = _levels.GetTarget(Level).RewardGroups[0].Rewards;
        Level++;
        Levels.Add(Minutes);
        // Comes after the level is raised, since Take compares the experience again after such a
        // gift. With the old level it would call Rise for the same gifts without end.
        gifts.SelectMany(ExperienceManager.GetPartsOf).ToList().ForEach(Take);
    }
}
