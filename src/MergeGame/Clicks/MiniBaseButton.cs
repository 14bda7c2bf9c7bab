namespace BrindleCove.MergeGame.Clicks;

/// <summary>A button that the <see cref="ClickManager"/> can switch off, and that may go on acting while it is held.</summary>
public class MiniBaseButton : Button, IPointerHeld
{
    /// <summary>From one call to the next while it is held.</summary>
    public const double HoldSeconds = 0.1;

    private double _nextCall = double.PositiveInfinity;

    /// <summary>It leads away from the board. Nothing switches it off, not even a lesson.</summary>
    public bool LeadsOut { get; set; }

    /// <summary>It has been held long enough to act, and this press is no click any more.</summary>
    public bool HasActed { get; private set; }

    /// <summary>The first text on it or below.</summary>
    public Label? textField => Object.GetBelow<Label>();

    /// <summary>Ten times a second while it is held, from the second tenth on. Then it is no click any more.</summary>
    public Action? OnHoldCallback { get; set; }

    public void setText(string text)
    {
        if (textField is { } label) label.Text = text;
    }

    /// <summary>Writes into the text of the child of that name.</summary>
    public void setText(string text, string textFieldName)
    {
        if (Transform.Find(textFieldName)?.Object.Get<Label>() is { } label) label.Text = text;
    }

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        HasActed = false;
        if (IsPressed) _nextCall = Time.RealNow + HoldSeconds;
    }

    public void OnPointerHeld(PointerEvent e)
    {
        if (e.Hit?.Transform.IsWithin(Transform) != true) Release(); // whoever slides off takes the press back
        if (Time.RealNow < _nextCall) return;
        var isLate = Time.RealNow > _nextCall + HoldSeconds; // the game hung: nothing is made up for
        _nextCall = (isLate ? Time.RealNow : _nextCall) + HoldSeconds;
        if (OnHoldCallback == null) return;
        OnHoldCallback();
        HasActed = true;
    }

    public override void OnPointerUp(PointerEvent e)
    {
        Release();
        base.OnPointerUp(e);
    }

    public override void OnPointerClick(PointerEvent e)
    {
        if (CanInteract) PlayTapSound();
        if (!HasActed) base.OnPointerClick(e);
    }

    /// <summary>Silent, unless the host has a sound for its buttons.</summary>
    public virtual void PlayTapSound() { }

    /// <summary>No longer held, whatever the finger does.</summary>
    public void Release() => _nextCall = double.PositiveInfinity;

    protected override void OnStart()
    {
        if (ClickManager.IsManagerActive()) ClickManager.Instance.RegisterButton(this);
    }

    protected override void OnDestroy()
    {
        if (ClickManager.IsManagerActive()) ClickManager.Instance.UnregisterButton(this);
    }
}
