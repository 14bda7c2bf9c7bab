namespace BrindleCove.Framework.Ui.Popups;

/// <summary>Tells of a press on anything but itself and what is below it.</summary>
public sealed class OutsideClickButton : Component
{
    public CallList onClick { get; } = new();

    protected override void OnUpdate()
    {
        if (Input.ButtonDown(0) && !IsSelectedInside()) onClick.Invoke();
    }

    private bool IsSelectedInside() => EventSystem.Selected.Alive()?.Transform.IsWithin(Transform) == true;
}
