using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Rewards.Popup;

namespace BrindleCove.Game.Economy.Rewards;

/// <summary>A chest that flies in and opens. Without rewards it only brings news.</summary>
public sealed class AnimatedRewardPopupData() : RewardsPopupData(nameof(AnimatedRewardPopup), PopupQueueOrders.Default)
{
    /// <summary>Where on the screen the chest starts, and how large it is there.</summary>
    public Vector2 ChestAnimStartPos { get; init; }
    public Vector2 ChestWidthHeight { get; init; }
    public Sprite? ChestSprite { get; init; }

    /// <summary>Sets these three: it looks like this picture, and starts in its place.</summary>
    public Image Chest
    {
        init => (ChestSprite, ChestAnimStartPos, ChestWidthHeight) =
            (value.Sprite, new(value.Transform.Position.X, value.Transform.Position.Y), value.RectTransform.Rect.Size);
    }

    public string? ChestText { get; init; }

    /// <summary>None: the window only brings news.</summary>
    public IReadOnlyList<ExchangeData>? RewardsRaw => Promises.Count == 0 ? null : Promises.Rewards();
    public Action? OnRewardsClaimed { get; init; }

    /// <summary>The news: how much room there is now.</summary>
    public int? NewCapacity { get; init; }

    /// <summary>The rewards only fly: the player has them already.</summary>
    public bool SkipSubmit => !Promises.Any(promise => promise.IsOwed);

    /// <summary>Each kind of reward once, as it is shown, where it stood first.</summary>
    public IReadOnlyList<CombinedExchangeData> GetCombinedRewards() =>
        [.. Promises.GroupBy(promise => promise.ExchangeData.GetTuple())
            .Select(group => new CombinedExchangeData(group.Key, group.Sum(promise => promise.ExchangeData.Value), [.. group]))];
}

/// <summary>Rewards of one kind: shown as one, given one by one.</summary>
public sealed record CombinedExchangeData(ExchangeTypeTuple TypeTuple, int TotalValue, IReadOnlyList<PromisedReward> SubmitDataList);
