namespace BrindleCove.Game.Economy.Storage.Popup;

/// <summary>Counts on while its button is held: faster every 0.6 seconds, and in larger steps every two.</summary>
public sealed class InventorySellItemHoldHandler : Component, IPointerDown, IPointerUp
{
    private const float FirstThreshold = 0.2f;
    private const float FasterAfter = 0.6f;
    private const float _multiplierThreshold = 2;
    private const int LargestStep = 1 << 20;

    private bool _isPressed;
    private float _totalTime;
    private float _deltaTime;
    private float _thresholdTime;
    private float _tresholdValue;
    private int _multiplier;
    private bool _hasCounted;
    private long _endOfCount = -1;

    /// <summary>Takes the number of steps.</summary>
    public Action<int> Step { get; set; } = null!; // set by the template

    /// <summary>The button was let go just now, and has counted meanwhile: that is no click on top of it.</summary>
    public bool HasJustCounted => Time.Frame == _endOfCount;

    public void OnPointerDown(PointerEvent e)
    {
        Reset();
        (_isPressed, _hasCounted) = (true, false);
    }

    public void OnPointerUp(PointerEvent e)
    {
        if (_hasCounted) _endOfCount = Time.Frame;
        Reset();
    }

    protected override void OnDisable() => Reset();

    protected override void OnLateUpdate()
    {
        if (!_isPressed) return;
        _totalTime += Time.Delta;
        _deltaTime += Time.Delta;
        _thresholdTime += Time.Delta;
        if (_deltaTime > _tresholdValue)
        {
            Step(_multiplier);
            (_deltaTime, _hasCounted) = (0, true);
        }

        if (_thresholdTime > FasterAfter) (_thresholdTime, _tresholdValue) = (0, _tresholdValue / 2);
        if (_totalTime > _multiplierThreshold) (_totalTime, _multiplier) = (0, Math.Min(LargestStep, _multiplier * 2));
    }

    private void Reset() =>
        (_isPressed, _totalTime, _deltaTime, _thresholdTime, _tresholdValue, _multiplier) = (false, 0, 0, 0, FirstThreshold, 1);
}
