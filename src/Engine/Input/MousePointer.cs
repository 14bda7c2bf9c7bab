using System.Numerics;
using BrindleCove.Engine.Input.Touches;
using BrindleCove.Engine.Objects;
using BrindleCove.Engine.UI.Controls;

namespace BrindleCove.Engine.Input;

/// <summary>Makes a hand of the mouse over what a click would press.</summary>
internal sealed class MousePointer
{
    /// <summary>Under a mouse that rests, buttons come and go, too.</summary>
    private const int FramesBetweenLooks = 10;

    private Vector2 _place;
    private int _frames;
    private bool _isHand;

    /// <returns>What it is from now on, if that changes.</returns>
    public bool? Follow(Vector2 place, Func<Vector2, SceneObject?> find)
    {
        if (place == _place && ++_frames < FramesBetweenLooks) return null;
        (_place, _frames) = (place, 0);
        var isHand = Handlers.Owner<Selectable>(find(place))?.Get<Selectable>() is { CanInteract: true };
        if (isHand == _isHand) return null;
        _isHand = isHand;
        return isHand;
    }
}
