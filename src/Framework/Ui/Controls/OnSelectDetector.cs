namespace BrindleCove.Framework.Ui.Controls;

/// <summary>Tells when a control is selected.</summary>
public sealed class OnSelectDetector : Component, ISelect
{
    public Action? OnSelectAction;

    public void OnSelect() => OnSelectAction?.Invoke();
}
