using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Shop.Bank.Popup;

namespace BrindleCove.Game.Shop.Bank;

/// <summary>Opens the bank over whatever the player does, so that they are back there when they close it.</summary>
public sealed class BankPopupOpener : IBankPopupOpener
{
    [Inject] private readonly PopupManager _popupManager = null!;

    public void Open(BankPopupShowSource source, int preSelectTab)
    {
        if (_popupManager.GetActivePopup<BankPopup>() is { } bank) bank.SetTab(preSelectTab);
        else _popupManager.Show(new BankPopupData(source, preSelectTab));
    }
}
