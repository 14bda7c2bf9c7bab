using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Levels;

namespace BrindleCove.Game.Tests.Economy;

/// <summary>Levels end at 10, 30, 60, 90, 120 ... experience, and pay 100, 200, 300, 300 ... coins.</summary>
public sealed class LevelTests
{
    [Theory]
    [InlineData(9, 1, 0)]
    [InlineData(10, 2, 100)]
    [InlineData(65, 4, 600)]
    [InlineData(121, 6, 1_200)]
    public void Levels_are_crossed_in_one_leap_and_each_pays(int experience, int level, int coins)
    {
        using var game = new EconomyGame().Start();
        game.Set(ExchangeType.Score, ScoreType.Coin, 0);
        var reached = new List<int>();
        game.Signals.Subscribe<LevelChangedSignal>(signal => reached.Add(signal.CurrentLevel));

        game.Exchanges.ProcessAtomic(new ExchangeData(ExchangeType.Score, ScoreType.Experience, experience), 1, 0);

        Assert.Equal(Enumerable.Range(2, level - 1), reached);
        for (var i = 2; i <= level; i++)
            foreach (var reward in game.Get<ExperienceManager>().GetRewardsForLevel(i - 1)) game.Exchanges.Submit(reward, 200700, i);
        Assert.Equal(coins, game.Coins);
    }

    [Fact]
    public void Rewards_of_a_level_that_nobody_claimed_are_paid_at_the_next_start()
    {
        using var game = new EconomyGame().Start();
        game.Set(ExchangeType.Score, ScoreType.Coin, 0);
        game.Set(ExchangeType.Score, ScoreType.Experience, 12);
        game.Save();
        game.Kill().Start();
        game.Game.Seconds(2);
        Assert.Equal((2, 100), (game.Get<LevelManager>().GetLevel(), game.Coins));
        Assert.Equal(0.1f, game.Get<ExperienceManager>().LevelProgressRatio, 3);
    }
}
