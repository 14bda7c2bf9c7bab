using System.Globalization;

namespace BrindleCove.Game.Company.Clans.Popup.Shared;

/// <summary>How far a common thing is: a bar that says "20/60".</summary>
public sealed class TaskItemSlider : Component
{
    private int _maxValue = 1;

    public GoalBar Bar { get; set; } = null!; // set by the builder

    /// <summary>At once.</summary>
    public void Init(int value, int maximum)
    {
        _maxValue = Math.Max(1, maximum);
        Write(value);
        Bar.Set(ShareOf(value));
    }

    public void MoveTo(int value, float seconds)
    {
        Write(value);
        Bar.MoveTo(ShareOf(value), seconds);
    }

    private float ShareOf(int value) => (float)value / _maxValue;
    private void Write(int value) =>
        Bar.Text.Text = string.Create(CultureInfo.InvariantCulture, $"{value}/{_maxValue}");
}
