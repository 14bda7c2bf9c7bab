using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Framework.Ui.Kit;

/// <summary>The parts of a popup that <see cref="PopupBuilders"/> made: <c>popup.Frame().CloseButton</c>.</summary>
public sealed class PopupFrame : Component
{
    /// <summary>Holds everything that is drawn. Things may stand out of it: somebody beside the window, a star on top.</summary>
    public RectTransform Window { get; internal set; } = null!; // all are set by the builder
    public Image Panel { get; internal set; } = null!;
    public Label Title { get; internal set; } = null!;

    /// <summary>Hides the popup unless the popup gives it something else to do.</summary>
    public Button CloseButton { get; internal set; } = null!;

    protected override void OnCreate()
    {
        var popup = Object.Get<BasePopup>();
        if (popup != null) CloseButton.Clicked.Add(() => popup.PopupManager.Hide(popup));
    }
}
