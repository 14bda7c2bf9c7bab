namespace BrindleCove.Framework.Ui.Buttons;

/// <summary>
/// Whoever clicks twice out of habit means one thing: it isn't bought twice, and nothing behind it is touched. The engine cares for what
/// takes the place of a clicked control at once; this is for a control that stays, and for what comes later or on the map.
/// </summary>
public sealed class SecondClick
{
    public const float SecondsToCome = 0.5f;

    private TouchTime? _first;
    private Vector2 _place;

    /// <summary>A click now belongs to the one before.</summary>
    public bool IsDue => _first?.IsDoubleClick(SecondsToCome) == true;

    /// <summary>The first click has done what it was meant for.</summary>
    public void Await() => _first = TouchTime.Now;

    /// <summary>The same where only a click on the same spot belongs to it.</summary>
    public void AwaitAt(Vector2 place)
    {
        _place = place;
        Await();
    }

    /// <summary>A click there belongs to the one before, as far as a hand keeps still between the two.</summary>
    public bool IsDueAt(Vector2 place) => IsDue && Vector2.Distance(place, _place) < EventSystem.Trembling * Screen.Size.Y;

    /// <summary>
    /// For a button that opens something and closes it again, or two that take each other's place: a double click does only one of the two.
    /// </summary>
    public Action LeftOutOf(Action onClick) => () =>
    {
        if (IsDue) return;
        Await();
        onClick();
    };
}
