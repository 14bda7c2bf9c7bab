namespace BrindleCove.Framework.Program.Consent;

public static class ConsentInfo
{
    /// <summary>A date. Raise it when the terms change, and every player is asked again.</summary>
    public const int Revision = 20261226;

    /// <summary>Empty while there is no page on the web: the game then shows its own.</summary>
    public const string PrivacyPolicyUrl = "";

    /// <inheritdoc cref="PrivacyPolicyUrl"/>
    public const string TermsOfServiceUrl = "";
}
