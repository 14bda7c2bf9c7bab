using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Live.Season;

/// <summary>What the pass still brings to somebody who gets it now.</summary>
/// <param name="Season">Which one.</param>
/// <param name="Score">Of the player in it.</param>
/// <param name="Now">Server seconds.</param>
public sealed record PassBargain(GoldPassEventData Season, int Score, long Now)
{
    /// <summary>Those of the steps that lie behind them.</summary>
    public int GiftsAtOnce => GiftsUpTo(Season.CalculateStage(Score)).Count();

    /// <summary>Whoever gets it now has its gems back before the season ends.</summary>
    public bool PaysBack(int gems) => GemsInReach >= gems;

    /// <summary>Until the end, at the pace that leads through a whole season.</summary>
    private int GemsInReach => GiftsUpTo(Season.CalculateStage(Score + PointsToCome)).SelectMany(stage => stage.GoldPassRewards)
        .Where(gift => gift is { Type: ExchangeType.Score, SubType: ScoreType.Gem }).Sum(gift => gift.Value);

    private int PointsToCome =>
        (int)(Season.GetCumulativeTarget(Season.LastStage) * (Season.End - Now) / Math.Max(1, Season.End - Season.Start));

    private IEnumerable<Stage> GiftsUpTo(int last) => Season.Stages.Where(stage => stage.Order <= last && stage.GoldPassRewards.Count > 0);
}
