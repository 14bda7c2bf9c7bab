using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Framework.Ui.Kit.People;

/// <summary>
/// Who stands beside a window, and what they say. On a narrow screen one would see half of both, so there they stay away.
/// </summary>
public sealed class Onlookers : Component
{
    /// <summary>Width to height.</summary>
    private const float NarrowestScreen = 1.55f;

    private bool _areThere = true;

    protected override void OnEnable() => Fit();
    protected override void OnLateUpdate() => Fit();

    private void Fit()
    {
        var hasRoom = Screen.Size.X >= Screen.Size.Y * NarrowestScreen;
        if (hasRoom == _areThere) return;
        _areThere = hasRoom;
        foreach (var part in Transform.Children) part.Object.SetActive(hasRoom);
        // Alone it stands in the middle
        ((RectTransform)Transform.Parent!).AnchoredPosition = hasRoom ? -this.Rect().AnchoredPosition : Vector2.Zero;
    }
}

public static class OnlookerBuilders
{
    /// <summary>
    /// A place as large as the popup and behind its paper. Who stands in it leans out at the sides, and steps aside together with the
    /// window.
    /// </summary>
    public static Onlookers Onlookers(this Builder b, BasePopup popup)
    {
        var window = popup.Frame().Window;
        var place = b.Group(window, "Onlookers").Filling();
        place.AnchoredPosition = -window.AnchoredPosition; // where the popup is, wherever its window has been moved
        place.MoveToBack();
        return place.Object.Add<Onlookers>();
    }
}
