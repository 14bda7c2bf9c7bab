using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Texts.Durations;
using BrindleCove.Game.Economy.Gems;

namespace BrindleCove.Game.Buildings.Production.Popup;

/// <summary>How far something is, and what it costs to have it now.</summary>
public sealed class DeedCountdown : Component
{
    private const double SecondsBetweenUpdates = 0.25;

    [Inject] private readonly LocalizationManager _localizationManager = null!;

    private GemDeed? _deed;
    private double _next;

    public BarParts Bar { get; set; } = null!; // both are set by the template
    public GemButton Button { get; set; } = null!;

    /// <param name="deed">What is counted.</param>
    /// <param name="onAgreed">The player agrees to pay so many gems: what they saw, with any discount.</param>
    public void Show(GemDeed deed, Action<int> onAgreed)
    {
        _deed = deed;
        Button.Init(deed.Price(), () => onAgreed(Button.Price), GemSpendReasonType.TimeSkip);
        Refresh(deed);
    }

    protected override void OnUpdate()
    {
        if (Time.Now >= _next && _deed is { } deed && deed.IsPending()) Refresh(deed);
    }

    private void Refresh(GemDeed deed)
    {
        _next = Time.Now + SecondsBetweenUpdates;
        var (whole, left) = (deed.Whole(), deed.Remaining());
        Bar.Show(whole > 0 ? (whole - left) / whole : 1);
        Bar.Label.Text = DurationText.Wait.Write(TimeSpan.FromSeconds(MathF.Ceiling(left)), _localizationManager);
        Button.Refresh(deed.Price());
    }
}
