using BrindleCove.Game.Shop.Payments.Popup;

namespace BrindleCove.Game.Shop.Offers.Popup;

/// <summary>A picture that stands for all of it, and the things themselves below.</summary>
public sealed class BasketRewardsUILayout : OfferRewardsUILayout
{
    public Image Picture { get; set; } = null!; // all of these are set by the template
    public RectTransform Rewards { get; set; } = null!;
    public float Width { get; set; }

    protected override void ApplyLayout()
    {
        Picture.Sprite = PackagePictures.Find(_packageAttributes.OfferSpecialSprite) ?? Pictures.Icon("basket");
        foreach (var reward in _packageExchanges) AddReward(Rewards, reward, OfferTemplates.Reward);
        Fit(Rewards, Width);
    }
}
