using BrindleCove.Game.Economy.Exchange;

namespace BrindleCove.Game.Economy.Rewards.Track;

/// <summary>The gifts of a track that the player has earned, until its bar hands them over.</summary>
public sealed class ReachedGifts
{
    private readonly Dictionary<RewardTrackTarget, IReadOnlyList<PromisedReward>> _promises = [];

    public void Add(RewardTrackTarget milestone, IReadOnlyList<PromisedReward> promises) => _promises[milestone] = promises;

    /// <summary>What nobody has promised here was given elsewhere, and is only shown.</summary>
    public IReadOnlyList<PromisedReward> Take(RewardTrackTarget milestone) =>
        _promises.Remove(milestone, out var promises) ? promises : PromisedReward.Kept(milestone.Rewards);

    public IReadOnlyList<PromisedReward> TakeAll()
    {
        var promises = _promises.Values.SelectMany(gift => gift).ToList();
        _promises.Clear();
        return promises;
    }
}
