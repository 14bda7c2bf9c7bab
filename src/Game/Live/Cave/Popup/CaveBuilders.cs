/*
 * Builds the window that the cave's popups share: an ordinary popup whose paper is made invisible,
 * with a CaveFrame and plants in its place. The caller gets the popup back and fills it.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Items.Looks;

namespace BrindleCove.Game.Live.Cave.Popup;

/// <summary>Windows in the cave.</summary>
public static class CaveBuilders
{
    private const float RibbonWidth = 610;

    /// <summary>They stand at the foot of the frame.</summary>
    private static readonly (string Picture, float Height, Align Side, float X, float Y)[] Plants =
    [
        ("daisies", 84, Align.LowerLeft, 190, 30), ("fern", 150, Align.LowerLeft, 84, 62),
        ("granite", 120, Align.LowerRight, -60, 84), ("fern", 120, Align.LowerRight, -150, 44),
    ];

    /// <summary>As <c>b.Popup</c>, but of stone.</summary>
    public static T CavePopup<T>(this Builder b, float width, float height, string title, RibbonColor ribbon = RibbonColor.Coral)
        where T : BasePopup
    {
        var popup = b.Popup<T>(width, height, title, ribbon, footer: false);
        var panel = popup.Frame().Panel;
        var band = (RectTransform)popup.Frame().Title.Transform.Parent!;
        band.AnchoredPosition -= new Vector2(0, 24); // it lies on the stones
        // Widened by the difference, so the ribbon ends at 610 whatever it had: a band of 500
        // grows by 110.
        popup.Frame().WidenRibbon(by: RibbonWidth - band.SizeDelta.X);
        panel.Color = Color.Clear;
        var stones = b.New<Canvas>("Stones", panel.Transform.Parent).Filling().Object.Add<CaveFrame>(); // so that they are drawn once
        // One step above the panel, so the stones cover it but stay beneath the siblings that come
        // after it.
        stones.Transform.SiblingIndex = panel.Transform.SiblingIndex + 1;
        foreach (var (picture, plantHeight, side, x, y) in Plants) b.WorldPicture(stones, picture, plantHeight).CenteredAt(side, x, y);
        return popup;
    }
}
