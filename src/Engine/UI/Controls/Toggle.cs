using BrindleCove.Engine.Input;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.UI.Controls;

/// <summary>On or off, changed by a click.</summary>
public class Toggle : Selectable, IPointerClick, ISubmit
{
    private ToggleGroup? _group;
    private bool _isOn;

    public bool IsOn
    {
        get => _isOn;
        set
        {
            if (_isOn == value || (!value && Group.IsAlive())) return;
            Switch(value);
        }
    }

    /// <summary>Of the toggles of a group, one is on.</summary>
    public ToggleGroup? Group
    {
        get => _group;
        set
        {
            _group?.Toggles.Remove(this);
            _group = value;
            _group?.Toggles.Add(this);
        }
    }

    /// <summary>Shown while it is on, and while it is off.</summary>
    public SceneObject? OnLook { get; set; }
    public SceneObject? OffLook { get; set; }

    public CallList<bool> Changed { get; } = new();

    /// <summary>Changes the value without telling anybody, the others of its group included.</summary>
    public void SetQuietly(bool on)
    {
        _isOn = on;
        OnLook.Alive()?.SetActive(on);
        OffLook.Alive()?.SetActive(!on);
    }

    public virtual void OnPointerClick(PointerEvent e) => Flip();
    public virtual void OnSubmit() => Flip();

    protected override void OnDestroy() => Group = null;

    /// <summary>The others of the group tell that they are off before this one tells that it is on.</summary>
    internal void Switch(bool on)
    {
        SetQuietly(on);
        if (on) Group.Alive()?.SwitchOffOthers(this);
        Changed.Invoke(on);
    }

    private void Flip()
    {
        if (CanInteract) IsOn = !IsOn;
    }
}
