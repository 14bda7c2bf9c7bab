/*
 * Fills the text panel beside the cards from one DecorationItemViewData. Show is the way in and
 * sets the labels, rewards and unlock notice anew on each call with an item. It takes what the
 * decoration is from its info, and how many gifts are left from its model if there is one.
 */
using System.Globalization;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Decorations.Popup;

/// <summary>Name and story of the chosen decoration, what it gives, and what it waits for.</summary>
public sealed class DecorationInfoArea : Component
{
    [Inject] private readonly IDecorationManager _decorationManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly IslandNames _islandNames = null!;

    public Label HeaderText { get; set; } = null!; // all of these are set by the template
    public Label InfoText { get; set; } = null!;
    public SceneObject ClaimableInfo { get; set; } = null!;
    public IReadOnlyList<DecorationGiftParts> ClaimRewards { get; set; } = [];
    public Label ClaimLimitText { get; set; } = null!;
    public SceneObject UnlockObj { get; set; } = null!;
    public Label UnlockText { get; set; } = null!;

    /// <param name="item">None: nothing is chosen.</param>
    /// <param name="canChoose">There is something to choose from.</param>
    public void Show(DecorationItemViewData? item, bool canChoose)
    {
        // With nothing chosen the panel stays only as an invitation to choose; if there are no
        // cards either, it disappears.
        Object.SetActive(item != null || canChoose);
        if (item == null)
        {
            (HeaderText.Text, InfoText.Text) = (Text("decorations.choose"), Text("decorations.choose.text"));
            ClaimableInfo.SetActive(false);
            UnlockObj.SetActive(false);
            return;
        }

        var info = item.DecorationItemInfo;
        HeaderText.Text = Text(info.NameTranslationKey);
        InfoText.Text = Text(info.DescTranslationKey);
        ClaimableInfo.SetActive(info.IsClaimable && info.Rewards.Count > 0);
        // Runs over the parts of the template, not the rewards: with three parts and two rewards
        // the third part is hidden, and rewards beyond the number of parts aren't shown.
        for (var i = 0; i < ClaimRewards.Count; i++)
        {
            ClaimRewards[i].Root.Object.SetActive(i < info.Rewards.Count);
            if (i >= info.Rewards.Count) continue;
            _inventoryInfoProvider.SetIcon(ClaimRewards[i].ClaimRewardIcon, info.Rewards[i]);
            ClaimRewards[i].ClaimAmountText.Text = "+" + Number(info.Rewards[i].Value);
        }

        // An owned copy shows what it has left, down to 0. Without a copy the full limit is shown,
        // as a new one would have.
        ClaimLimitText.Text = Text("decoration.info.claimable.limit.label", "count",
            Number(item.DecorationItemModel?.RemainClaimLimit ?? info.Limit));

        UnlockObj.SetActive(!IsUnlocked(info));
        UnlockText.Text = info.DecorationItemCategory switch
        {
            DecorationItemCategory.Event => Text("decoration.unlock.event"),
            DecorationItemCategory.GoldPass => Text("decoration.unlock.goldpass"),
            DecorationItemCategory.Expedition => Text("decoration.unlock.expedition", "expedition", _islandNames.Of(info.MapIndex)),
            _ => Text("decoration.unlock.level", "level", Number(info.LevelLimit)),
        };
    }

    /// <summary>
    /// Owning the type is enough in any category. Otherwise only a Sale decoration that can be
    /// bought now counts as unlocked, so one still to be won shows its hint.
    /// </summary>
    private bool IsUnlocked(DecorationItemInfo info) => _decorationManager.IsDecorationItemBought(info.Type)
        || (info.DecorationItemCategory == DecorationItemCategory.Sale && _decorationManager.IsForSaleNow(info));

    /// <summary>
    /// Replacements come in pairs, name before value, such as "level" and then "12".
    /// </summary>
    private string Text(string key, params string[] replacements) => _localizationManager.GetLocalizedString(key, replacements);
    private static string Number(int value) => value.ToString(CultureInfo.InvariantCulture);
}

/// <summary>One of the things that a decoration gives.</summary>
public sealed record DecorationGiftParts(RectTransform Root, Image ClaimRewardIcon, Label ClaimAmountText);
