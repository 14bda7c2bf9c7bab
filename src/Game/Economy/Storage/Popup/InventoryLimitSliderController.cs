using System.Globalization;

namespace BrindleCove.Game.Economy.Storage.Popup;

/// <summary>How full the storage is, as a bar and as numbers. It follows the storage by itself.</summary>
public sealed class InventoryLimitSliderController : Component
{
    private const float YellowFrom = 0.75f;
    private const float RedFrom = 0.9f;
    private const float LatestPlaySeconds = 3;

    private static readonly Color Plain = Color.White;
    private static readonly Color Alarm = Color.FromHex("#ff7a66");

    private Action<InventoryFilledCapacityUpdatedSignal>? _onFilledCapacityUpdated;
    private Action<InventoryCapacityUpdatedSignal>? _onCapacityUpdated;
    private bool _autoPlay;
    private bool _animate;
    private int _prevFilledCapacity; // what the number says now
    private int _filledCapacity;
    private int _capacity;
    private Tweener? _latestPlay;

    public BarParts CapacitySlider { get; set; } = null!; // all of these are set by the template
    public Image SliderFiller { get; set; } = null!;
    public Label FilledCapacityText { get; set; } = null!;
    public Label CapacityText { get; set; } = null!;
    public float TweenDuration { get; set; } = 0.6f;

    /// <summary>The running change, if any.</summary>
    public Tweener? FillTween { get; private set; }

    /// <param name="filled">What is in it.</param>
    /// <param name="capacity">What it holds.</param>
    /// <param name="autoPlay">False: gains wait until <see cref="PlayTweens"/>, or until the last is three seconds old.</param>
    /// <param name="animate">Whether changes are counted.</param>
    /// <param name="onFilledCapacityUpdated">Told before the bar moves.</param>
    /// <param name="onCapacityUpdated">Told before the bar moves.</param>
    public void Init(
        int filled, int capacity, bool autoPlay, bool animate,
        Action<InventoryFilledCapacityUpdatedSignal>? onFilledCapacityUpdated = null,
        Action<InventoryCapacityUpdatedSignal>? onCapacityUpdated = null)
    {
        (_autoPlay, _animate) = (autoPlay, animate);
        (_onFilledCapacityUpdated, _onCapacityUpdated) = (onFilledCapacityUpdated, onCapacityUpdated);
        Refresh(filled, capacity);
    }

    /// <summary>Shows it without a change that can be seen.</summary>
    public void Refresh(int filled, int capacity)
    {
        StopTweens();
        (_filledCapacity, _capacity) = (filled, capacity);
        Show(filled);
    }

    /// <summary>Counts from what is shown to what is so.</summary>
    public void PlayTweens()
    {
        StopTweens();
        FillTween = Tween.Value((float)_prevFilledCapacity, _filledCapacity, TweenDuration, Show).On(this)
            .OnComplete(() => FillTween = null);
    }

    /// <summary>Ends a change that is being counted, and shows what is so.</summary>
    public void CompleteTweens() => Refresh(_filledCapacity, _capacity);

    protected override void OnCreate()
    {
        Listen<InventoryCapacityUpdatedSignal>(OnCapacityUpdated);
        Listen<InventoryFilledCapacityUpdatedSignal>(OnFilledCapacityUpdated);
    }

    private void OnCapacityUpdated(InventoryCapacityUpdatedSignal signal)
    {
        _capacity = signal.NewCapacity;
        _onCapacityUpdated?.Invoke(signal);
        if (_animate) PlayTweens();
        else Show(_filledCapacity);
    }

    private void OnFilledCapacityUpdated(InventoryFilledCapacityUpdatedSignal signal)
    {
        _onFilledCapacityUpdated?.Invoke(signal);
        _filledCapacity = signal.NewFilledCapacity;
        var hasGrown = signal.NewFilledCapacity > signal.OldFilledCapacity;
        if (!_animate) CompleteTweens();
        else if (!hasGrown || _autoPlay) PlayTweens();
        else PlayAtTheLatest();
    }

    // Goods that nobody sees arriving are counted all the same.
    private void PlayAtTheLatest()
    {
        _latestPlay?.Kill();
        _latestPlay = Tween.Delay(LatestPlaySeconds, PlayTweens).On(this);
    }

    private void StopTweens()
    {
        FillTween?.Kill();
        _latestPlay?.Kill();
        (FillTween, _latestPlay) = (null, null);
    }

    private void Show(float filled)
    {
        _prevFilledCapacity = (int)MathF.Round(filled);
        FilledCapacityText.Text = _prevFilledCapacity.ToString(CultureInfo.InvariantCulture);
        CapacityText.Text = string.Create(CultureInfo.InvariantCulture, $"/{_capacity}");
        var share = GetNewSliderValue(filled);
        CapacitySlider.Show(share);
        SliderFiller.Sprite = Pictures.Ui(share < YellowFrom ? "slider-fill" : "bar-fill");
        SliderFiller.Color = share < RedFrom ? Plain : Alarm;
    }

    private float GetNewSliderValue(float filled) => _capacity == 0 ? 1 : Math.Clamp(filled / _capacity, 0, 1);
}
