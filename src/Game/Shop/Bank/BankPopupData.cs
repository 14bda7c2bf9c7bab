/*
 * Carries to the bank popup from where it was opened and which tab is wanted; the signal passes on
 * the source alone.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Shop.Bank.Popup;

namespace BrindleCove.Game.Shop.Bank;

/// <param name="preSelectTab">A <see cref="Framework.Data.ScoreType"/>; 0 for no preference.</param>
public sealed class BankPopupData(BankPopupShowSource source, int preSelectTab) : PopupData(nameof(BankPopup))
{
    public BankPopupShowSource Source => source;
    public int PreSelectTab => preSelectTab;
}

public sealed record BankPopupOpenedSignal(BankPopupShowSource Source);
