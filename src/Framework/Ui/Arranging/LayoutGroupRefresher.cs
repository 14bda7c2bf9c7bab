namespace BrindleCove.Framework.Ui.Arranging;

/// <summary>Arranges things at once that would otherwise wait for the end of the frame.</summary>
public static class LayoutGroupRefresher
{
    /// <summary>Everything below the rectangle. Safe on none, and on what isn't shown.</summary>
    public static void Refresh(RectTransform? rectTransform)
    {
        if (rectTransform.IsAlive() && rectTransform.Object.ActiveInHierarchy) Layout.RebuildNow(rectTransform);
    }

    public static void Refresh(LayoutGroup? layoutGroup) => Refresh(layoutGroup.Alive()?.RectTransform);

    /// <summary>The nearest group that holds the child, and all below it.</summary>
    public static void RefreshSurroundingGroup(RectTransform child)
    {
        for (var parent = child.Parent; parent != null; parent = parent.Parent)
        {
            if (parent.Object.Get<LayoutGroup>() is not { } group) continue;
            Refresh(group);
            return;
        }
    }
}
