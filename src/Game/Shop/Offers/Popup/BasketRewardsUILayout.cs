using BrindleCove.Framework.Data;
using BrindleCove.Game.Shop.Payments;
using BrindleCove.Game.Shop.Payments.Popup;

namespace BrindleCove.Game.Shop.Offers.Popup;

/// <summary>A picture that stands for all of it, and the things themselves below.</summary>
public sealed class BasketRewardsUILayout : OfferRewardsUILayout
{
    public Image Picture { get; set; } = null!; // all of these are set by the template
    public RectTransform Rewards { get; set; } = null!;
    public float Width { get; set; }

    public override void Init(PackageAppData packageAttributes, IReadOnlyList<ExchangeData> packageExchanges)
    {
        Picture.Sprite = PackagePictures.Find(packageAttributes.OfferSpecialSprite) ?? Pictures.Icon("basket");
        foreach (var reward in packageExchanges) AddReward(Rewards, reward, OfferTemplates.Reward);
        Fit(Rewards, Width);
    }
}
