namespace BrindleCove.Framework.Ui.Arranging;

/// <summary>Lets code that changed some texts have the sizes right at once.</summary>
public sealed class ContentSizeFitterRefresher : Component
{
    public bool RefreshOnAwake;

    public void RefreshContentFitters() => LayoutGroupRefresher.Refresh((RectTransform)Transform);

    protected override void OnCreate()
    {
        if (RefreshOnAwake) RefreshContentFitters();
    }
}
