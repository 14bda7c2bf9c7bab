using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Economy.Rewards;

/// <summary>A milestone of a reward track.</summary>
public class RewardTrackTarget
{
    public int Id;

    /// <summary>The progress it takes.</summary>
    public int Target;
    public List<ExchangeData> Rewards = [];
}
