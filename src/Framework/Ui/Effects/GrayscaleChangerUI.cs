namespace BrindleCove.Framework.Ui.Effects;

/// <summary>Takes the colours from an image.</summary>
public sealed class GrayscaleChangerUI : Component
{
    public Image Image = null!; // set by the template

    public void ChangeToGrayscale() => Image.ShowGrey(opacity: 1);
}
