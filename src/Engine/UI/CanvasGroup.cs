using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.UI;

/// <summary>
/// Fades, locks or opens up everything below it. Only a canvas that has left its place there doesn't fade with it
/// (<see cref="Canvas.OverridesOrder"/>).
/// </summary>
[NeedsRect]
public class CanvasGroup : Component
{
    private float _alpha = 1;

    /// <summary>At 0 nothing is drawn, but touches are still taken.</summary>
    public float Alpha
    {
        get => _alpha;
        set
        {
            if (_alpha == value) return;
            _alpha = value;
            Redraw();
        }
    }

    public bool Interactable { get; set; } = true;

    /// <summary>Off: touches go through to what lies behind.</summary>
    public bool BlocksTouches { get; set; } = true;

    /// <summary>
    /// A control below it that has come more recently lets clicks of the mouse through: they were meant for what lay there before. 0:
    /// none does.
    /// </summary>
    public float SecondsToNotice { get; set; }

    /// <summary>Whether a place and all groups above it allow something.</summary>
    internal static bool AllAllow(Transform? place, Predicate<CanvasGroup> allows)
    {
        for (; place != null; place = place.Parent)
        {
            if (place.Object.Get<CanvasGroup>() is { Enabled: true } group && !allows(group)) return false;
        }

        return true;
    }

    internal override void OnSwitched() => Redraw();

    private void Redraw() => ((RectTransform)Transform).NoteContent();
}
