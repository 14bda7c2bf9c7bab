using BrindleCove.MergeGame.Library;

namespace BrindleCove.MergeGame.Clicks;

/// <summary>Switches the buttons round the board, and says whether the board itself may be touched.</summary>
public sealed class ClickManager : MiniGameBaseManager<ClickManager>
{
    private readonly List<MiniBaseButton> _buttons = [];
    private bool _areDisabled;
    private MiniBaseButton? _excludedButton;

    public bool IsColliderClickActive { get; private set; } = true;

    /// <summary>Buttons come when they are first shown, and may find the others switched off.</summary>
    public void RegisterButton(MiniBaseButton button)
    {
        _buttons.Add(button);
        if (_areDisabled) Disable(button);
    }

    public void UnregisterButton(MiniBaseButton button) => _buttons.Remove(button);

    public void DisableAllButtons() => DisableAllButtonsExceptOne(null);

    public void ActivateAllButtons()
    {
        _areDisabled = false;
        foreach (var button in _buttons) button.Enabled = true;
    }

    public void DisableAllButtonsExceptOne(MiniBaseButton? excludedButton)
    {
        (_areDisabled, _excludedButton) = (true, excludedButton);
        foreach (var button in _buttons) Disable(button);
    }

    public void EnableColliderClick() => IsColliderClickActive = true;
    public void DisableColliderClick() => IsColliderClickActive = false;

    private void Disable(MiniBaseButton button)
    {
        if (button.LeadsOut) return;
        if (button != _excludedButton) button.Release();
        button.Enabled = button == _excludedButton;
    }
}
