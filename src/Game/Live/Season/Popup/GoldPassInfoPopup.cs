using System.Globalization;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Game.Live.Season.Popup;

/// <summary>How a season works, in five lines.</summary>
public sealed class GoldPassInfoPopup : BrcBasePopup
{
    /// <summary>Between the lines.</summary>
    internal const float Spacing = 20;
    private const int LinesForAll = 3;

    [Inject] private readonly GoldPassSpendGainListener _points = null!;
    [Inject] private readonly GoldPassManager _goldPassManager = null!;

    public Button CloseButton { get; set; } = null!; // both are set by the template
    public List<LocalizedLabelUI> Lines { get; } = [];

    public override void OnOutsideClick() => OnEscapePressed();

    protected override void OnStart()
    {
        CloseButton.Clicked.Add(() => PopupManager.Hide(this));
        Lines[0].SetLocalizationTextKey("season.howto.1", "energy", _points.EnergyForPoint.ToString(CultureInfo.InvariantCulture));
        if (!_goldPassManager.ShowsPass) HideLinesOfPass();
        if (_goldPassManager.IsEndingSoon) Lines[^1].SetLocalizationTextKey("season.howto.4.late");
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
