using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Framework.Ui.Kit;

/// <summary>The parts of a popup that <see cref="PopupBuilders"/> made: <c>popup.Frame().CloseButton</c>.</summary>
public sealed class PopupFrame : Component
{
    /// <summary>So far the close button stands out at the side.</summary>
    private const float Overhang = 28;

    /// <summary>Holds everything that is drawn. Things may stand out of it: somebody beside the window, a star on top.</summary>
    public RectTransform Window { get; internal set; } = null!; // all are set by the builder
    public Image Panel { get; internal set; } = null!;
    public Label Title { get; internal set; } = null!;

    /// <summary>Hides the popup unless the popup gives it something else to do.</summary>
    public Button CloseButton { get; internal set; } = null!;

    /// <summary>A window that is wider than a narrow screen shrinks until all of it can be seen. The clips scale what lies around it.</summary>
    protected override void OnLateUpdate()
    {
        if (Transform.Parent is not RectTransform { Rect.Width: > 0 } screen) return;
        var share = Math.Min(1, screen.Rect.Width / (((RectTransform)Transform).Rect.Width + (2 * Overhang)));
        if (Window.LocalScale.X != share) Window.LocalScale = new(share, share, 1);
    }

    protected override void OnCreate()
    {
        var popup = Object.Get<BasePopup>();
        if (popup != null) CloseButton.Clicked.Add(() => popup.PopupManager.Hide(popup));
    }
}
