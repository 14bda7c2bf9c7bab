using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Shop.Ads;

/// <summary>Rewards for watching a film. Each place that offers one has a key, see <see cref="AdKeys"/>.</summary>
public interface IAdActivationManager : IService
{
    /// <summary>There are films at all on this machine and in this session.</summary>
    bool AdsAvailable();

    /// <summary>The machine is strong enough for films. If not, whoever would offer one leaves no place for it.</summary>
    bool IsDeviceAdCompatible();

    /// <summary>False: no film can be offered there now.</summary>
    bool IsAdActivateable(string adKey);

    /// <summary>The place has paid, and stays closed for a while.</summary>
    bool IsTimerRunning(string adKey);

    /// <summary>
    /// Seconds until the place opens again: after its last film, or on the next day if all of today's are seen. 0 if it is closed for
    /// another reason.
    /// </summary>
    float GetSecondsToNextFilm(string adKey);

    /// <summary>From which level on there are films at this place; 0 if the player has it.</summary>
    int GetLevelAhead(string adKey);

    /// <summary>
    /// Closes the place for its while. Whoever has paid a reward there calls this, unless the place itself goes for a while, as chests do
    /// and the button in the dock.
    /// </summary>
    void InitCustomTimeRegister(string adKey);

    /// <summary>It is known when the next day's films come, whether or not any of today's are left.</summary>
    bool IsDailyLimitTimerRunning();

    /// <summary>Seconds until then.</summary>
    float GetDailyAdLimitCooldown();

    /// <summary>
    /// Shows the film without asking whether the player wants one. Nobody is called back if there is none, or if it isn't seen to its end.
    /// </summary>
    void ShowAd(string adKey, Action completeCallback);

    /// <summary>Asks the player, unless the content's settings leave that out, and shows the film.</summary>
    /// <param name="adKey">Whose film.</param>
    /// <param name="completeAction">It was seen to its end: gives the reward.</param>
    /// <param name="cancelAction">The player says no. Not called if they only click beside the question.</param>
    /// <param name="forcedConfirmationEnable">Asks whatever the settings say.</param>
    void ShowAdConfirmationPopUp(string adKey, Action completeAction, Action? cancelAction = null, bool forcedConfirmationEnable = false);

    /// <summary>As <see cref="ShowAdConfirmationPopUp"/>, and the question shows what the item would give.</summary>
    void ShowAdMapItemConfirmationPopup(
        string adKey, MapItemDefinition adMapItem, Action completeAction, Action? cancelAction = null,
        bool forcedConfirmationEnable = false);
}
