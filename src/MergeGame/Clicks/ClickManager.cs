using BrindleCove.MergeGame.Library;

namespace BrindleCove.MergeGame.Clicks;

/// <summary>Switches the buttons round the board, and says whether the board itself may be touched.</summary>
public sealed class ClickManager : MiniGameBaseManager<ClickManager>
{
    private readonly List<MiniBaseButton> _buttons = [];

    public bool IsColliderClickActive { get; private set; } = true;

    public void RegisterButton(MiniBaseButton button) => _buttons.Add(button);
    public void UnregisterButton(MiniBaseButton button) => _buttons.Remove(button);

    public void DisableAllButtons() => DisableAllButtonsExceptOne(null);

    public void ActivateAllButtons()
    {
        foreach (var button in _buttons) button.Enabled = true;
    }

    public void DisableAllButtonsExceptOne(MiniBaseButton? excludedButton)
    {
        foreach (var button in _buttons.Where(button => !button.LeadsOut))
        {
            if (button != excludedButton) button.Release();
            button.Enabled = button == excludedButton;
        }
    }

    public void EnableColliderClick() => IsColliderClickActive = true;
    public void DisableColliderClick() => IsColliderClickActive = false;
}
