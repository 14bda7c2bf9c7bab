using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.UI;

/// <summary>Fades, locks or opens up everything below it.</summary>
[NeedsRect]
public class CanvasGroup : Component
{
    private float _alpha = 1;
    private bool _ignoresParents;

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

    public bool IgnoresParents
    {
        get => _ignoresParents;
        set
        {
            _ignoresParents = value;
            Redraw();
        }
    }

    /// <summary>Whether a place and all groups above it allow something. One that ignores its parents has the last word.</summary>
    internal static bool AllAllow(Transform? place, Predicate<CanvasGroup> allows)
    {
        for (; place != null; place = place.Parent)
        {
            if (place.Object.Get<CanvasGroup>() is not { Enabled: true } group) continue;
            if (!allows(group)) return false;
            if (group.IgnoresParents) return true;
        }

        return true;
    }

    internal override void OnSwitched() => Redraw();

    private void Redraw() => ((RectTransform)Transform).NoteContent();
}
