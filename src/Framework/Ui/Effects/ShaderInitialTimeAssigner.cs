namespace BrindleCove.Framework.Ui.Effects;

/// <summary>Lets the effect of an image begin when the image does, whatever others do that share its material.</summary>
public sealed class ShaderInitialTimeAssigner : Component
{
    public Image image = null!; // set by the template

    public void ResetInitialTime() => image.Material?.Set(MaterialKeys.InitialTime, (float)Time.UnscaledNow);

    protected override void OnCreate()
    {
        image.Material = image.Material?.Copy();
        ResetInitialTime();
    }
}
