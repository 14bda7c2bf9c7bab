namespace BrindleCove.Game.Shop.Ads;

/// <summary>Has films. The cove's own are always there; those of a service might have to be fetched.</summary>
public interface IAdProvider
{
    bool IsRewardAdAvailable();

    /// <summary>False, and nobody is called, if there is none.</summary>
    /// <param name="onReward">It was seen to its end.</param>
    bool ShowRewardAd(Action onReward);
}
