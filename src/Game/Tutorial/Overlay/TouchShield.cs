using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Products.Popup;
using SkiaSharp;

namespace BrindleCove.Game.Tutorial.Overlay;

/// <summary>Takes every touch of the screen but those of a few things. Nothing of it is seen.</summary>
public sealed class TouchShield : Graphic
{
    private readonly List<RectTransform> _openings = [];

    public TouchShield() => TakesTouches = false;

    /// <param name="openings">What can still be touched.</param>
    public void Close(params IEnumerable<RectTransform> openings)
    {
        Open();
        _openings.AddRange(openings);
        TakesTouches = true;
    }

    public void Open()
    {
        _openings.Clear();
        TakesTouches = false;
    }

    /// <summary>What looks as if one could press it there or take it out, though the shield lies before it.</summary>
    public Component? ControlBehind(Vector2 pixels)
    {
        var touched = new List<SceneObject>();
        EventSystem.AllUiAt(pixels, touched);
        return touched is [var first, ..] && first == Object
            ? touched.Select(FindControl).FirstOrDefault(control => control != null)
            : null;
    }

    /// <summary>A touch there lands on the shield, if it is closed, and would miss the window, too.</summary>
    public bool IsFirstAt(Vector2 pixels, BasePopup window)
    {
        var touched = new List<SceneObject>();
        EventSystem.AllUiAt(pixels, touched);
        return (!TakesTouches || (touched is [var first, ..] && first == Object))
            && !touched.Exists(thing => thing.GetAbove<BasePopup>() == window && thing.Get<PopupCustomBackgroundClickHandler>() == null);
    }

    protected override bool Covers(Vector2 point)
    {
        var area = RectTransform.Rect;
        var pixels = (point - area.Position) / area.Size * Screen.Size;
        foreach (var opening in _openings) // asked whenever the mouse has moved, so without a closure
            if (opening.IsAlive() && UIUtils.GetWorldRect(opening).Contains(pixels)) return false;
        return true;
    }

    private static Component? FindControl(SceneObject thing) =>
        thing.GetAbove<Button>() is { Interactable: true } button ? button : thing.GetAbove<BaseSelectItem>();

    protected override void Draw(SKCanvas canvas, in GraphicInfo info) { }
}
