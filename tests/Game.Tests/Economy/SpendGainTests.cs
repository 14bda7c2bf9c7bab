/*
 * Tests the base class for rewards on spending with a small listener of its own, Thermometer,
 * which is bound into an EconomyGame and notes what it would give. Spend refills the energy,
 * clears the notes, pays all exchanges in one go and returns the rewards that this brought. What
 * is left below a full hundred carries over from one call to the next, so the calls in a test
 * build on each other.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.SpendGains;

namespace BrindleCove.Game.Tests.Economy;

/// <summary>Features that reward spending.</summary>
public sealed class SpendGainTests
{
    private const int Reason = 1;

    /// <summary>
    /// The sum runs on: 90 brings nothing, 90 + 250 = 340 brings three times two points and leaves
    /// 40. After the restart 40 + 59 = 99 is still too little, and one more completes the hundred.
    /// </summary>
    [Fact]
    public void Every_full_hundred_of_energy_brings_a_reward_and_the_rest_outlives_the_game()
    {
        using var game = new EconomyGame().Start(builder => builder.Container.BindSelf<Thermometer>().AsComponent().Single().Eager());
        Assert.Empty(Spend(game, Energy(-90)));
        Assert.Equal([6], Spend(game, Energy(-250)));

        game.Close().Start(builder => builder.Container.BindSelf<Thermometer>().AsComponent().Single().Eager());
        Assert.Empty(Spend(game, Energy(-59)));
        Assert.Equal([2], Spend(game, Energy(-1)));
    }

    /// <summary>
    /// Of the first payment only the leading 50 counts. The next two begin with wood and with a
    /// gain of energy, so their 200 count for nothing. The last 50 then completes exactly one
    /// hundred; had anything else counted, a reward would have come earlier or been larger.
    /// </summary>
    [Fact]
    public void Only_what_is_spent_first_counts()
    {
        using var game = new EconomyGame().Start(builder => builder.Container.BindSelf<Thermometer>().AsComponent().Single().Eager());
        game.Set(ExchangeType.ResourceItem, EconomyGame.Wood, 10);
        var wood = new ExchangeData(ExchangeType.ResourceItem, EconomyGame.Wood, -3);
        Assert.Empty(Spend(game, Energy(-50), wood, Energy(-50)));
        Assert.Empty(Spend(game, wood, Energy(-200)));
        Assert.Empty(Spend(game, Energy(5), Energy(-200)));
        Assert.Equal([2], Spend(game, Energy(-50)));
    }

    private static ExchangeData Energy(int value) => new(ExchangeType.Score, ScoreType.Energy, value);

    /// <summary>
    /// Hands out the listener's own list, not a copy. The next call clears it, so a result must be
    /// checked before spending again.
    /// </summary>
    private static List<int> Spend(EconomyGame game, params ExchangeData[] exchanges)
    {
        game.Set(ExchangeType.Score, ScoreType.Energy, 1000);
        var rewards = game.Get<Thermometer>().Rewards;
        rewards.Clear();
        Assert.True(game.Get<ExchangeManagerWrapper>().ProcessAtomic([.. exchanges], Reason));
        return rewards;
    }

    /// <summary>Gives two points for a hundred energy.</summary>
    private sealed class Thermometer : BaseSpendGainListener
    {
        public List<int> Rewards { get; } = [];

        /// <summary>
        /// Starts empty and is replaced as a whole by SetExpectedTypesData.
        /// </summary>
        protected override IReadOnlyDictionary<ExchangeTypeTuple, SpendGainData> ExpectedTypesData { get; set; } =
            new Dictionary<ExchangeTypeTuple, SpendGainData>();

        protected override ExchangeTypeTuple RewardDataType => new(ExchangeType.Score, ScoreType.Coin);
        protected override int LogConstant => Reason;
        protected override string DataPrefix => "Thermometer";

        protected override void SetExpectedTypesData() => ExpectedTypesData =
            new Dictionary<ExchangeTypeTuple, SpendGainData> { [new(ExchangeType.Score, ScoreType.Energy)] = new(100, 2) };

        /// <summary>
        /// Only notes the value, so no coins are added here and the tests see each reward by
        /// itself.
        /// </summary>
        protected override void GiveRewards(ExchangeData reward, IReadOnlyDictionary<string, object?>? spendGainInfos) =>
            Rewards.Add(reward.Value);
    }
}
