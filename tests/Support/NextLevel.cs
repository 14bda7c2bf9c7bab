using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Levels;

namespace BrindleCove.Support;

/// <summary>Brings a player there without the deeds that it takes.</summary>
public static class NextLevel
{
    /// <summary>As much experience as is missing, all at once. The next click may come before anything has been seen of it.</summary>
    public static void GainLevel(this TestGame game)
    {
        var missing = game.Get<ExperienceManager>().GetExperienceTargetForLevel(game.Get<LevelManager>().GetLevel())
            - game.Count(ExchangeType.Score, ScoreType.Experience);
        game.Get<ExchangeManagerWrapper>().ProcessAtomic(new ExchangeData(ExchangeType.Score, ScoreType.Experience, missing), 0);
    }
}
