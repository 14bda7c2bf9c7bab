/*
 * Shows a package as one staged decoration and a row of other rewards. ApplyLayout sorts the
 * rewards by PriorityOf, hands decorations to Stage, and fills the slots with the rest.
 */
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Decorations;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Shop.Offers.Popup;

/// <summary>A decoration in its place, and what else there is.</summary>
public sealed class DecoStagingOfferRewardsUILayout : OfferRewardsUILayout
{
    [Inject] private readonly IDecorationEnergy _decorationEnergy = null!;

    public Image Decoration { get; set; } = null!; // all of these are set by the template

    /// <summary>How much energy it gives, as long as it gives any.</summary>
    public AmountParts DecorationReward { get; set; } = null!;
    public IReadOnlyList<AmountParts> OtherRewardSlots { get; set; } = [];

    protected override void ApplyLayout()
    {
        // Stage runs only if there is a decoration, so without one the energy label has to be
        // hidden here.
        DecorationReward.Root.Object.SetActive(false);
        var sorted = _packageExchanges.OrderByDescending(PriorityOf).ToList();
        foreach (var decoration in sorted.Where(reward => reward.Type == ExchangeType.DecorationItem)) Stage(decoration);
        var others = sorted.FindAll(reward => reward.Type != ExchangeType.DecorationItem);
        // Counts slots, not rewards. With three slots, two rewards leave the last slot hidden, and
        // of four the lowest in rank is not shown.
        for (var i = 0; i < OtherRewardSlots.Count; i++)
        {
            var slot = OtherRewardSlots[i];
            slot.Root.Object.SetActive(i < others.Count);
            if (i >= others.Count) continue;
            Icons.SetIcon(slot.Icon, others[i]);
            slot.Text.Text = string.Create(CultureInfo.InvariantCulture, $"x{others[i].Value}");
        }
    }

    /// <summary>
    /// The first arm that fits wins, so the two named scores must stand before the general one.
    /// Equal ranks keep the order of the package.
    /// </summary>
    private static int PriorityOf(ExchangeData reward) => reward switch
    {
        { Type: ExchangeType.Score, SubType: ScoreType.Gem } => 100,
        { Type: ExchangeType.Score, SubType: ScoreType.MergeEnergy } => 75,
        { Type: ExchangeType.Score } => 50,
        { Type: ExchangeType.ResourceItem, SubType: GoodsIds.KeepersSeal } => 25,
        _ => 0,
    };

    private void Stage(ExchangeData decoration)
    {
        Icons.SetDecorationItemIcon(Decoration, decoration.SubType);
        var energy = _decorationEnergy.GetWholeEnergy(decoration.SubType);
        // A decoration that gives no energy shows no label, instead of "+0".
        DecorationReward.Root.Object.SetActive(energy > 0);
        DecorationReward.Text.Text = string.Create(CultureInfo.InvariantCulture, $"+{energy}");
    }
}
