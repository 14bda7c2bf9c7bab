namespace BrindleCove.Framework.Ui.Kit;

/// <summary>The contents of a window, one below the other. It can make the window as high as they want.</summary>
internal sealed class PopupBody : Column
{
    private const float Air = 44;

    /// <summary>The window that follows, and what it needs beside the body.</summary>
    public (RectTransform Popup, float Extra)? Fitted { get; set; }

    protected override void MeasureVertical()
    {
        base.MeasureVertical();
        if (Fitted is not var (popup, extra)) return;
        var height = extra + Air + Layout.WantedBy(RectTransform, 1).Preferred;
        if (popup.Rect.Height != height) popup.SetSize(new(popup.Rect.Width, height));
    }
}
