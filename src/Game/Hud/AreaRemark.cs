using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Hud.Dock;

namespace BrindleCove.Game.Hud;

/// <summary>
/// The short remark beside a button at the edge of the screen: its name, while the mouse rests on it, or why it can't be opened.
/// </summary>
public sealed class AreaRemark : Component
{
    /// <summary>Who is kept from what they want to do reads it with their eyes elsewhere.</summary>
    private const float RefusalSeconds = 4;

    private const float Gap = 31;
    private const float LeastToEdge = 25;

    /// <summary>How far it stands out beyond the middle of its button, towards the edge of the screen.</summary>
    private const float Beside = 70;
    private const float TailHeight = 9;

    [Inject] private readonly LocalizationManager _localizationManager = null!;

    private HudAreaBaseComponent? _area;
    private bool _isName;
    private double _readUntil;

    public TooltipComponent Tooltip { get; set; } = null!; // both are set by the scene
    public RectTransform Tail { get; set; } = null!;

    public void SayText(HudAreaBaseComponent area, string localizationKey) =>
        Refuse(area, _localizationManager.GetLocalizedString(localizationKey));

    /// <summary>Why it can't be opened yet; or only that a lesson comes first.</summary>
    public void SayWhyShut(HudAreaBaseComponent area) =>
        Refuse(area, (area as DockButton)?.Look?.Remark ?? _localizationManager.GetLocalizedString(ITutorialManager.ThisFirst));

    /// <summary>A mouse that has just clicked rests there, too; but then the player reads the answer.</summary>
    public void ShowName(HudAreaBaseComponent area)
    {
        if (Time.UnscaledNow < _readUntil || area is DockButton
            || area.FindName(_localizationManager) is not { Length: > 0 } name) return;
        Show(area, name, TooltipComponent.UntilHidden);
        _isName = true;
    }

    public void HideName()
    {
        if (_isName) Hide();
    }

    /// <summary>Without its button it would point at the island.</summary>
    protected override void OnUpdate()
    {
        if (_area != null && !(_area.IsAlive() && _area.IsShown() && _area.Object.ActiveInHierarchy)) Hide();
    }

    private void Refuse(HudAreaBaseComponent area, string text)
    {
        _readUntil = Time.UnscaledNow + RefusalSeconds;
        Show(area, text, RefusalSeconds);
    }

    private void Hide()
    {
        Tooltip.Hide();
        (_area, _isName) = (null, false);
    }

    private void Show(HudAreaBaseComponent area, string text, float seconds)
    {
        (_area, _isName) = (area, false);
        var (rect, place) = (area.Rect(), (RectTransform)Tooltip.Transform.Parent!);
        var width = this.Rect().Rect.Width;
        var fromLeft = (rect.AnchorMin.X * width) + rect.AnchoredPosition.X;
        var (isLeft, isLow) = (fromLeft < width / 2, rect.AnchorMin.Y < 0.5f); // the row of counters reaches far to the right
        var middle = new Vector2(isLeft ? fromLeft : fromLeft - width, rect.AnchoredPosition.Y);
        place.AnchorMin = place.AnchorMax = rect.AnchorMin with { X = isLeft ? 0 : 1 };
        var edge = Math.Max(LeastToEdge, Math.Abs(middle.X) - Beside);
        var away = (rect.Rect.Height / 2) + Gap;
        place.AnchoredPosition = new(isLeft ? edge : -edge, middle.Y + (isLow ? away : -away));
        place.MoveToFront();

        Tooltip.Rect().Pivot = new(isLeft ? 0 : 1, isLow ? 0 : 1);
        Tail.LocalEulerAngles = new(0, 0, isLow ? 0 : 180);
        var corner = isLow ? (isLeft ? Align.LowerLeft : Align.LowerRight) : isLeft ? Align.UpperLeft : Align.UpperRight;
        Tail.CenteredAt(corner, middle.X - place.AnchoredPosition.X, isLow ? -TailHeight / 2 : TailHeight);
        Tooltip.AnimateShow(text, seconds);
    }
}
