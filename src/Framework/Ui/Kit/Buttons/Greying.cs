namespace BrindleCove.Framework.Ui.Kit.Buttons;

/// <summary>What can't be had now is shown without its colours.</summary>
public static class Greying
{
    /// <param name="image">Any colour that it had is lost.</param>
    /// <param name="isGrey">Else it looks as it was painted.</param>
    /// <param name="opacity">While it is grey.</param>
    public static void ShowGrey(this Image image, bool isGrey = true, float opacity = 0.75f) =>
        (image.Material, image.Color) = isGrey ? (Material.Get("Gray"), Color.White.WithAlpha(opacity)) : (null, Color.White);
}
