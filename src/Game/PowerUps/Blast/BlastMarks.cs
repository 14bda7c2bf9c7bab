/*
 * Outlines items by swapping their material and remembers them, so that the next Mark or Clear can
 * give them back their usual look.
 */
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Looks;

namespace BrindleCove.Game.PowerUps.Blast;

/// <summary>The outlines of what a blast would remove.</summary>
public sealed class BlastMarks
{
    [Inject] private readonly MapMaterialReferences _mapMaterialReferences = null!;

    private readonly List<MapItem> highlightedItems = [];

    public void Mark(List<MapItem> mapItems)
    {
        Clear(null);
        foreach (var item in mapItems) item.SetMaterial(_mapMaterialReferences.OutlineSpriteMaterial);
        highlightedItems.AddRange(mapItems);
    }

    public void Clear(MapItem? except)
    {
        foreach (var item in highlightedItems.Where(item => item.IsValidObj() && item != except)) item.RefreshView();
        // The excepted item is forgotten too: it keeps its outline, and later calls won't refresh
        // it.
        highlightedItems.Clear();
    }
}
