namespace BrindleCove.MergeGame.Library;

/// <summary>Draws its picture so far over that of the object it hangs on, in the same layer.</summary>
public sealed class ParentalRendererSortingLayer : Component
{
    public Renderer Renderer { get; set; } = null!; // set by the template

    /// <summary>Below 0, it is drawn behind.</summary>
    public int SortLayerOffset { get; set; }

    /// <summary>For whoever has moved the parent to another layer. It does so by itself when it starts.</summary>
    public void Refresh()
    {
        if (Transform.Parent?.Object.Get<Renderer>() is { } parent)
            (Renderer.SortingLayer, Renderer.Order) = (parent.SortingLayer, parent.Order + SortLayerOffset);
    }

    protected override void OnStart() => Refresh();
}
