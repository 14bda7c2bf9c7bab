using BrindleCove.Game.Economy.Rewards.Popup;

namespace BrindleCove.Game.Shop.Offers.Popup;

/// <summary>Presents are few, so all of them are large.</summary>
public sealed class PresentRewardsUILayout : OfferRewardsUILayout
{
    public RectTransform Rewards { get; set; } = null!; // all of these are set by the template
    public Template<RewardUIElement> Reward { get; set; } = null!;
    public float Width { get; set; }

    protected override void ApplyLayout()
    {
        foreach (var reward in _packageExchanges) AddReward(Rewards, reward, Reward);
        Fit(Rewards, Width);
    }
}
