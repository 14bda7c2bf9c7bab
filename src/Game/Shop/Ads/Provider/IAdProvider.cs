namespace BrindleCove.Game.Shop.Ads.Provider;

/// <summary>
/// Who has the films. Whoever puts a class of this kind round a service for advertisements binds it in the place of <see
/// cref="CoveFilms"/>, and another one as <see cref="IAdConsentModule"/>: those films never ask anybody.
/// </summary>
public interface IAdProvider
{
    /// <param name="adUnitIdentifier">By which the service knows our films. See <see cref="AdUnits"/>.</param>
    void Init(string adUnitIdentifier);

    /// <summary>A film is here and can be shown at once.</summary>
    bool IsRewardAdAvailable();

    /// <summary>False, and nobody is called, if there is none.</summary>
    bool ShowRewardAd();

    /// <summary>Fetches the next film. If that fails, <see cref="AdLoadNoFillSignal"/> tells.</summary>
    void LoadAd();

    /// <summary>The next film was seen to its end.</summary>
    void SetRewardCallback(Action action);

    /// <summary>A film has left the screen, seen or not.</summary>
    void SetHiddenCallback(Action action);
}

/// <summary>By which a service knows films that pay, and films for the makers.</summary>
/// <param name="Production">For players.</param>
/// <param name="Test">For staff, unless they want to see what players see.</param>
/// <param name="TestAdsForEveryone">Until the service has allowed the first ones.</param>
public sealed record AdUnits(string Production, string Test, bool TestAdsForEveryone);
