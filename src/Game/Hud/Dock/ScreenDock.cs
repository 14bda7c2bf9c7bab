using System.Collections;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Interaction;

namespace BrindleCove.Game.Hud.Dock;

/// <summary>
/// Keeps the island free of buttons. Every <see cref="DockButton"/> lies in the <see cref="DockBell"/>; unfolded they stand beside it, with
/// their names and times, each where it stood before. Only one may wait outside: what the player takes part in and soon ends.
/// </summary>
public sealed class ScreenDock : Component
{
    public const float CardWidth = 300;
    public const float RowHeight = 88;

    private const float ColumnWidth = CardWidth + 56;
    private const float FirstRow = 178;

    /// <summary>Up to here reach the cards, counted from the right edge.</summary>
    private const float RightEnd = 140;

    /// <summary>So high reach the buttons in the lower right corner, with half a row.</summary>
    private const float Corner = 144 + 42;
    private const float BelowBell = 128;
    private const float MoveSeconds = 0.18f;
    private const int Hour = 3600;
    private const float SecondsBetweenLooks = 20;

    [Inject] private readonly InputWrapper _inputWrapper = null!;
    [Inject] private readonly GroundInteractionHandler _groundInteractionHandler = null!;

    private readonly List<DockButton> _buttons = [];

    /// <summary>In the order in which the player has seen them.</summary>
    private readonly List<DockButton> _known = [];
    private DockButton? _outside;
    private int _unfoldedIn;

    /// <summary>From the upper right corner.</summary>
    public static Vector2 BellPlace { get; } = new(-74, -192);

    public DockBell Bell { get; set; } = null!; // set by the scene
    public bool IsUnfolded { get; private set; }
    public bool IsAnyOn => _buttons.Exists(button => button.IsOn);

    public void Add(DockButton button)
    {
        _buttons.Add(button);
        _buttons.Sort((one, other) => one.Order.CompareTo(other.Order));
        button.Stand(isFolded: true, isNamed: false);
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
        _groundInteractionHandler.WalkLockBin.Add(nameof(ScreenDock)); // the click that folds them is no order
        Arrange(MoveSeconds);
    }

    public void Fold()
    {
        if (!IsUnfolded) return;
        IsUnfolded = false;
        _groundInteractionHandler.WalkLockBin.Remove(nameof(ScreenDock));
        Arrange(MoveSeconds);
    }

    /// <summary>Places all of them anew.</summary>
    public void Arrange() => Arrange(MoveSeconds);

    /// <summary>It lands in the bell.</summary>
    public bool IsWantedInside(ExchangeData exchange) => _buttons.Exists(button => button.IsFolded && button.Wants(exchange));

    public int CountGiftsInside() => _buttons.Sum(button => button == _outside ? 0 : button.Look?.Gifts ?? 0);

    protected override void OnEnable()
    {
        Listen<PopupStateChangeSignal>(signal =>
        {
            if (signal.PopupData != null) Fold();
        });
        Listen<ScreenInteractionSignal>(FoldUnlessMeant);
        Arrange(0);
        StartRoutine(WatchTheHour());
    }

    protected override void OnSizeChanged() => Arrange(0);

    private void FoldUnlessMeant(ScreenInteractionSignal signal)
    {
        if (!IsUnfolded || _unfoldedIn == Time.Frame) return; // that click has just opened them
        var area = _inputWrapper.GetUIObjectForScreenPos(signal.TouchedPos.X, signal.TouchedPos.Y)?.GetAbove<HudAreaBaseComponent>();
        if (area is not (DockButton or DockBell)) Fold();
    }

    /// <summary>Nothing tells when something has only an hour left.</summary>
    private IEnumerator WatchTheHour()
    {
        while (true)
        {
            yield return Wait.Seconds(SecondsBetweenLooks);
            if (!IsUnfolded && FindOutside() != _outside) Arrange();
        }
    }

    private DockButton? FindOutside()
    {
        var lastHour = Timestamp.GetServerTimeInSeconds() + Hour;
        return _buttons.Find(button => button.Look is { IsJoined: true, Until: { } until } && until < lastHour);
    }

    private void Arrange(float seconds)
    {
        if (IsUnfolded && !IsAnyOn)
        {
            Fold();
            return;
        }

        _outside = IsUnfolded ? null : FindOutside();
        foreach (var button in _buttons) button.Stand(isFolded: !button.IsOn || !(IsUnfolded || button == _outside), isNamed: IsUnfolded);
        if (IsUnfolded) PlaceRows(seconds);
        else if (_outside != null) Move(_outside, BellPlace - new Vector2(0, BelowBell), seconds);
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
        if (button.Transform.Parent != Transform) return; // a window has borrowed it
        var rect = button.Rect();
        Tween.Kill(rect);
        if (!button.IsShown()) rect.AnchoredPosition = BellPlace;
        if (seconds > 0) rect.AnchorTo(place, seconds).Eased(Ease.OutSine).On(rect);
        else rect.AnchoredPosition = place;
    }
}
