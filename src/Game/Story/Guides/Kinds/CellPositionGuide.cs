/*
 * Points at a cell of the active map, or at the item standing on it, and completes when an item
 * covering it is touched that lies open and can be reached. Init comes before StartGuide, because
 * Show reads the stored cell. Show chooses the picture first and listens to touches last;
 * ShowHidden is the step that the guide to several cells replaces, with pointers in place of a
 * path.
 */
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Story.Guides.Kinds;

/// <summary>Leads to a cell, whatever is there.</summary>
public class CellPositionGuide : MapGuide
{
    protected Vector2I FocusedCellPosition { get; private set; }

    public CellPositionGuide Init(Vector2I cell)
    {
        FocusedCellPosition = cell;
        return this;
    }

    protected sealed override void Show()
    {
        var cell = FocusedCellPosition;
        if (!IsSeen(cell)) ShowHidden();
        else if (ItemAt(cell) is not { } item) Pictures.SetWorldArrow(CellPlaces.CenterOf(cell));
        else if (!CanBeTouched(item))
        {
            // GiveUp has already ended the guide; going on to ListenToTouches would leave
            // subscriptions behind it.
            GiveUp(item);
            return;
        }
        else if (item.Definition.ItemType.IsBuilding()) Pictures.SetWorldArrow(item.GetUIAnchorPosition(), item);
        else Pictures.SetMapItemInfoUI(item);
        ListenToTouches(item => item.Definition.Rect.Contains(cell));
    }

    protected virtual void ShowHidden() => Path.ShowPath(FocusedCellPosition, placePointer: true, ShowAgain);
}

/// <summary>Leads to the first of several cells. If nobody gets there yet, all of them are shown for a moment.</summary>
public sealed class MultipleCellPositionsGuide : CellPositionGuide
{
    private const float SecondsForAll = 6;

    [Inject] private readonly GoalView _goalView = null!;

    private IReadOnlyList<Vector2I> _cellPositions = [];
    private Tweener? _clearing;

    public MultipleCellPositionsGuide Init(IReadOnlyList<Vector2I> cells)
    {
        _cellPositions = cells;
        // Picks the base overload; an empty list throws here.
        Init(cells[0]);
        return this;
    }

    protected override void ShowHidden()
    {
        var focused = Pictures.PlaceWorldPointer(FocusedCellPosition);
        foreach (var cell in _cellPositions.Skip(1)) Pictures.PlaceWorldPointer(cell);
        _goalView.MoveTo(CellPlaces.CenterOf(FocusedCellPosition), 0.5f);
        _clearing = Tween.Delay(SecondsForAll, () => Pictures.ClearOtherWorldPointers(focused)).On(Pictures);
    }

    /// <summary>
    /// A delayed clearing would otherwise wipe the pointers of whichever guide comes next.
    /// </summary>
    protected override void OnEnded()
    {
        _clearing?.Kill();
        base.OnEnded();
    }
}
