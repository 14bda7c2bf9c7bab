using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Shop.Payments;

namespace BrindleCove.Game.Shop.Bank.Popup;

/// <summary>The ribbon on the rim of a card. It has room for one remark.</summary>
public sealed class BankBadge : Component
{
    public Image Ribbon { get; set; } = null!; // both are set by the template
    public LocalizedLabelUI Text { get; set; } = null!;

    public void Show(PackageAppData package)
    {
        (string Piece, Color Line, string Key)? look =
            package.BuyLimit == 1 ? ("ribbon-small-gold", Ink.OnGold, "bank.badge.once")
            : package.BestPrice ? ("ribbon-small-purple", Ink.OnPurple, "bank.badge.best")
            : package.MostPopular ? ("ribbon-small-teal", Ink.OnTeal, "bank.badge.liked")
            : package.IsSale ? ("ribbon-small", Ink.OnCoral, "bank.badge.sale")
            : null;
        Object.SetActive(look != null);
        if (look is not var (piece, line, key)) return;
        Ribbon.Sprite = Pictures.Ui(piece);
        Text.TargetLabel!.Outline = Ink.Line(line);
        Text.SetLocalizationTextKey(key);
    }
}
