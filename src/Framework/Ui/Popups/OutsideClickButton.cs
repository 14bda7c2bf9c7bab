using BrindleCove.Framework.Core.Device;

namespace BrindleCove.Framework.Ui.Popups;

/// <summary>Tells of a press on anything but itself and what is below it.</summary>
public sealed class OutsideClickButton : Component
{
    public CallList onClick { get; } = new();

    protected override void OnUpdate()
    {
        if (InputHelper.NewTouch != null && !IsSelectedInside()) onClick.Invoke();
    }

    private bool IsSelectedInside() => EventSystem.Selected.Alive()?.Transform.IsWithin(Transform) == true;
}
