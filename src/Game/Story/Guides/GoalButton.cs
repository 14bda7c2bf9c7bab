using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Game.Map.Interaction;

namespace BrindleCove.Game.Story.Guides;

/// <summary>
/// The bubble round a goal. It hangs over much of the island: whoever drags that by it has clicked nothing, and moves the island.
/// </summary>
public sealed class GoalButton : VelButton, IDrag, IEndDrag
{
    [Inject] private readonly MapTouch _mapTouch = null!;

    public Image Bubble { get; set; } = null!; // set by the template

    public override void OnPointerClick(PointerEvent e)
    {
        if (!_mapTouch.IsPan) base.OnPointerClick(e);
    }

    public void OnDrag(PointerEvent e) => Bubble.TakesTouches = !_mapTouch.IsPan;
    public void OnEndDrag(PointerEvent e) => Bubble.TakesTouches = true;

    /// <summary>The goal has come into sight while the finger still drags, and a disabled button hears no end of it.</summary>
    protected override void OnDisable()
    {
        base.OnDisable();
        Bubble.TakesTouches = true;
    }
}
