namespace BrindleCove.Engine.Input;

// A component asks for an event by its interface. The event goes to the nearest object that has such a component,
// from what was hit upwards. But IPointerUp and IPointerHeld follow the press, and IBeginDrag and IEndDrag follow IDrag,
// to the object that got it. What a click brings under the pointer in the interface hears nothing of the second half of
// a double click, unless that drags it. On the map it hears all.

public interface IPointerDown { void OnPointerDown(PointerEvent e); }
public interface IPointerUp { void OnPointerUp(PointerEvent e); }

/// <summary>Pressed and released over the same object, without a drag of another one between.</summary>
public interface IPointerClick { void OnPointerClick(PointerEvent e); }

/// <summary>Every frame while a press lasts, whether the finger moves or not.</summary>
public interface IPointerHeld { void OnPointerHeld(PointerEvent e); }

public interface IBeginDrag { void OnBeginDrag(PointerEvent e); }
public interface IDrag { void OnDrag(PointerEvent e); }
public interface IEndDrag { void OnEndDrag(PointerEvent e); }

/// <summary>Something was let go over this object; <see cref="PointerEvent.Pressed"/> is what was dragged.</summary>
public interface IDrop { void OnDrop(PointerEvent e); }

public interface IScroll { void OnScroll(PointerEvent e); }

/// <summary>The mouse lies still on this object for a moment, without a button held; then it moves off or presses something.</summary>
public interface IMouseRest
{
    void OnMouseRest();
    void OnMouseLeave();
}

public interface ISelect { void OnSelect(); }
public interface IDeselect { void OnDeselect(); }

/// <summary>The Enter key while this object is <see cref="EventSystem.Focused"/>.</summary>
public interface ISubmit { void OnSubmit(); }
