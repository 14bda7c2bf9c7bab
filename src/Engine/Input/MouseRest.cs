using System.Numerics;
using BrindleCove.Engine.Input.Touches;
using BrindleCove.Engine.Objects;
using BrindleCove.Engine.Waiting;

namespace BrindleCove.Engine.Input;

/// <summary>Tells things that the mouse lies still on them, and when it has gone or pressed something.</summary>
internal sealed class MouseRest
{
    private const double SecondsUntilRest = 0.4;

    private Vector2 _place;
    private double _since;
    private bool _hasLooked;
    private SceneObject? _told;

    public void Follow(Vector2 place, bool isPressed, Func<Vector2, SceneObject?> find)
    {
        if (isPressed || place != _place)
        {
            (_place, _since, _hasLooked) = (place, Time.RealNow, isPressed);
            if (_told != null && (isPressed || Handlers.Owner<IMouseRest>(find(place)) != _told)) Leave();
        }
        else if (!_hasLooked && Time.RealNow - _since >= SecondsUntilRest)
        {
            _hasLooked = true;
            Rest(Handlers.Owner<IMouseRest>(find(place)));
        }
    }

    private void Rest(SceneObject? thing)
    {
        if (thing == _told) return;
        Leave();
        _told = thing;
        if (thing != null) Handlers.Tell<IMouseRest, int>(thing, 0, static (handler, _) => handler.OnMouseRest());
    }

    private void Leave()
    {
        // Also if a key has closed its window: it would still believe in the mouse when that opens again.
        if (_told.IsAlive()) Handlers.TellHidden<IMouseRest, int>(_told, 0, static (handler, _) => handler.OnMouseLeave());
        _told = null;
    }
}
