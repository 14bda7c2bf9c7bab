namespace BrindleCove.Game.Economy.Storage.Popup;

/// <summary>Counts on while its button is held: faster every 0.6 seconds, and in larger steps every two.</summary>
public sealed class InventorySellItemHoldHandler : Component, IPointerDown, IPointerUp
{
    private const float FirstThreshold = 0.2f;
    private const float FasterAfter = 0.6f;
    private const float LargerAfter = 2;
    private const int LargestStep = 1 << 20;

    private bool _isPressed;
    private float _totalTime;
    private float _deltaTime;
    private float _thresholdTime;
    private float _threshold;
    private int _multiplier;

    /// <summary>Takes the number of steps.</summary>
    public Action<int> Step { get; set; } = null!; // set by the template

    public void OnPointerDown(PointerEvent e)
    {
        Reset();
        _isPressed = true;
    }

    public void OnPointerUp(PointerEvent e) => Reset();

    protected override void OnDisable() => Reset();

    protected override void OnLateUpdate()
    {
        if (!_isPressed) return;
        _totalTime += Time.Delta;
        _deltaTime += Time.Delta;
        _thresholdTime += Time.Delta;
        if (_deltaTime > _threshold)
        {
            Step(_multiplier);
            _deltaTime = 0;
        }

        if (_thresholdTime > FasterAfter) (_thresholdTime, _threshold) = (0, _threshold / 2);
        if (_totalTime > LargerAfter) (_totalTime, _multiplier) = (0, Math.Min(LargestStep, _multiplier * 2));
    }

    private void Reset() =>
        (_isPressed, _totalTime, _deltaTime, _thresholdTime, _threshold, _multiplier) = (false, 0, 0, 0, FirstThreshold, 1);
}
