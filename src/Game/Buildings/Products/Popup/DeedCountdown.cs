using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Texts.Durations;
using BrindleCove.Game.Economy.Gems;

namespace BrindleCove.Game.Buildings.Products.Popup;

/// <summary>What a <see cref="DeedCountdown"/> asks while it is seen.</summary>
/// <param name="Whole">Seconds from the beginning to the end.</param>
/// <param name="Remaining">Seconds that are left.</param>
/// <param name="Price">Gems for having it now, before any discount.</param>
public record Growth(Func<float> Whole, Func<float> Remaining, Func<int> Price);

/// <summary>How far something is, and what it costs to have it now.</summary>
public sealed class DeedCountdown : Component
{
    private const double SecondsBetweenUpdates = 0.1;

    [Inject] private readonly LocalizationManager _localizationManager = null!;

    private Growth? _growth;
    private double _next;
    private int _shownSeconds;

    public BarParts Bar { get; set; } = null!; // both are set by the template
    public GemButton Button { get; set; } = null!;

    /// <param name="growth">What is counted.</param>
    /// <param name="onAgreed">The player agrees to pay so many gems: what they saw, with any discount.</param>
    public void Show(Growth growth, Action<int> onAgreed)
    {
        (_growth, _shownSeconds) = (growth, -1);
        Button.Init(growth.Price(), () => onAgreed(Button.Price), GemSpendReasonType.TimeSkip);
        Refresh(growth);
    }

    protected override void OnUpdate()
    {
        if (Time.Now >= _next && _growth is { } growth) Refresh(growth);
    }

    private void Refresh(Growth growth)
    {
        _next = Time.Now + SecondsBetweenUpdates;
        var (whole, left) = (growth.Whole(), growth.Remaining());
        Bar.Show(whole > 0 ? (whole - left) / whole : 1);
        if (left > 0 && Button.Interactable) Button.Refresh(growth.Price()); // what is done has none, and its window may still be leaving
        var seconds = (int)MathF.Ceiling(left);
        if (seconds == _shownSeconds) return;
        _shownSeconds = seconds;
        Bar.Label.Text = DurationText.Wait.Write(TimeSpan.FromSeconds(seconds), _localizationManager);
    }
}
