using System.Numerics;
using BrindleCove.Engine.Animation;
using BrindleCove.Engine.Animation.Tweens;
using BrindleCove.Engine.Objects;
using BrindleCove.Engine.UI.Arranging;

namespace BrindleCove.Engine.UI.Controls;

/// <summary>
/// A scrolled list or grid that only has cells for what can be seen. It runs in the direction in which the view
/// scrolls.
/// </summary>
public class VirtualList<TItem, TContext> : ScrollView
{
    private readonly Dictionary<int, Cell<TItem, TContext>> _shown = [];
    private readonly List<Cell<TItem, TContext>> _idle = [];
    private readonly List<int> _leaving = [];
    private float[] _starts = [0];
    private Vector2 _cellSize;
    private Tweener? _tween;

    public Template<Cell<TItem, TContext>> CellTemplate { get; set; } = null!; // set by whoever builds the list

    /// <summary>Handed to every cell: what they share, such as the chosen item or a listener.</summary>
    public TContext Context { get; set; } = default!;

    /// <summary>Cells side by side; more than one makes a grid.</summary>
    public int Lanes { get; set; } = 1;
    public Vector2 Spacing { get; set; }
    public Insets Padding { get; set; }

    /// <summary>For lists whose cells differ in length; otherwise all are as long as the template.</summary>
    public Func<TItem, float>? LengthOf { get; set; }

    public IReadOnlyList<TItem> Items { get; private set; } = [];

    private int Axis => Vertical ? 1 : 0;
    private int LineCount => (Items.Count + Lanes - 1) / Lanes;
    private float ViewLength => Viewport.Rect.Size[Axis];

    /// <summary>Shows other items. The place stays, as far as there is still something to see.</summary>
    public void SetItems(IReadOnlyList<TItem> items)
    {
        Items = items;
        foreach (var index in _shown.Keys.OrderDescending().ToList()) Retire(index); // so each place gets its cell back: one may be pressed
        if (_cellSize == default) _cellSize = Spare().RectTransform.Rect.Size;
        MeasureAgain();
    }

    /// <summary>For the same items, when <see cref="LengthOf"/> or <see cref="Padding"/> says something else than before.</summary>
    public void MeasureAgain()
    {
        MeasureLines();
        Offset = Vector2.Clamp(Offset, Vector2.Zero, Room);
        PlaceCells();
    }

    /// <summary>The cell that shows an item now, if it can be seen.</summary>
    public Cell<TItem, TContext>? CellOf(int index) => _shown.GetValueOrDefault(index);

    /// <param name="index">Of the item.</param>
    /// <param name="alignment">0: the item stands at the beginning of the viewport, 1: at its end.</param>
    public void JumpTo(int index, float alignment = 0)
    {
        TakeOver();
        MoveTo(TargetOf(index, alignment));
    }

    /// <param name="index">Of the item.</param>
    /// <param name="seconds">On the way there.</param>
    /// <param name="ease">Of the way.</param>
    /// <param name="alignment">As for <see cref="JumpTo"/>.</param>
    /// <param name="done">It has arrived. Never, if the player or another call takes it elsewhere before.</param>
    public void ScrollTo(int index, float seconds, Ease ease = Ease.OutQuad, float alignment = 0, Action? done = null)
    {
        TakeOver();
        _tween = Tween.Value(Offset[Axis], TargetOf(index, alignment), seconds, MoveTo).Eased(ease).On(this);
        if (done != null) _tween.OnComplete(done);
    }

    protected override void TakeOver()
    {
        _tween?.Kill();
        base.TakeOver();
    }

    protected override void OnLateUpdate()
    {
        base.OnLateUpdate();
        ShowCells();
    }

    protected override void OnSizeChanged() => PlaceCells();

    private void MeasureLines()
    {
        if (_starts.Length != LineCount + 1) _starts = new float[LineCount + 1];
        _starts[0] = Padding.Before(Axis);
        for (var line = 0; line < LineCount; line++)
        {
            var length = LengthOf?.Invoke(Items[line * Lanes]) ?? _cellSize[Axis];
            _starts[line + 1] = _starts[line] + length + Spacing[Axis];
        }

        var size = Content.Rect.Size;
        size[Axis] = _starts[^1] - (LineCount > 0 ? Spacing[Axis] : 0) + Padding.After(Axis);
        var before = Offset;
        Content.SetSize(size);
        Offset = before;
    }

    private void PlaceCells()
    {
        foreach (var (index, cell) in _shown) Place(cell.RectTransform, index);
        ShowCells();
    }

    private void ShowCells()
    {
        if (Items.Count == 0) return;
        var from = Offset[Axis];
        var (first, last) = (FindLine(from), FindLine(from + ViewLength));
        foreach (var index in _shown.Keys)
        {
            if (index / Lanes < first || index / Lanes > last) _leaving.Add(index);
        }

        foreach (var index in _leaving) Retire(index);
        _leaving.Clear();
        for (var index = first * Lanes; index < Math.Min((last + 1) * Lanes, Items.Count); index++)
        {
            if (!_shown.ContainsKey(index)) Show(index);
        }
    }

    private int FindLine(float place)
    {
        var found = Array.BinarySearch(_starts, place);
        return Math.Clamp(found >= 0 ? found : ~found - 1, 0, LineCount - 1);
    }

    private void Show(int index)
    {
        var cell = Spare();
        _idle.Remove(cell);
        _shown.Add(index, cell);
        (cell.Index, cell.Context) = (index, Context);
        Place(cell.RectTransform, index);
        cell.Object.SetActive(true);
        cell.UpdateContent(Items[index]);
    }

    private Cell<TItem, TContext> Spare()
    {
        if (_idle.Count > 0) return _idle[^1];
        var cell = CellTemplate.Create(Content);
        cell.Object.SetActive(false);
        _idle.Add(cell);
        return cell;
    }

    private void Retire(int index)
    {
        if (!_shown.Remove(index, out var cell)) return;
        cell.Object.SetActive(false);
        _idle.Add(cell);
    }

    private void Place(RectTransform cell, int index)
    {
        var (line, lane) = (index / Lanes, index % Lanes);
        var across = 1 - Axis;
        var size = cell.Rect.Size;
        if (LengthOf != null) size[Axis] = _starts[line + 1] - _starts[line] - Spacing[Axis];
        var width = (Lanes * _cellSize[across]) + ((Lanes - 1) * Spacing[across]);

        var place = default(Vector2);
        place[Axis] = _starts[line];
        place[across] = Padding.Before(across) + ((Content.Rect.Size[across] - Padding.On(across) - width) / 2)
            + (lane * (_cellSize[across] + Spacing[across]));
        for (var axis = 0; axis < 2; axis++) LayoutGroup.PlaceChild(cell, axis, place[axis], size[axis]);
    }

    private float TargetOf(int index, float alignment)
    {
        if (Items.Count == 0) return 0;
        var line = Math.Clamp(index, 0, Items.Count - 1) / Lanes;
        var length = _starts[line + 1] - _starts[line] - Spacing[Axis];
        return Math.Clamp(_starts[line] - ((ViewLength - length) * alignment), 0, Room[Axis]);
    }

    private void MoveTo(float place)
    {
        var offset = Offset;
        offset[Axis] = Math.Min(place, Room[Axis]); // fewer items may have come on the way there
        Offset = offset;
        ShowCells();
        TellChange(); // before whoever waits for the end of the way
    }
}
