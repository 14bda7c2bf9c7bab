using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Map.Interaction.Doubts;

/// <summary>What the player had cleared last, and where they clicked for it: whoever clicks there once more may still mean that.</summary>
public sealed class LastOrder
{
    /// <summary>
    /// As a share of the screen's height. As long as it still stands, only a hand that rests there: of two trees that stand close together
    /// both are meant.
    /// </summary>
    private const float SamePlaceWhileStanding = 0.004f;
    private const float RepeatSeconds = 1;

    /// <summary>Later it says nothing, even if nobody has got there yet.</summary>
    private const float LongestSeconds = 10;

    [Inject] private readonly InputWrapper _inputWrapper = null!;
    [Inject] private readonly ICameraController _cameraController = null!;

    private readonly WeakReference<MapItem?> _item = new(null); // its island may go
    private Vector2 _place;
    private Vector3 _ground;
    private double _orderedAt = double.NegativeInfinity;
    private double _doneAt;

    /// <summary>The finger, or the mouse, is still there.</summary>
    public bool IsHere => Vector2.Distance(_place, _inputWrapper.GetTouchPosition())
        < (Time.UnscaledNow < _doneAt ? SamePlaceWhileStanding : EventSystem.Trembling) * Screen.Size.Y;

    /// <summary>Another part of the island lies there now.</summary>
    public bool HasViewMoved =>
        Vector2.Distance(_place, _cameraController.GetCamera().WorldToScreen(_ground)) > EventSystem.Trembling * Screen.Size.Y;

    /// <summary>A click now is only the second half of the one that ordered it.</summary>
    public bool IsRepeated => Time.UnscaledNow - _orderedAt < RepeatSeconds && IsHere;

    /// <summary>The player may still click for it.</summary>
    public bool IsFresh => Time.UnscaledNow < Math.Min(_doneAt + RepeatSeconds, _orderedAt + LongestSeconds);

    /// <summary>Of things that stand there one after the other, each has a price of its own.</summary>
    public bool Was(MapItem item) => _item.TryGetTarget(out var last) && last == item;

    public void Begin(MapItem item)
    {
        _item.SetTarget(item);
        (_place, _orderedAt, _doneAt) = (_inputWrapper.GetTouchPosition(), Time.UnscaledNow, double.PositiveInfinity);
        _ground = _cameraController.GetCamera().OnGround(_place);
    }

    /// <summary>Nobody works on it any more.</summary>
    public void End(MapItem item)
    {
        if (Was(item)) _doneAt = Time.UnscaledNow;
    }
}
