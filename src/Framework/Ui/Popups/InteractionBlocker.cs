namespace BrindleCove.Framework.Ui.Popups;

/// <summary>Takes all touches while a popup comes or goes. Nobody sees it.</summary>
public sealed class InteractionBlocker : Component
{
    public Image Blocker = null!; // both are set by the template
    public RectTransform Rect = null!;

    public bool IsEnabled => Blocker.Enabled;
}
