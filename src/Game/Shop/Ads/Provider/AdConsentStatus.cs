namespace BrindleCove.Game.Shop.Ads.Provider;

/// <summary>Whether a service for films has to ask what the player allows, and whether it has.</summary>
public enum AdConsentStatus
{
    /// <summary>It hasn't looked yet.</summary>
    Unknown,
    NotRequired,
    Required,
    Obtained,
}
