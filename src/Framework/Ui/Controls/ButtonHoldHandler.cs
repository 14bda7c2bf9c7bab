namespace BrindleCove.Framework.Ui.Controls;

/// <summary>Repeats its call while the finger stays down on it. Whoever slides off takes the press back.</summary>
public sealed class ButtonHoldHandler : Component, IPointerDown, IPointerHeld, IPointerUp
{
    private Action? _pressCallback;
    private bool _isPressed;
    private bool _hasRepeated;
    private float _timer;

    /// <summary>Seconds between two calls.</summary>
    public float TimePeriod = 0.1f;

    /// <summary>Calls once more at the end, so that a short tap counts too.</summary>
    public bool CallbackOnRelease = true;

    /// <summary>Whoever has held it has had their calls: only a tap gets one at the end.</summary>
    public bool OnlyTapsCallOnRelease;

    public void SetCallback(Action callback) => _pressCallback = callback;

    /// <summary>Forgets the press without a call.</summary>
    public void ResetButton() => (_isPressed, _timer) = (false, 0);

    public void OnPointerDown(PointerEvent e) => (_isPressed, _hasRepeated, _timer) = (true, false, 0);

    public void OnPointerHeld(PointerEvent e)
    {
        if (e.Hit?.Transform.IsWithin(Transform) != true) ResetButton();
    }

    public void OnPointerUp(PointerEvent e)
    {
        if (!_isPressed) return;
        _isPressed = false;
        if (CallbackOnRelease && !(OnlyTapsCallOnRelease && _hasRepeated) && !e.IsCanceled) _pressCallback?.Invoke();
    }

    protected override void OnLateUpdate()
    {
        if (!_isPressed) return;
        _timer += Time.Delta;
        if (_timer <= TimePeriod) return;
        (_hasRepeated, _timer) = (true, 0);
        _pressCallback?.Invoke();
    }

    protected override void OnDisable() => ResetButton();
}
