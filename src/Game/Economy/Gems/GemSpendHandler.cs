using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Inventory;

namespace BrindleCove.Game.Economy.Gems;

/// <summary>Asks before gems are spent. Spending them is up to whoever asked, and so is what happens when there are too few.</summary>
public sealed class GemSpendHandler
{
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    public bool IsBalanceSufficient(int price) => _inventoryManager.GetValue(ExchangeType.Score, ScoreType.Gem) >= price;

    /// <param name="price">Gems.</param>
    /// <param name="reason">Chooses the question.</param>
    /// <param name="onConfirmationTriggered">
    /// Gets the open question; none if it isn't asked, because it isn't wanted or there are too few gems.
    /// </param>
    /// <param name="onGemSpendConfirmed">The player agrees, or wasn't asked.</param>
    /// <param name="onCancelCallback">The player declines.</param>
    /// <param name="isSourceActive">The button that asks is still there.</param>
    /// <param name="showConfirmation">The player wants to be asked.</param>
    /// <param name="goods">Shown in the question.</param>
    public void SpendGem(
        int price, GemSpendReasonType reason, Action<BasePopup?>? onConfirmationTriggered, Action? onGemSpendConfirmed,
        Action? onCancelCallback,
        Func<bool> isSourceActive, bool showConfirmation, IReadOnlyList<ExchangeData>? goods = null)
    {
        if (!showConfirmation || !IsBalanceSufficient(price))
        {
            onConfirmationTriggered?.Invoke(null);
            onGemSpendConfirmed?.Invoke();
            return;
        }

        // The counter has led them from there to the bank, and now they want something else.
        if (_popupManager.GetActivePopup<GemSpendConfirmationPopup>() is { IsClosing: false } former) former.OnCrossPressed();
        var question = _popupManager.Show(new GemSpendConfirmationPopupData
        {
            Price = price,
            Reason = reason,
            Goods = goods ?? [],
            OnGemSpendConfirmed = onGemSpendConfirmed,
            OnCancelCallback = onCancelCallback,
            IsSourceActive = isSourceActive,
        });
        onConfirmationTriggered?.Invoke(question);
    }
}
