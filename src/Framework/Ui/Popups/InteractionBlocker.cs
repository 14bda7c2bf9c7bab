using BrindleCove.Framework.Ui.Arranging;

namespace BrindleCove.Framework.Ui.Popups;

/// <summary>Takes the touches on a popup that comes or goes, or on the place of the last click. Nobody sees it.</summary>
public sealed class InteractionBlocker : Component, IPointerDown
{
    public Image Blocker = null!; // both are set by the template
    public RectTransform Rect = null!;

    private readonly HashSet<RectTransform> _watched = [];
    private RectTransform? _window;

    public Action<PointerEvent>? Pressed { get; set; }
    public bool IsEnabled => Blocker.Enabled;

    /// <summary>Lies over the window from now on. Many a window only gets its height from its texts, when it is open already.</summary>
    public void Cover(RectTransform window)
    {
        _watched.RemoveWhere(known => !known.IsAlive());
        if (_watched.Add(window)) RectSizeWatcher.On(window).AddChangeCallback(Follow);
        _window = window;
        Follow(window);
    }

    public void OnPointerDown(PointerEvent e) => Pressed?.Invoke(e);

    private void Follow(RectTransform window)
    {
        if (!this.IsAlive() || window != _window) return;
        (Rect.AnchorMin, Rect.AnchorMax, Rect.Pivot) = (window.AnchorMin, window.AnchorMax, window.Pivot);
        (Rect.SizeDelta, Rect.AnchoredPosition) = (window.SizeDelta, window.AnchoredPosition);
    }
}
