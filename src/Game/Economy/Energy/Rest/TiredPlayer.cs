using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Economy.Energy.Rest;

/// <summary>Whoever hasn't the energy for something is told here what they have instead. Nobody is sent to the shop for it.</summary>
public sealed class TiredPlayer
{
    [Inject] private readonly PopupManager _popupManager = null!;

    /// <param name="source">What they wanted to do, for the log of the shop.</param>
    public void Advise(BankPopupShowSource source)
    {
        if (!_popupManager.IsOpen<RestPopup>()) _popupManager.Show(new RestPopupData(source));
    }
}
