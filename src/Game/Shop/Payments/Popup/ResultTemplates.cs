/*
 * Builds the three windows that can end a purchase. Register files a maker for each under the name
 * of its popup class, the same name that the popup's data carries. A maker must set the properties
 * that the popup uses in OnStart, since they are null until then. Amounts are built without a
 * number, and ShowMainOf fills them when the contents are known.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Hud;

namespace BrindleCove.Game.Shop.Payments.Popup;

/// <summary>How the end of a purchase looks: gold, teal or coral.</summary>
public static class ResultTemplates
{
    private const int RowsOfContents = 2;
    /// <summary>
    /// Two rows of three make six places. The success popup fills only the places that exist, so a
    /// seventh thing wouldn't be shown.
    /// </summary>
    private const int ContentsInRow = 3;

    /// <summary>Whoever sells more in one package makes room for another row.</summary>
    public const int MostContents = RowsOfContents * ContentsInRow;

    public static void Register()
    {
        Templates.Add(PopupTemplateManager.Path + nameof(PaymentSuccessPopup), MakeSuccess);
        Templates.Add(PopupTemplateManager.Path + nameof(PaymentCanceledPopup), MakeCanceled);
        Templates.Add(PopupTemplateManager.Path + nameof(PaymentFailPopup), MakeFail);
    }

    /// <summary>How much a package holds of its main thing.</summary>
    public static AmountParts PackageAmount(this Builder b, Component parent)
    {
        var row = b.Row(parent, 12);
        var icon = b.Icon(row, "gem", 64);
        var amount = b.Label(row, TextStyle.Number.Sized(52).OneLine, "", 200, 64);
        // Lets the width follow the number, which is still empty here.
        amount.Object.Add<ContentFitter>().Horizontal = true;
        return new(row.Rect(), icon, amount);
    }

    public static void ShowMainOf(
        this AmountParts amount, IReadOnlyList<ExchangeData>? contents, InventoryInfoProvider icons, LocalizationManager texts,
        string sign = "")
    {
        // Only the first entry is shown. With null or an empty list, icon and text stay as they
        // were; the success popup hides this row then.
        if (contents is not [var main, ..]) return;
        icons.SetIcon(amount.Icon, main);
        amount.Text.Text = sign + texts.GetLocalizedNumber(main.Value);
    }

    private static AmountParts SmallAmount(this Builder b, Component parent)
    {
        // Three of these take 486 of the window's 600, before the gaps between them.
        var root = b.Group(parent, "Content").Sized(162, 58);
        var icon = b.Icon(root, "gem", 54).CenteredAt(Align.MiddleLeft, 34, 0);
        return new(root, icon, b.Label(root, TextStyle.Number.Sized(36).Aligned(Align.MiddleLeft).OneLine, "", 92, 48)
            .At(Align.MiddleLeft, 68, 0));
    }

    private static PaymentSuccessPopup MakeSuccess(Builder b)
    {
        var popup = b.Popup<PaymentSuccessPopup>(600, 620, "purchase.done.title", RibbonColor.Gold);
        // The player leaves by the button or by a tap outside, which the popup handles itself.
        popup.Frame().CloseButton.Object.SetActive(false);
        var rays = b.Picture(popup.Frame().Window, Pictures.Ui("sunburst"), 560).CenteredAt(Align.MiddleCenter, 0, 20);
        rays.Color = Color.White.WithAlpha(0.6f);
        rays.Transform.SiblingIndex = 1; // on the paper, behind everything else
        popup.PackageIconContainer = b.Group(popup.Body, "Package").Sized(300, 270);
        // Both this row and the grid below are built, and the popup picks by count: this one for a
        // single thing, the grid for more, neither for none.
        popup.Amount = b.PackageAmount(popup.Body);
        var contents = b.Column(popup.Body, 8);
        popup.ContentsRoot = contents.Rect();
        // The spread runs the query once and keeps the result; left as a query, each pass over it
        // would build new rows. A row gets its three places before the next is made, so the list
        // runs from left to right, then down.
        popup.Contents = [.. Enumerable.Range(0, RowsOfContents).Select(_ => b.Row(contents, 8))
            .SelectMany(row => Enumerable.Range(0, ContentsInRow).Select(_ => b.SmallAmount(row)))];
        popup.AcceptButton = popup.OkButton = b.Button(popup.Footer, ButtonColor.Green, "purchase.done.button", 280, 88);
        popup.Confetti = b.ConfettiShower(popup);
        popup.Confetti.CenteredAt(Align.UpperCenter, 0, -40);
        return popup;
    }

    private static PaymentCanceledPopup MakeCanceled(Builder b)
    {
        var popup = b.Popup<PaymentCanceledPopup>(600, 0, "purchase.cancelled.title", RibbonColor.Teal);
        b.PerchHen(popup);
        popup.Frame().CloseButton.Object.SetActive(false);
        b.Text(popup.Body, TextStyle.Hint, "purchase.cancelled.text");
        popup.AcceptButton = popup.OkButton = b.Button(popup.Footer, ButtonColor.Green, "verb.allright", 260);
        return popup;
    }

    private static PaymentFailPopup MakeFail(Builder b)
    {
        var popup = b.Popup<PaymentFailPopup>(540, 0, "purchase.failed.title", footer: false);
        popup.Frame().CloseButton.Object.SetActive(false);
        b.Icon(popup.Body, "warning", 120);
        // Empty because the words depend on the popup's data, which OnStart reads.
        popup.Message = b.Text(popup.Body, TextStyle.Body, "");
        b.Text(popup.Body, TextStyle.Small, "purchase.failed.goon");
        // Made after the texts and stretched over the window, so that it lies on top and catches
        // the taps. It is invisible, and stands in for the footer button that this window doesn't
        // have.
        var cover = b.New<Image>("Anywhere", popup.Frame().Window).Filling();
        cover.Color = Color.Clear;
        popup.AcceptButton = popup.Anywhere = cover.Object.Add<Button>();
        return popup;
    }
}
