using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.UI.Controls;

public class Toggle : Selectable
{
    private bool _isOn;

    public bool IsOn
    {
        get => _isOn;
        set
        {
            if (_isOn == value) return;
            _isOn = value;
            Changed.Invoke(value);
        }
    }

    /// <summary>Of the toggles of a group, one is on.</summary>
    public ToggleGroup? Group { get; set; }

    public CallList<bool> Changed { get; } = new();

    /// <summary>Changes the value without telling anybody.</summary>
    public void SetQuietly(bool on) => _isOn = on;
}
