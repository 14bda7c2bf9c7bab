using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Levels.Popup;

namespace BrindleCove.Game.Economy.Levels;

/// <summary>One level reached. The popup shows its rewards and keeps the promises.</summary>
public sealed class LevelUpPopupData(int previousLevel, int newLevel, IReadOnlyList<ExchangeData> rewards)
    : PopupData(nameof(LevelUpPopup), PopupQueueOrders.LevelUpPopup)
{
    public int PreviousLevel { get; } = previousLevel;
    public int NewLevel { get; } = newLevel;
    public IReadOnlyList<ExchangeData> Rewards { get; } = rewards;

    /// <summary>One for each part of the rewards that isn't 0, in their order.</summary>
    public IReadOnlyList<PromisedReward> Promises { get; init; } = [];
}
