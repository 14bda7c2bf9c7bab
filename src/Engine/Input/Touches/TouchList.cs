using System.Numerics;
using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.Input.Touches;

/// <summary>
/// The touches of a frame, the oldest first. A touch begins in one frame, moves in another and ends in a third, even if all
/// of it reached us together, because game code looks once per frame.
/// </summary>
internal sealed class TouchList
{
    private readonly List<Touch> _touches = [];
    private readonly List<PlatformEvent.Pointer> _waiting = [];
    private readonly List<PlatformEvent.Pointer> _taken = [];
    private readonly HashSet<int> _busy = [];

    public IReadOnlyList<Touch> Current => _touches;

    /// <summary>A finger or the mouse is down or about to be; those that the wheel made don't count.</summary>
    public bool HasFingers => _waiting.Exists(static pointer => pointer.Id < PinchMaker.FirstId)
        || _touches.Exists(static touch => touch is { IsOver: false, IsOfPinch: false });

    public void Add(PlatformEvent.Pointer happened) => _waiting.Add(happened);

    /// <summary>Also those that are only about to begin: one press may reach us together with the loss of the window.</summary>
    public void CancelAll()
    {
        var begun = _waiting.FindAll(static pointer => pointer.Phase == TouchPhase.Began);
        foreach (var touch in _touches)
        {
            if (touch.IsOver) continue;
            Add(new PlatformEvent.Pointer(touch.Id, TouchPhase.Canceled, touch.Position));
        }
        foreach (var pointer in begun) Add(pointer with { Phase = TouchPhase.Canceled });
    }

    public void StartFrame()
    {
        _touches.RemoveAll(static touch => touch.IsOver);
        for (var i = 0; i < _touches.Count; i++) _touches[i] = _touches[i] with { Delta = default, Phase = TouchPhase.Stationary };
        if (_waiting.Count == 0) return;

        _taken.Clear();
        _taken.AddRange(_waiting);
        _waiting.Clear();
        _busy.Clear();
        foreach (var happened in _taken) Apply(happened);
    }

    private void Apply(PlatformEvent.Pointer happened)
    {
        if (_busy.Contains(happened.Id) || HasToWait(happened))
        {
            _busy.Add(happened.Id); // what follows stays behind it
            _waiting.Add(happened);
            return;
        }

        var index = IndexOf(happened.Id);
        if (happened.Phase == TouchPhase.Began)
        {
            if (index >= 0) return;
            _touches.Add(new Touch(happened.Id, happened.Position, Vector2.Zero, TouchPhase.Began));
            _busy.Add(happened.Id);
        }
        else if (index >= 0)
        {
            Follow(index, happened);
        }
    }

    /// <summary>Beside the two of the wheel it would be a third one, and no click.</summary>
    private bool HasToWait(PlatformEvent.Pointer happened) => happened is { Phase: TouchPhase.Began, Id: < PinchMaker.FirstId }
        && _touches.Exists(static touch => touch.IsOfPinch);

    /// <summary>Without garbage, as every move of a finger asks for it.</summary>
    private int IndexOf(int id)
    {
        for (var i = 0; i < _touches.Count; i++)
        {
            if (_touches[i].Id == id) return i;
        }

        return -1;
    }

    private void Follow(int index, PlatformEvent.Pointer happened)
    {
        var touch = _touches[index];
        var delta = touch.Delta + happened.Position - touch.Position;
        var phase = happened.Phase;
        if (phase is TouchPhase.Moved or TouchPhase.Stationary) phase = delta == Vector2.Zero ? TouchPhase.Stationary : TouchPhase.Moved;
        else _busy.Add(happened.Id);
        if (phase == TouchPhase.Ended && delta != Vector2.Zero)
        {
            _waiting.Add(happened);
            phase = TouchPhase.Moved;
        }

        _touches[index] = touch with { Position = happened.Position, Delta = delta, Phase = phase };
    }
}
