using System.Globalization;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Shop.Payments;

namespace BrindleCove.Game.Live.Season.Popup;

/// <summary>How a season works, in five lines.</summary>
public sealed class GoldPassInfoPopup : BrcBasePopup
{
    /// <summary>Between the lines.</summary>
    internal const float Spacing = 20;
    private const int LinesForAll = 3;

    [Inject] private readonly GoldPassSpendGainListener _points = null!;
    [Inject] private readonly GoldPassManager _goldPassManager = null!;
    [Inject] private readonly GoldPassOfferManager _offerManager = null!;
    [Inject] private readonly IPaymentHandler _paymentHandler = null!;

    public Button CloseButton { get; set; } = null!; // both are set by the template
    public List<LocalizedLabelUI> Lines { get; } = [];

    public override void OnOutsideClick() => OnEscapePressed();

    protected override void OnStart()
    {
        CloseButton.Clicked.Add(() => PopupManager.Hide(this));
        Lines[0].SetLocalizationTextKey("season.howto.1", "energy", _points.EnergyForPoint.ToString(CultureInfo.InvariantCulture));
        if (_goldPassManager.ShowsPass) TellPrice();
        else HideLinesOfPass();
    }

    private void TellPrice()
    {
        if ((_offerManager.GetPassOnSale() ?? _offerManager.GetBasePackage()) is not { } pass
            || _paymentHandler.InGamePriceToExchange(pass, isSpend: false) is not { } price)
        {
            HideLinesOfPass();
            return;
        }

        Lines[^1].SetLocalizationTextKey(_goldPassManager.IsEndingSoon ? "season.howto.4.late" : "season.howto.4",
            "price", price.Value.ToString(CultureInfo.InvariantCulture));
    }

    private void HideLinesOfPass()
    {
        var (window, before) = (this.Rect(), Lines[0].Transform.Parent!.Rect());
        foreach (var line in Lines.Skip(LinesForAll))
        {
            line.Transform.Parent!.Object.SetActive(false);
            window.SetSize(window.Rect.Size - new Vector2(0, before.Rect.Height + Spacing));
        }
    }
}
