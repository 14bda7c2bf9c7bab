namespace BrindleCove.Framework.Ui.Popups;

internal static class PopupLists
{
    /// <summary>Makes no garbage: some ask in every frame.</summary>
    public static BasePopup? FindNamed(this List<BasePopup> popups, string name)
    {
        foreach (var popup in popups)
        {
            if (popup.IsAlive() && popup.Object.Name == name) return popup;
        }

        return null;
    }
}
