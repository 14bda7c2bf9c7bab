/*
 * Shows one reward as an icon with an amount. The template stores the three possible icons on the
 * item, and Show picks one by the reward's subtype, so it has to be called after the item is
 * created.
 */
using System.Globalization;
using BrindleCove.Framework.Data;

namespace BrindleCove.Framework.Ui.SoftReset;

/// <summary>One of the presents for a new beginning.</summary>
public sealed class SoftDataResetPopupItem : Component
{
    public static readonly Template<SoftDataResetPopupItem> Template = new(nameof(SoftDataResetPopupItem), b =>
    {
        var item = b.New<SoftDataResetPopupItem>(nameof(SoftDataResetPopupItem)).Sized(146, 164);
        (item.CoinSprite, item.GemSprite, item.EnergySprite) = (Pictures.Icon("coin"), Pictures.Icon("gem"), Pictures.Icon("energy"));
        (_, item.RewardIcon, item.AmountText) = b.RewardItem(item, null, "");
        return item;
    });

    public Sprite? CoinSprite; // all of these are set by the template
    public Sprite? GemSprite;
    public Sprite? EnergySprite;
    public Image RewardIcon = null!;
    public Label AmountText = null!;

    public void Show(ExchangeData reward)
    {
        // Any other subtype gives the icon its own sprite back, so the picture stays as it was.
        RewardIcon.Sprite = reward.SubType switch
        {
            ScoreType.Coin => CoinSprite,
            ScoreType.Gem => GemSprite,
            ScoreType.Energy => EnergySprite,
            _ => RewardIcon.Sprite,
        };
        // The same in every locale, without group separators: 1500 becomes "1500".
        AmountText.Text = reward.Value.ToString(CultureInfo.InvariantCulture);
    }
}
