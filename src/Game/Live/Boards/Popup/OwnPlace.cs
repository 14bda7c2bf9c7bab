using System.Collections;
using BrindleCove.Game.Live.Boards.Contests;

namespace BrindleCove.Game.Live.Boards.Popup;

/// <summary>
/// The player's row. It floats over its place in the list, and at the edge when that is out of sight. On its way to a new place the
/// others make room.
/// </summary>
public sealed class OwnPlace(VirtualList<TournamentMember, BoardContext> list, BoardRow row)
{
    private const float Step = LeaderboardPopup.RowHeight + LeaderboardPopup.RowGap;
    private const float SecondsBeforeMoving = 0.75f;
    private const float MovingSeconds = 1;

    private int _place;
    private float _shown; // between two places while it moves
    private bool _inAnimation;

    public bool IsMoving => _inAnimation;

    /// <summary>Else the row only waits at the edge, while the player reads about others.</summary>
    public bool IsInSight => list.CellOf(_place) != null;

    /// <param name="place">In the list, from 0.</param>
    /// <param name="leads">The list goes there, too.</param>
    public void Set(int place, bool leads)
    {
        Tween.Kill(row);
        (_place, _shown) = (place, place);
        MakeRoom();
        _inAnimation = false;
        if (leads) list.JumpTo(place, 0.5f);
    }

    /// <summary>Shows how far they have come since they looked last.</summary>
    public IEnumerator MoveFrom(int before)
    {
        (_shown, _inAnimation) = (before, true);
        list.JumpTo(before, 0.5f);
        yield return Wait.RealSeconds(SecondsBeforeMoving);
        if (!_inAnimation) yield break;
        if (list.Enabled) list.ScrollTo(_place, MovingSeconds, Ease.InOutCubic, 0.5f); // else they look into a gift there
        Tween.Value(before, _place, MovingSeconds, place => _shown = place).Eased(Ease.InOutCubic).On(row).OnComplete(() =>
        {
            _shown = _place;
            MakeRoom();
            _inAnimation = false;
        });
    }

    public void Follow()
    {
        var (half, height) = (LeaderboardPopup.RowHeight / 2, list.RectTransform.Rect.Height);
        var middle = (_shown * Step) + half - list.Content.AnchoredPosition.Y;
        row.Rect().AnchoredPosition = new(0, -Math.Clamp(middle, half, height - half));
        if (_inAnimation) MakeRoom();
    }

    private void MakeRoom()
    {
        for (var i = 0; i < list.Items.Count; i++)
            if (list.CellOf(i) is LeaderboardListItem cell) cell.Row.Rect().AnchoredPosition = new(0, (i - PlaceOf(i)) * Step);
    }

    /// <summary>Where somebody stands while the player's row is on its way: whoever it has passed steps aside.</summary>
    private float PlaceOf(int index)
    {
        var amongOthers = index < _place ? index : index - 1;
        return amongOthers + Math.Clamp(amongOthers + 1 - _shown, 0, 1);
    }
}
