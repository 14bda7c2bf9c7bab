using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Interaction;

namespace BrindleCove.Game.Hud.Dock;

/// <summary>
/// Keeps the island free of buttons. Every <see cref="DockButton"/> lies in the <see cref="DockBell"/>; unfolded they stand beside it, with
/// their names and how long they stay, each where it stood before. Nothing waits outside, however soon it ends: nobody shall be pressed.
/// </summary>
public sealed class ScreenDock : Component
{
    public const float CardWidth = 300;
    public const float RowHeight = 88;

    private const float ColumnWidth = CardWidth + 56;
    private const float FirstRow = 178;

    /// <summary>Up to here reach the cards, counted from the right edge.</summary>
    private const float RightEnd = 140;

    /// <summary>So high reach the buttons in the lower right corner, with half a button.</summary>
    private const float Corner = 144 + 42;
    private const float MoveSeconds = 0.18f;

    private readonly List<DockButton> _buttons = [];

    /// <summary>As they stood when the player last saw them, from the top.</summary>
    private readonly List<DockButton> _known = [];
    private int _unfoldedIn;

    /// <summary>From the upper right corner.</summary>
    public static Vector2 BellPlace { get; } = new(-74, -192);

    public DockBell Bell { get; set; } = null!; // set by the scene
    public bool IsUnfolded { get; private set; }
    public bool IsAnyOn => _buttons.Exists(button => button.Look is { IsAside: false });

    public void Add(DockButton button)
    {
        _buttons.Add(button);
        _buttons.Sort((one, other) => one.Order.CompareTo(other.Order));
    }

    public void Toggle()
    {
        if (IsUnfolded) Fold();
        else Unfold();
    }

    /// <summary>Also for whoever wants to point at one of the buttons. The player's next click elsewhere folds them again.</summary>
    public void Unfold()
    {
        _unfoldedIn = Time.Frame;
        if (IsUnfolded || !IsAnyOn) return;
        IsUnfolded = true;
        Arrange(MoveSeconds);
    }

    public void Fold()
    {
        if (!IsUnfolded) return;
        IsUnfolded = false;
        Arrange(MoveSeconds);
    }

    /// <summary>Places all of them anew.</summary>
    public void Arrange() => Arrange(MoveSeconds);

    /// <summary>It lands in the bell.</summary>
    public bool IsWantedInside(ExchangeData exchange) => _buttons.Exists(button => button.IsFolded && button.Wants(exchange));

    public int CountGiftsInside() => _buttons.Sum(button => button.Look?.Gifts ?? 0);

    protected override void OnEnable()
    {
        Listen<PopupStateChangeSignal>(signal =>
        {
            if (signal.PopupData != null) Fold();
        });
        Listen<ScreenInteractionSignal>(FoldUnlessMeant);
        Arrange(0);
    }

    protected override void OnSizeChanged() => Arrange(0);

    private void FoldUnlessMeant(ScreenInteractionSignal signal)
    {
        if (!IsUnfolded || _unfoldedIn == Time.Frame) return; // that click has just opened them
        var area = EventSystem.TopUiAt(signal.TouchedPos)?.GetAbove<HudAreaBaseComponent>();
        if (area is not (DockButton or DockBell)) Fold();
    }

    private void Arrange(float seconds)
    {
        if (IsUnfolded && !IsAnyOn)
        {
            Fold();
            return;
        }

        foreach (var button in _buttons) button.Stand(isFolded: !button.IsOn || !IsUnfolded);
        if (IsUnfolded) PlaceRows(seconds);
        Bell.RefreshView();
    }

    /// <summary>Beside the bell, and where the height doesn't suffice in another column at its left.</summary>
    private void PlaceRows(float seconds)
    {
        KeepPlaces();
        var rows = Math.Max(1, (int)((this.Rect().Rect.Height - Corner - FirstRow) / RowHeight) + 1);
        for (var i = 0; i < _known.Count; i++)
            Move(_known[i], new(-RightEnd - CardWidth - (i / rows * ColumnWidth), -FirstRow - (i % rows * RowHeight)), seconds);
    }

    /// <summary>The last one takes the place of what has gone, and what is new comes last.</summary>
    private void KeepPlaces()
    {
        for (var i = _known.Count - 1; i >= 0; i--)
        {
            if (_known[i].IsOn) continue;
            _known[i] = _known[^1];
            _known.RemoveAt(_known.Count - 1);
        }

        _known.AddRange(_buttons.FindAll(button => button.IsOn && !_known.Contains(button)));
    }

    /// <summary>Those that were in the bell come out of it.</summary>
    private void Move(DockButton button, Vector2 place, float seconds)
    {
        if (button.IsLent) return;
        var rect = button.Rect();
        Tween.Kill(rect);
        if (!button.IsShown()) rect.AnchoredPosition = BellPlace;
        if (seconds > 0) rect.AnchorTo(place, seconds).Eased(Ease.OutSine).On(rect);
        else rect.AnchoredPosition = place;
    }
}
