using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.UI.Controls;

public class Slider : Selectable
{
    private float _value;

    public float Min { get; set; }
    public float Max { get; set; } = 1;

    public float Value
    {
        get => _value;
        set
        {
            if (_value == value) return;
            SetQuietly(value);
            Changed.Invoke(_value);
        }
    }

    public CallList<float> Changed { get; } = new();

    /// <summary>Changes the value without telling anybody.</summary>
    public void SetQuietly(float value) => _value = Math.Clamp(value, Min, Max);
}
