namespace BrindleCove.Game.Economy.Gems;

/// <summary>Whether the player wants to be asked before gems are spent.</summary>
public sealed class GemButtonManager
{
    private const string GEM_SPEND_CONFIRMATION_KEY = "GemSpendConfirmationKey";

    private bool _gemConfirmationEnabled = Preferences.GetInt(GEM_SPEND_CONFIRMATION_KEY, 1) == 1;

    public bool GemConfirmationEnabled
    {
        get => _gemConfirmationEnabled;
        set
        {
            _gemConfirmationEnabled = value;
            Preferences.Set(GEM_SPEND_CONFIRMATION_KEY, value ? 1 : 0);
            Preferences.Flush();
        }
    }
}
