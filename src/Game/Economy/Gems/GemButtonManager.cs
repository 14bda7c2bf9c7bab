using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Economy.Gems;

/// <summary>Whether the player wants to be asked before gems are spent.</summary>
public sealed class GemButtonManager
{
    private const string GEM_SPEND_CONFIRMATION_KEY = "GemSpendConfirmationKey";

    [Inject] private readonly PlayerChoices _playerChoices = null!;

    public bool GemConfirmationEnabled
    {
        get => _playerChoices.IsOn(GEM_SPEND_CONFIRMATION_KEY, usual: true);
        set => _playerChoices.Set(GEM_SPEND_CONFIRMATION_KEY, value);
    }
}
