using BrindleCove.Engine.Animation;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.UI.Controls;

/// <summary>A scrolled list or grid that only has cells for what can be seen.</summary>
public class VirtualList<TItem, TContext> : ScrollView
{
    public Template<Cell<TItem, TContext>> CellTemplate { get; set; } = null!; // set by whoever builds the list
    public TContext Context { get; set; } = default!;
    public IReadOnlyList<TItem> Items { get; private set; } = [];

    public void SetItems(IReadOnlyList<TItem> items) => Items = items;

    /// <param name="alignment">0: the item stands at the beginning of the viewport, 1: at its end.</param>
    public void JumpTo(int index, float alignment = 0) { }

    public void ScrollTo(int index, float seconds, Ease ease = Ease.OutQuad, float alignment = 0, Action? done = null) { }
}
