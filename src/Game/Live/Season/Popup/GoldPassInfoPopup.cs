using System.Globalization;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Game.Live.Season.Popup;

/// <summary>How a season works, in a few lines.</summary>
public sealed class GoldPassInfoPopup : BrcBasePopup
{
    /// <summary>Between the lines.</summary>
    internal const float Spacing = 20;

    [Inject] private readonly GoldPassSpendGainListener _points = null!;
    [Inject] private readonly GoldPassManager _goldPassManager = null!;
    [Inject] private readonly GoldPassOfferManager _offerManager = null!;

    public Button CloseButton { get; set; } = null!; // all are set by the template

    /// <summary>How much energy brings a point.</summary>
    public LocalizedLabelUI PointsLine { get; set; } = null!;

    /// <summary>What the pass costs, if that is gems.</summary>
    public LocalizedLabelUI PriceLine { get; set; } = null!;

    /// <summary>Hidden from whoever neither has the pass nor wants offers, and if nobody sells it.</summary>
    public IReadOnlyList<LocalizedLabelUI> LinesOfPass { get; set; } = [];

    public override void OnOutsideClick() => OnEscapePressed();

    protected override void OnStart()
    {
        CloseButton.Clicked.Add(OnCloseButtonClick);
        PointsLine.SetLocalizationTextKey("season.howto.1", "energy", _points.EnergyForPoint.ToString(CultureInfo.InvariantCulture));
        if (!_goldPassManager.ShowsPass || (_offerManager.GetPassOnSale() ?? _offerManager.GetBasePackage()) is not { } pass)
            Hide(LinesOfPass);
        else if (_offerManager.FindPriceInGems(pass) is { } gems) TellPrice(gems);
        else Hide([PriceLine]);
    }

    private void OnCloseButtonClick() => PopupManager.Hide(this);

    private void TellPrice(int gems) =>
        PriceLine.SetLocalizationTextKey(_offerManager.GetBargain()?.PaysBack(gems) == false ? "season.howto.4.late" : "season.howto.4",
            "price", gems.ToString(CultureInfo.InvariantCulture));

    private void Hide(IReadOnlyList<LocalizedLabelUI> texts)
    {
        var window = this.Rect();
        foreach (var line in texts.Select(text => text.Transform.Parent!.Rect()))
        {
            window.SetSize(window.Rect.Size - new Vector2(0, line.Rect.Height + Spacing));
            line.Object.SetActive(false);
        }
    }
}
