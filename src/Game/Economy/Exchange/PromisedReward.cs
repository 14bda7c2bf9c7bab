using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange.Commits;

namespace BrindleCove.Game.Economy.Exchange;

/// <summary>
/// Something for the player, from the deed that earned it to the icon that brings it. Some of it they have at once, the rest is owed
/// to them until somebody keeps the promise; whoever shows it needn't know which. What is still owed at the end of the game is
/// given at the next start.
/// </summary>
public sealed class PromisedReward : SubmitData
{
    private readonly ExchangeManagerWrapper? _exchanges;
    private readonly ExchangeCommit? _commit;

    /// <summary>They have it already.</summary>
    public PromisedReward(ExchangeData reward, int reasonId = 0, int reasonItemId = 0) : base(reward, reasonId, reasonItemId) { }

    /// <summary>It is owed to them.</summary>
    internal PromisedReward(ExchangeManagerWrapper exchanges, ExchangeCommit commit)
        : base(commit.Exchange.Clone(), commit.ReasonId, commit.ReasonItemId) =>
        (_exchanges, _commit) = (exchanges, commit);

    /// <summary>For windows that only show what the player has.</summary>
    public static IReadOnlyList<PromisedReward> Kept(IEnumerable<ExchangeData> rewards) =>
        [.. rewards.Select(reward => new PromisedReward(reward))];

    /// <summary>They haven't got it yet.</summary>
    public bool IsOwed => _commit is { Applied: null };

    /// <summary>Gives it. Once: what they have already stays as it is.</summary>
    public void Keep()
    {
        if (_commit != null) _exchanges!.Submit(_commit);
    }

    /// <summary>As <see cref="Keep"/>, but the caller gives it in a way of their own, and no exchange takes place.</summary>
    /// <param name="give">Not called if the player has it already.</param>
    public void KeepBy(Action give)
    {
        if (_commit != null) _exchanges!.Submit(_commit, give);
    }

    /// <summary>Takes it back, for something better. False: they have it already.</summary>
    public bool Break() => _commit != null && _exchanges!.Revert(_commit);
}

public static class PromisedRewards
{
    /// <summary>What was promised, without the reasons.</summary>
    public static IReadOnlyList<ExchangeData> Rewards(this IEnumerable<PromisedReward> promises) =>
        [.. promises.Select(promise => promise.ExchangeData)];

    /// <summary>What the player should have before they see it. If it was only promised, keep it before the rest.</summary>
    public static IEnumerable<PromisedReward> OfGoods(this IEnumerable<PromisedReward> promises) =>
        promises.Where(promise => ExchangeManagerWrapper.IsGivenAtOnce(promise.ExchangeData));

    public static void KeepAll(this IEnumerable<PromisedReward> promises)
    {
        foreach (var promise in promises) promise.Keep();
    }
}
