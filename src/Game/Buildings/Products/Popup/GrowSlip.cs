using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Texts.Durations;
using BrindleCove.Game.Economy.Gems;

namespace BrindleCove.Game.Buildings.Products.Popup;

/// <summary>What a <see cref="GrowSlip"/> asks while it is seen.</summary>
/// <param name="Whole">Seconds from the beginning to the end.</param>
/// <param name="Remaining">Seconds that are left.</param>
/// <param name="Price">Gems for having it now.</param>
/// <param name="Finish">The player agrees to pay so many.</param>
public sealed record Growth(Func<int> Whole, Func<float> Remaining, Func<int> Price, Action<int> Finish);

/// <summary>Something that takes time: how far it is, and what it costs to have it now.</summary>
public sealed class GrowSlip : Component
{
    /// <summary>With the button, and as far as the bar.</summary>
    internal const float Width = 630;
    private const float WidthOfBar = 420;

    /// <summary>Where nothing stands beside it.</summary>
    internal const float WidthOfName = 220;
    private const float GapBesideName = 10;
    private const double SecondsBetweenUpdates = 0.1;

    [Inject] private readonly LocalizationManager _localizationManager = null!;

    private Growth? _growth;
    private double _next;
    private int _shownSeconds = -1;

    public Image Icon { get; set; } = null!; // all are set by the template
    public Label NameText { get; set; } = null!;
    public Label LeftText { get; set; } = null!;
    public BarParts Bar { get; set; } = null!;
    public GemButton GemButton { get; set; } = null!;

    public void Show(Growth growth)
    {
        (_growth, _next, _shownSeconds) = (growth, 0, -1);
        GemButton.Init(growth.Price(), () => growth.Finish(GemButton.Price), GemSpendReasonType.TimeSkip);
        FitWidth();
        Refresh();
    }

    /// <summary>How many are still to come, where they end one day. The name makes room for that.</summary>
    public void TellLeft(string text)
    {
        LeftText.Text = text;
        NameText.Sized(WidthOfName - (text == "" ? 0 : LeftText.PreferredSize.X + GapBesideName), NameText.Rect().Rect.Height);
    }

    /// <summary>Where there is nothing to buy, the slip ends behind the time.</summary>
    public void OfferToFinish(bool isOffered)
    {
        GemButton.Show(isOffered);
        FitWidth();
    }

    protected override void OnUpdate()
    {
        if (_growth != null && Time.Now >= _next) Refresh();
    }

    private void FitWidth()
    {
        var rect = this.Rect();
        rect.SetSize(rect.Rect.Size with { X = GemButton.Object.ActiveSelf ? Width : WidthOfBar });
    }

    private void Refresh()
    {
        _next = Time.Now + SecondsBetweenUpdates;
        var (whole, left) = (_growth!.Whole(), _growth.Remaining());
        Bar.Show(whole > 0 ? (whole - left) / whole : 1);
        if (GemButton.Interactable) GemButton.Refresh(_growth.Price());
        var seconds = (int)MathF.Ceiling(left);
        if (seconds == _shownSeconds) return;
        _shownSeconds = seconds;
        Bar.Label.Text = DurationText.Wait.Write(TimeSpan.FromSeconds(seconds), _localizationManager);
    }
}
