namespace BrindleCove.Framework.Ui.Popups;

/// <summary>Takes all touches while a popup comes or goes. Nobody sees it.</summary>
public sealed class InteractionBlocker : Component, IPointerDown
{
    public Image Blocker = null!; // both are set by the template
    public RectTransform Rect = null!;

    public Action<PointerEvent>? Pressed { get; set; }
    public bool IsEnabled => Blocker.Enabled;

    public void OnPointerDown(PointerEvent e) => Pressed?.Invoke(e);
}
