using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Map.Interaction;

namespace BrindleCove.Game.Hud.Areas;

/// <summary>A few words below a counter, about where the thing comes from. The next touch takes them away.</summary>
public sealed class HudRemark : Component
{
    private const float Gap = 16;
    private const float Margin = 24;
    private const float Seconds = 2.5f;

    public TooltipComponent Tooltip = null!; // both are set by the scene
    public RectTransform Tail = null!;

    public void Explain(RectTransform counter, string key)
    {
        var (place, room) = ((RectTransform)Transform, ((RectTransform)Transform.Parent!).Rect);
        var corners = new Vector3[4];
        counter.WorldCorners(corners);
        var below = Transform.Parent!.ToLocal((corners[0] + corners[3]) / 2);
        place.LocalPosition = new(below.X, below.Y - Gap, 0);
        Tooltip.AnimateShow(key, margin: null, Seconds);

        // It stays on the screen; its tail stays with the counter.
        var half = ((RectTransform)Tooltip.Transform).Rect.Width / 2;
        var shift = Math.Clamp(below.X, room.X + half + Margin, room.XMax - half - Margin) - below.X;
        place.LocalPosition += new Vector3(shift, 0, 0);
        Tail.AnchoredPosition = new(-shift, Tail.AnchoredPosition.Y);
    }

    protected override void OnEnable() => Listen<AnyScreenInteractionStartedSignal>(OnTouch);

    private void OnTouch()
    {
        if (Tooltip.IsShowing) Tooltip.Hide();
    }
}
