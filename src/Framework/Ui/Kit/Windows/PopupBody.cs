namespace BrindleCove.Framework.Ui.Kit.Windows;

/// <summary>The contents of a window, one below the other. It can make the window as high as they want.</summary>
internal sealed class PopupBody : Column
{
    private const float Air = 44;

    /// <summary>The window that follows, if any does.</summary>
    public RectTransform? Fitted { get; set; }

    /// <summary>What the window needs above and below the body.</summary>
    public float Around { get; set; }

    protected override void MeasureVertical()
    {
        base.MeasureVertical();
        if (Fitted is not { } popup) return;
        var height = Around + Air + Layout.WantedBy(RectTransform, 1).Preferred;
        if (popup.Rect.Height != height) popup.SetSize(new(popup.Rect.Width, height));
    }
}
