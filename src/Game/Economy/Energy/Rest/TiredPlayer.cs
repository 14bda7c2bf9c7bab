using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Economy.Energy.Rest;

/// <summary>Whoever hasn't the energy for something is told here what they have instead. Nobody is sent to the shop for it.</summary>
public sealed class TiredPlayer
{
    /// <summary>By then they may have forgotten. Until then a word is enough, as energy soon grows back.</summary>
    private const double SecondsBetweenWindows = 600;

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    private double _advisedAt = double.NegativeInfinity;

    /// <param name="source">What they wanted to do, for the log of the shop.</param>
    public void Advise(BankPopupShowSource source)
    {
        if (Time.RealNow - _advisedAt >= SecondsBetweenWindows) ShowWays(source);
        else if (!_popupManager.IsOpen<RestPopup>()) _tooltip.AnimateShow("rest.breath");
    }

    /// <summary>For whoever asks. Quick fingers do so twice before the window covers what they click on.</summary>
    /// <inheritdoc cref="Advise"/>
    public void ShowWays(BankPopupShowSource source)
    {
        if (_popupManager.IsOpen<RestPopup>()) return;
        _advisedAt = Time.RealNow;
        _popupManager.Show(new RestPopupData(source));
    }
}
