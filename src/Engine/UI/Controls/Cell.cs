using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.UI.Controls;

/// <summary>One row or tile of a <see cref="VirtualList{TItem,TContext}"/>. It is reused for other items while the list scrolls.</summary>
[NeedsRect]
public abstract class Cell<TItem, TContext> : Component
{
    public int Index { get; internal set; }
    public TContext Context { get; internal set; } = default!; // set by the list before the first item
    public RectTransform RectTransform => (RectTransform)Transform;

    public abstract void UpdateContent(TItem item);
}
