namespace BrindleCove.Framework.Program.Consent;

/// <summary>The player is being asked (false), or has accepted (true).</summary>
public sealed record ConsentSignal(bool IsConsentGiven);
