using BrindleCove.Engine.Input;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.UI.Controls;

/// <summary>Tells its listeners of clicks, as long as it can interact. Calls of <see cref="Clicked"/> by code always arrive.</summary>
public class Button : Selectable, IPointerClick, ISubmit
{
    public CallList Clicked { get; } = new();

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (CanInteract) Clicked.Invoke();
    }

    public virtual void OnSubmit()
    {
        if (CanInteract) Clicked.Invoke();
    }
}
