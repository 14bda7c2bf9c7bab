using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Plants;

/// <summary>What can grow on a bed, with a slip that tells about the chosen one.</summary>
public abstract class PlantSelectArea : BaseSelectArea
{
    /// <summary>The kind of the bed, as the last choice is kept for it.</summary>
    protected abstract MapItemTypeTuple Bed { get; }

    public override void OnItemSelected(BaseSelectItem selectedItem)
    {
        base.OnItemSelected(selectedItem);
        ShowInfo();
    }

    public override void Refresh()
    {
        base.Refresh();
        ShowInfo();
    }

    /// <summary>At what a guide leads to, or else at the usual one.</summary>
    protected override int GetPreSelectedIndex()
    {
        var hinted = GetItemIndex(GuideManager.GetPreSelectResourceItem());
        if (hinted < 0) return Math.Max(0, GetItemIndex(FindUsual(BuildingLastSelectionManager.GetSelection(Bed.Type, Bed.Subtype))));
        GuideManager.ClearPreSelectResourceItem();
        return hinted;
    }

    /// <param name="last">What was chosen last.</param>
    protected virtual int FindUsual(int last) => last;

    protected abstract void ShowInfo();
}
