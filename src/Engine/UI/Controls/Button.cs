using BrindleCove.Engine.Objects;
using BrindleCove.Engine.Input;

namespace BrindleCove.Engine.UI.Controls;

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
