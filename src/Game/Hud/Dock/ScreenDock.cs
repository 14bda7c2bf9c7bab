namespace BrindleCove.Game.Hud.Dock;

/// <summary>The edges at which buttons stand one below the other.</summary>
public enum DockColumn
{
    /// <summary>At the right edge: what the calendar brings to everybody.</summary>
    Outer,

    /// <summary>Beside it: offers and helpers.</summary>
    Inner,

    /// <summary>At the left edge, below the quests.</summary>
    Left,
}

/// <summary>
/// Finds a place for every <see cref="DockButton"/>. What is off leaves no gap, and what has no more room in its column at the right
/// begins another one beside it.
/// </summary>
public sealed class ScreenDock : Component
{
    private const float FirstColumn = 74;
    private const float ColumnWidth = 130;
    private const float FirstRow = 190;
    private const float RowHeight = 138;
    private const float LeftColumn = 81;
    private const float BelowQuests = 62;

    private const float BelowCentre = 84;

    /// <summary>So high reach the buttons in the lower right corner.</summary>
    private const float Corner = 151;
    private const float MoveSeconds = 0.25f;

    private readonly List<DockButton> _buttons = [];
    private readonly List<Func<float>> _endsAboveLeft = [];
    private readonly List<Func<float>> _topsBelowRight = [];
    private float _topOfLeft;
    private float _roomBelow;
    private HudAreaBaseComponent? _beside;

    /// <summary>How much of the left edge the buttons there take.</summary>
    public float HeightOfLeft { get; private set; }

    /// <summary>The left column begins below this.</summary>
    /// <param name="end">Where it ends by now, counted from the upper edge.</param>
    public void KeepLeftBelow(Func<float> end) => _endsAboveLeft.Add(end);

    /// <summary>The columns at the right end above this.</summary>
    /// <param name="top">How high it reaches by now, counted from the lower edge; 0 while it is off.</param>
    public void KeepRightAbove(Func<float> top) => _topsBelowRight.Add(top);

    /// <summary>It stands left of all columns at the right, however many there are.</summary>
    public void KeepBesideRight(HudAreaBaseComponent area) => _beside = area;

    public void Add(DockButton button)
    {
        _buttons.Add(button);
        _buttons.Sort((one, other) => one.Order.CompareTo(other.Order));
    }

    /// <summary>Places all of them anew. Those that were in sight glide there.</summary>
    public void Arrange() => Arrange(MoveSeconds);

    protected override void OnEnable() => Arrange(0);
    protected override void OnSizeChanged() => Arrange(0);

    protected override void OnLateUpdate()
    {
        if (_roomBelow != FindRoomBelow() || (HeightOfLeft > 0 && Math.Abs(FindTopOfLeft() - _topOfLeft) > 0.5f)) Arrange();
    }

    private void Arrange(float seconds)
    {
        (_topOfLeft, _roomBelow) = (FindTopOfLeft(), FindRoomBelow());
        var rows = Math.Max(1, (int)((this.Rect().Rect.Height - _roomBelow - BelowCentre - FirstRow) / RowHeight) + 1);
        var (outer, inner) = (ButtonsOf(DockColumn.Outer), ButtonsOf(DockColumn.Inner));
        var innerColumn = Math.Max(1, (outer.Count + rows - 1) / rows);
        for (var i = 0; i < outer.Count; i++) Move(outer[i], RightPlace(i / rows, i % rows), seconds);
        for (var i = 0; i < inner.Count; i++) Move(inner[i], RightPlace(innerColumn + (i / rows), i % rows), seconds);
        if (_beside != null) Move(_beside, RightPlace(innerColumn + Math.Max(1, (inner.Count + rows - 1) / rows), 0), seconds);
        var left = ButtonsOf(DockColumn.Left);
        HeightOfLeft = left.Count * RowHeight;
        for (var i = 0; i < left.Count; i++) Move(left[i], new(LeftColumn, -_topOfLeft - (i * RowHeight)), seconds);
    }

    private float FindTopOfLeft()
    {
        var top = FirstRow;
        foreach (var end in _endsAboveLeft) top = Math.Max(top, end() + BelowQuests);
        return top;
    }

    private float FindRoomBelow()
    {
        var room = Corner;
        foreach (var top in _topsBelowRight) room = Math.Max(room, top());
        return room;
    }

    private static Vector2 RightPlace(int column, int row) => new(-FirstColumn - (column * ColumnWidth), -FirstRow - (row * RowHeight));

    private List<DockButton> ButtonsOf(DockColumn column) => _buttons.FindAll(button => button.IsOn && button.Column == column);

    private void Move(HudAreaBaseComponent button, Vector2 place, float seconds)
    {
        if (button.Transform.Parent != Transform) return; // a window has borrowed it
        var rect = button.Rect();
        Tween.Kill(rect);
        if (seconds > 0 && rect.AnchoredPosition != Vector2.Zero) rect.AnchorTo(place, seconds).Eased(Ease.OutSine).On(rect);
        else rect.AnchoredPosition = place;
    }
}
