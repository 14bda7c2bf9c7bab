using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Framework.Ui.Kit.People;

/// <summary>
/// Who stands beside a window, and what they say. On a narrower screen they and the window move to the right until every word can be read.
/// Where the window has no room for that, they stay away.
/// </summary>
public sealed class Onlookers : Component
{
    /// <summary>From the middle of the screen to where the longest bubble begins, with a little air.</summary>
    private const float Reach = 936;

    /// <summary>Further to the right, the cross of a window would leave the screen.</summary>
    private const float FurthestAside = 80;
    private const float HalfHeight = 540;

    private float _aside;

    protected override void OnEnable() => Fit();
    protected override void OnLateUpdate() => Fit();

    private void Fit()
    {
        var aside = Math.Max(0, Reach - (HalfHeight * Screen.Size.X / Screen.Size.Y));
        if (aside == _aside) return;
        _aside = aside;
        var hasRoom = aside <= FurthestAside;
        foreach (var part in Transform.Children) part.Object.SetActive(hasRoom);
        // Alone it stands in the middle
        ((RectTransform)Transform.Parent!).AnchoredPosition = hasRoom ? new Vector2(aside, 0) - this.Rect().AnchoredPosition : Vector2.Zero;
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
