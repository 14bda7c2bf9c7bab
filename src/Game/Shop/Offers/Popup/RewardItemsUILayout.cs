using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Shop.Payments.Popup;

namespace BrindleCove.Game.Shop.Offers.Popup;

public enum OfferItemsLayoutType
{
    /// <summary>All things are arranged by their number only.</summary>
    Dynamic = 0,

    /// <summary>Gems and energy get places of their own.</summary>
    Static = 1,
}

/// <summary>How the contents of a small window stand.</summary>
public enum OfferArrangement
{
    /// <summary>One large thing.</summary>
    Single,

    /// <summary>Gems and energy, side by side, the first one higher.</summary>
    GemsAndEnergy,

    /// <summary>Large gems, and everything else below.</summary>
    GemsAndMore,

    /// <summary>The first one large, the others below.</summary>
    SpecialAndOthers,

    /// <summary>All alike.</summary>
    Row,
}

/// <summary>Arranges rewards by how many there are, and of what kind.</summary>
public sealed class RewardItemsUILayout : OfferRewardsUILayout
{
    private const int MostWithGems = 5;

    public OfferItemsLayoutType SelectedLayoutType { get; set; } = OfferItemsLayoutType.Static;
    public RectTransform Large { get; set; } = null!; // all of these are set by the template
    public RectTransform Others { get; set; } = null!;
    public float Width { get; set; }
    public Template<RewardUIElement> PackageRewardBigUI { get; set; } = null!;
    public Template<RewardUIElement> PackageRewardUI { get; set; } = null!;

    public static OfferArrangement Choose(OfferItemsLayoutType layoutType, IReadOnlyList<ExchangeData> rewards, bool isSpecial)
    {
        var hasBoth = rewards.Any(IsGems) && rewards.Any(reward => reward is { Type: ExchangeType.Score, SubType: ScoreType.Energy });
        if (layoutType == OfferItemsLayoutType.Static && hasBoth && rewards.Count <= MostWithGems)
            return rewards.Count == 2 ? OfferArrangement.GemsAndEnergy : OfferArrangement.GemsAndMore;
        return rewards.Count == 1
            ? OfferArrangement.Single
            : isSpecial && rewards.Count > 0 ? OfferArrangement.SpecialAndOthers
            : OfferArrangement.Row;
    }

    protected override void ApplyLayout()
    {
        var special = _packageAttributes.OfferSpecialSprite;
        var arrangement = Choose(SelectedLayoutType, _packageExchanges, !string.IsNullOrEmpty(special));
        IReadOnlyList<ExchangeData> large = arrangement switch
        {
            OfferArrangement.Single or OfferArrangement.GemsAndEnergy => _packageExchanges,
            OfferArrangement.GemsAndMore => [_packageExchanges.First(IsGems)],
            OfferArrangement.SpecialAndOthers => [_packageExchanges[0]],
            _ => [],
        };
        foreach (var reward in large)
        {
            var element = PackageRewardBigUI.Create(Large);
            element.Init(reward);
            if (arrangement is OfferArrangement.Single or OfferArrangement.SpecialAndOthers
                && PackagePictures.Find(special) is { } picture)
                element.Parts.Icon.Sprite = picture;
        }
        if (arrangement == OfferArrangement.GemsAndEnergy) Stagger();
        foreach (var reward in _packageExchanges.Except(large)) AddReward(Others, reward, PackageRewardUI);
        Fit(Others, Width);
        Large.Object.SetActive(large.Count > 0);
        Others.Object.SetActive(_packageExchanges.Count > large.Count);
    }

    private static bool IsGems(ExchangeData reward) => reward is { Type: ExchangeType.Score, SubType: ScoreType.Gem };

    /// <summary>Two large things fill the place better if one stands higher.</summary>
    private void Stagger()
    {
        Large.Object.Get<Row>()!.Spacing = -12;
        Large.LocalScale = new(0.82f);
        for (var i = 0; i < Large.Children.Count; i++)
            foreach (var part in Large.Children[i].Children) part.LocalPosition += new Vector3(0, i == 0 ? 62 : -62, 0);
    }
}
