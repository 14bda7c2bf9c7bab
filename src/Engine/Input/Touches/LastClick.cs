using System.Numerics;
using BrindleCove.Engine.Objects;
using BrindleCove.Engine.Waiting;

namespace BrindleCove.Engine.Input.Touches;

/// <summary>
/// A click may change what lies under the pointer: a list scrolls, the next row moves up, a window comes. Whoever clicks twice out of habit
/// means nothing of that. What still lies there hears every click.
/// </summary>
internal sealed class LastClick
{
    /// <summary>From the end of a click to the next press. Whoever takes one thing after the other out of a list is slower.</summary>
    private const float SecondsToCome = 0.4f;

    private SceneObject? _clicked;
    private Vector2 _place;
    private double _end = double.NegativeInfinity;

    public void Note(SceneObject clicked, Vector2 place) => (_clicked, _place, _end) = (clicked, place, Time.UnscaledNow + SecondsToCome);

    /// <summary>A press there is the second half of a double click, and was meant for what has lain there.</summary>
    public bool IsRepeatedOn(SceneObject? hit, Vector2 place) => Time.UnscaledNow < _end
        && Vector2.Distance(place, _place) < EventSystem.Trembling * Screen.Size.Y && Handlers.Owner<IPointerClick>(hit) != _clicked;
}
