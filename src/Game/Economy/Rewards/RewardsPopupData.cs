using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Exchange;

namespace BrindleCove.Game.Economy.Rewards;

/// <summary>A popup that shows rewards and brings them.</summary>
public abstract class RewardsPopupData(string name, int queuePriority) : PopupData(name, queuePriority)
{
    /// <summary>Just these are kept when the player takes them. For what they have already: <see cref="PromisedReward.Kept"/>.</summary>
    public required IReadOnlyList<PromisedReward> Promises { get; init; }

    /// <summary>Why each of them is given.</summary>
    public IReadOnlyList<int> ExchangeLogConstants => [.. Promises.Select(promise => promise.LogConstant)];
    public IReadOnlyList<int> ExchangeReasonItemIds => [.. Promises.Select(promise => promise.ItemId)];

    /// <summary>The key of the title.</summary>
    public required string TranslationKey { get; init; }

    /// <summary>The action that the log notes when it opens.</summary>
    public int? OpenLogConstant { get; init; }
}
