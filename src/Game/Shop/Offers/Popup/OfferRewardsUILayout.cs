using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Game.Common.Decorations;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Shop.Payments;

namespace BrindleCove.Game.Shop.Offers.Popup;

/// <summary>Shows what is in an offer.</summary>
public abstract class OfferRewardsUILayout : Component
{
    [Inject] protected readonly InventoryInfoProvider Icons = null!;

    /// <summary>Called once, when the window opens.</summary>
    public abstract void Init(Offer offer, PackageAppData packageAttributes, IReadOnlyList<ExchangeData> packageExchanges);

    protected static void AddReward(RectTransform place, ExchangeData reward, Template<RewardUIElement> template) =>
        template.Create(place).Init(reward);
}

/// <summary>How the contents of a small window stand.</summary>
public enum OfferArrangement
{
    /// <summary>One thing, as large as there is room.</summary>
    Single,

    /// <summary>Gems and energy, side by side.</summary>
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
    private const int MostBesideGems = 5;

    /// <summary>Gems and energy get places of their own.</summary>
    public bool IsStatic { get; set; } = true; // all of these are set by the template
    public RectTransform Large { get; set; } = null!;
    public RectTransform Others { get; set; } = null!;
    public Template<RewardUIElement> LargeReward { get; set; } = null!;
    public Template<RewardUIElement> PlainReward { get; set; } = null!;

    public static OfferArrangement Choose(bool isStatic, IReadOnlyList<ExchangeData> rewards, bool isSpecial)
    {
        var hasBoth = rewards.Any(IsGems) && rewards.Any(reward => reward is { Type: ExchangeType.Score, SubType: ScoreType.Energy });
        if (isStatic && hasBoth && rewards.Count <= MostBesideGems)
            return rewards.Count == 2 ? OfferArrangement.GemsAndEnergy : OfferArrangement.GemsAndMore;
        return rewards.Count == 1
            ? OfferArrangement.Single
            : isSpecial && rewards.Count > 0 ? OfferArrangement.SpecialAndOthers
            : OfferArrangement.Row;
    }

    public override void Init(Offer offer, PackageAppData packageAttributes, IReadOnlyList<ExchangeData> packageExchanges)
    {
        var special = packageAttributes.OfferSpecialSprite;
        var arrangement = Choose(IsStatic, packageExchanges, !string.IsNullOrEmpty(special));
        IReadOnlyList<ExchangeData> large = arrangement switch
        {
            OfferArrangement.Single or OfferArrangement.GemsAndEnergy => packageExchanges,
            OfferArrangement.GemsAndMore => [packageExchanges.First(IsGems)],
            OfferArrangement.SpecialAndOthers => [packageExchanges[0]],
            _ => [],
        };
        foreach (var reward in large)
        {
            var element = LargeReward.Create(Large);
            element.Init(reward);
            if (arrangement is OfferArrangement.Single or OfferArrangement.SpecialAndOthers
                && OfferTemplates.FindPicture(special) is { } picture)
                element.Parts.Icon.Sprite = picture;
        }
        if (arrangement == OfferArrangement.GemsAndEnergy) Stagger();
        foreach (var reward in packageExchanges.Except(large)) AddReward(Others, reward, PlainReward);
        Large.Object.SetActive(large.Count > 0);
        Others.Object.SetActive(packageExchanges.Count > large.Count);
    }

    private static bool IsGems(ExchangeData reward) => reward is { Type: ExchangeType.Score, SubType: ScoreType.Gem };

    /// <summary>Two large things fill the place better one above the other.</summary>
    private void Stagger()
    {
        Large.Object.Get<Row>()!.Spacing = -12;
        Large.LocalScale = new(0.82f);
        for (var i = 0; i < Large.Children.Count; i++)
            foreach (var part in Large.Children[i].Children) part.LocalPosition += new Vector3(0, i == 0 ? 62 : -62, 0);
    }
}

/// <summary>Presents are few, so all of them are large.</summary>
public sealed class PresentRewardsUILayout : OfferRewardsUILayout
{
    public RectTransform Rewards { get; set; } = null!; // all of these are set by the template
    public Template<RewardUIElement> Reward { get; set; } = null!;

    /// <summary>Where several have to share it, they shrink.</summary>
    public float Width { get; set; }

    public override void Init(Offer offer, PackageAppData packageAttributes, IReadOnlyList<ExchangeData> packageExchanges)
    {
        foreach (var reward in packageExchanges) AddReward(Rewards, reward, Reward);
        Layout.RebuildNow(Rewards);
        Rewards.LocalScale = new(Math.Min(1, Width / Rewards.Rect.Width));
    }
}

/// <summary>A picture that stands for all of it, and the things themselves below.</summary>
public sealed class BasketRewardsUILayout : OfferRewardsUILayout
{
    public Image Picture { get; set; } = null!; // both are set by the template
    public RectTransform Rewards { get; set; } = null!;

    public override void Init(Offer offer, PackageAppData packageAttributes, IReadOnlyList<ExchangeData> packageExchanges)
    {
        Picture.Sprite = OfferTemplates.FindPicture(packageAttributes.OfferSpecialSprite) ?? Pictures.Icon("basket");
        foreach (var reward in packageExchanges) AddReward(Rewards, reward, OfferTemplates.Reward);
    }
}

/// <summary>A decoration in its place, and what else there is.</summary>
public sealed class DecoStagingOfferRewardsUILayout : OfferRewardsUILayout
{
    private const int KeepersSeal = 17410;

    [Inject] private readonly IDecorationEnergy _decorationEnergy = null!;

    public Image Decoration { get; set; } = null!; // all of these are set by the template

    /// <summary>How much energy it gives, as long as it gives any.</summary>
    public AmountParts DecorationReward { get; set; } = null!;
    public IReadOnlyList<AmountParts> OtherRewardSlots { get; set; } = [];

    public override void Init(Offer offer, PackageAppData packageAttributes, IReadOnlyList<ExchangeData> packageExchanges)
    {
        DecorationReward.Root.Object.SetActive(false);
        var sorted = packageExchanges.OrderByDescending(PriorityOf).ToList();
        foreach (var decoration in sorted.Where(reward => reward.Type == ExchangeType.DecorationItem)) Stage(decoration);
        var others = sorted.FindAll(reward => reward.Type != ExchangeType.DecorationItem);
        for (var i = 0; i < OtherRewardSlots.Count; i++)
        {
            var slot = OtherRewardSlots[i];
            slot.Root.Object.SetActive(i < others.Count);
            if (i >= others.Count) continue;
            Icons.SetIcon(slot.Icon, others[i]);
            slot.Text.Text = string.Create(System.Globalization.CultureInfo.InvariantCulture, $"x{others[i].Value}");
        }
    }

    private static int PriorityOf(ExchangeData reward) => reward switch
    {
        { Type: ExchangeType.Score, SubType: ScoreType.Gem } => 100,
        { Type: ExchangeType.Score, SubType: ScoreType.MergeEnergy } => 75,
        { Type: ExchangeType.Score } => 50,
        { Type: ExchangeType.ResourceItem, SubType: KeepersSeal } => 25,
        _ => 0,
    };

    private void Stage(ExchangeData decoration)
    {
        Icons.SetDecorationItemIcon(Decoration, decoration.SubType);
        var energy = _decorationEnergy.GetWholeEnergy(decoration.SubType);
        DecorationReward.Root.Object.SetActive(energy > 0);
        DecorationReward.Text.Text = string.Create(System.Globalization.CultureInfo.InvariantCulture, $"+{energy}");
    }
}
