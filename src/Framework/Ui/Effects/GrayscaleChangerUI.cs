namespace BrindleCove.Framework.Ui.Effects;

/// <summary>Takes the colours from an image.</summary>
public sealed class GrayscaleChangerUI : Component
{
    public Image Image = null!; // set by the template

    /// <summary>There is no way back: make a new image.</summary>
    public void ChangeToGrayscale() => Image.ShowGrey(opacity: 1);
}
