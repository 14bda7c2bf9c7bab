using BrindleCove.Framework.Backend.Users;

namespace BrindleCove.Game.Economy.Gems;

/// <summary>Whether the player wants to be asked before gems are spent.</summary>
public sealed class GemButtonManager
{
    private const string GEM_SPEND_CONFIRMATION_KEY = "GemSpendConfirmationKey";

    [Inject] private readonly PlayerPreferences _playerPreferences = null!;

    public bool GemConfirmationEnabled
    {
        get => _playerPreferences.GetInt(GEM_SPEND_CONFIRMATION_KEY, 1) == 1;
        set
        {
            _playerPreferences.Set(GEM_SPEND_CONFIRMATION_KEY, value ? 1 : 0);
            Preferences.Flush();
        }
    }
}
