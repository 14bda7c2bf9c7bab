using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Economy.Levels;

/// <summary>One level reached. Its rewards are committed, with the new level as their item, until the popup submits them.</summary>
public sealed class LevelUpPopupData(int previousLevel, int newLevel, IReadOnlyList<ExchangeData> rewards)
    : PopupData("LevelUpPopup", PopupQueueOrders.LevelUpPopup)
{
    public int PreviousLevel { get; } = previousLevel;
    public int NewLevel { get; } = newLevel;
    public IReadOnlyList<ExchangeData> Rewards { get; } = rewards;
}
