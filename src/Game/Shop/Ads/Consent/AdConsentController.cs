namespace BrindleCove.Game.Shop.Ads.Consent;

/// <summary>Whether the player is asked anew at the next start.</summary>
public static class AdConsentController
{
    private const string AskForConsentNextStart = nameof(AskForConsentNextStart);

    public static bool CanConsentQuery() => Preferences.GetInt(AskForConsentNextStart) == 1;
    public static void EnableConsentQuery() => Preferences.Set(AskForConsentNextStart, 1);
    public static void DisableConsentQuery() => Preferences.Set(AskForConsentNextStart, 0);
}
