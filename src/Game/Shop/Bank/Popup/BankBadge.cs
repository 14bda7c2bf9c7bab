using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Shop.Payments;

namespace BrindleCove.Game.Shop.Bank.Popup;

/// <summary>What is scribbled on a scrap of paper at the rim of a card. It has room for one remark.</summary>
public sealed class BankBadge : Component
{
    public LocalizedLabelUI Text { get; set; } = null!; // set by the template

    public void Show(PackageAppData package)
    {
        var key = package.BuyLimit == 1 ? "bank.badge.once"
            : package.BestPrice ? "bank.badge.best"
            : package.MostPopular ? "bank.badge.liked"
            : package.IsSale ? "bank.badge.sale"
            : null;
        Object.SetActive(key != null);
        if (key != null) Text.SetLocalizationTextKey(key);
    }
}
