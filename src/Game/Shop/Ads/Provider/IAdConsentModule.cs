namespace BrindleCove.Game.Shop.Ads.Provider;

/// <summary>Asks players what they allow the service that has the films. Both calls answer with what went wrong, or with none.</summary>
public interface IAdConsentModule
{
    bool CanRequestAds { get; }
    AdConsentStatus Status { get; }

    /// <summary>Finds out whether this player has to be asked.</summary>
    void RequestUpdate(Action<string?> callback);

    /// <summary>Asks them. Calls back at once if nobody has to.</summary>
    void ShowFormIfRequired(Action<string?> callback);

    /// <summary>As if they had never answered.</summary>
    void Reset();
}
