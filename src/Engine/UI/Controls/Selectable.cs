using BrindleCove.Engine.Input;
using BrindleCove.Engine.Objects;
using BrindleCove.Engine.Waiting;

namespace BrindleCove.Engine.UI.Controls;

/// <summary>A control that can be pressed and selected.</summary>
[NeedsRect]
public class Selectable : Component, IPointerDown, IPointerUp
{
    private bool _interactable = true;

    public bool Interactable
    {
        get => _interactable;
        set
        {
            if (_interactable == value) return;
            _interactable = value;
            StateChanged?.Invoke();
        }
    }

    /// <summary>Its own flag and that of all groups above it.</summary>
    public bool CanInteract => Interactable && Enabled && CanvasGroup.AllAllow(Transform, static group => group.Interactable);

    /// <summary>A finger holds it down.</summary>
    public bool IsPressed { get; private set; }

    /// <summary>When it came or was switched on, by <see cref="Time.UnscaledNow"/>.</summary>
    internal double CameAt { get; private set; } = double.NegativeInfinity;

    public RectTransform RectTransform => (RectTransform)Transform;

    /// <summary>For whatever shows the control: it is pressed, let go, locked or unlocked. Groups that lock it say nothing.</summary>
    public event Action? StateChanged;

    /// <summary>It only takes the place of one that the player knows: see <see cref="CanvasGroup.SecondsToNotice"/>.</summary>
    public void MarkNoticed() => CameAt = double.NegativeInfinity;

    /// <summary>It was there, but comes into sight only now.</summary>
    public void MarkUnnoticed() => CameAt = Time.UnscaledNow;

    public virtual void OnPointerDown(PointerEvent e)
    {
        if (CanInteract) SetPressed(true);
    }

    public virtual void OnPointerUp(PointerEvent e) => SetPressed(false);

    internal override void OnSwitched()
    {
        if (IsRunning) CameAt = Time.UnscaledNow;
        else SetPressed(false);
    }

    private void SetPressed(bool isPressed)
    {
        if (IsPressed == isPressed) return;
        IsPressed = isPressed;
        StateChanged?.Invoke();
    }
}
