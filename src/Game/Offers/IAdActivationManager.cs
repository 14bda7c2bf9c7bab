using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Offers;

/// <summary>Rewards for watching a film.</summary>
public interface IAdActivationManager
{
    /// <summary>False: whoever has a button for it hides it.</summary>
    bool IsAdActivateable(string adKey);

    /// <summary>The player has seen all films of today.</summary>
    bool IsDailyLimitTimerRunning();

    /// <summary>Seconds until there are new ones.</summary>
    float GetDailyAdLimitCooldown();

    /// <summary>Asks the player, shows the film and calls back when it was seen to its end.</summary>
    /// <param name="adKey">Which film.</param>
    /// <param name="mapItemDefinition">What it opens.</param>
    /// <param name="onComplete">It was seen.</param>
    /// <param name="onCancel">The player would rather not.</param>
    /// <param name="forceConfirmation">Asks also those who don't want to be asked.</param>
    void ShowAdMapItemConfirmationPopup(
        string adKey, MapItemDefinition mapItemDefinition, Action onComplete, Action onCancel, bool forceConfirmation);
}
