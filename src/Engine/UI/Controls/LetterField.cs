using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Input;

namespace BrindleCove.Engine.UI.Controls;

/// <summary>A text of several lines that the player types. The wheel or a finger moves one that is longer than its field.</summary>
public sealed class LetterField : InputField, IScroll, IDrag
{
    private bool _isDragged;

    protected override bool TakesLines => true;

    /// <summary>Of a press nobody knows yet whether it will move the text.</summary>
    public override void OnSelect()
    {
        if (GameLoop.Current.Get<PointerSystem>().PressedAt == null) base.OnSelect();
    }

    public override void OnPointerDown(PointerEvent e)
    {
        _isDragged = false;
        base.OnPointerDown(e);
    }

    /// <summary>Where a finger ends that has moved the text, nobody wants to write.</summary>
    public override void OnPointerClick(PointerEvent e)
    {
        if (!_isDragged) base.OnPointerClick(e);
    }

    public void OnScroll(PointerEvent e) => MoveText(-e.Scroll.Y * ScrollView.WheelStep);

    public void OnDrag(PointerEvent e)
    {
        var place = TextLabel.RectTransform.AnchoredPosition;
        MoveText(RectTransform.ToUnits(e.Delta).Y);
        _isDragged |= TextLabel.RectTransform.AnchoredPosition != place;
    }
}
