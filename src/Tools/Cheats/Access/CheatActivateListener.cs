using BrindleCove.Framework.Core.Device;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Access;
using BrindleCove.Game.Common.Features;
using BrindleCove.Tools.Cheats.Overlay;

namespace BrindleCove.Tools.Cheats.Access;

/// <summary>
/// Opens the cheats for those who play and may use them: F1, which also closes them, or one tap after the other into the cells of
/// <see cref="CheatKey"/>. They are counted from the lower left, row by row.
/// </summary>
public sealed class CheatActivateListener : Component
{
    /// <summary>The longest pause between two taps, in seconds of the wall clock.</summary>
    private const float TimeoutDuration = 1;

    /// <summary>Each corner, clockwise from the upper left.</summary>
    private static readonly int[] CheatKey = [4, 6, 3, 1];

    /// <summary>Columns and rows of the screen.</summary>
    private static readonly Vector2I CheatRegion = new(3, 2);

    [Inject] private readonly CheatManager _cheatManager = null!;
    [Inject] private readonly GameParts _parts = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    private int _iterator;
    private double _lastInputTime;

    protected override void OnUpdate()
    {
        if (!_parts.IsPlay || !_cheatManager.CanCheat()) return;
        if (Input.KeyDown(Key.F1)) Toggle();
        FollowTaps();
    }

    private void FollowTaps()
    {
        if (_iterator != 0 && Time.RealNow - _lastInputTime > TimeoutDuration) _iterator = 0;
        if (InputHelper.NewTouch is not { } touch) return;
        if (CellAt(touch.Position) != CheatKey[_iterator])
        {
            _iterator = 0;
            return;
        }

        (_iterator, _lastInputTime) = ((_iterator + 1) % CheatKey.Length, Time.RealNow);
        if (_iterator == 0 && !_popupManager.IsOpen<CheatPopup>()) _popupManager.Show<CheatPopup>();
    }

    private static int CellAt(Vector2 pixels)
    {
        var place = pixels / Screen.Size * CheatRegion.ToVector2();
        return (int)MathF.Floor(place.X) + 1 + ((int)MathF.Floor(place.Y) * CheatRegion.X);
    }

    private void Toggle()
    {
        if (_popupManager.GetActivePopup<CheatPopup>() is not { } open) _popupManager.Show<CheatPopup>();
        else if (!open.IsClosing) _popupManager.Hide(open);
    }
}
