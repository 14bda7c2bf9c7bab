/*
 * Builds the cave's token shop and its help: templates for a gem pack, a film offer and a row of
 * chances, and the two popups that use them. The builders only create the parts and assign them to
 * the components; texts, prices and clicks are filled in later by the components' own Init,
 * OnStart or Show. The Piles table decides both how many packs there are and how each is pictured.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Live.Frame;
using BrindleCove.Game.Shop.Ads;
using BrindleCove.Game.Shop.Ads.Popup;

namespace BrindleCove.Game.Live.Cave.Tokens;

/// <summary>How tokens are offered, and how the cave explains itself.</summary>
public static class ShopTemplates
{
    private const float CardWidth = 246;
    private const float CardHeight = 316;
    private const float RowWidth = 500;

    /// <summary>For each pack, the smallest first: where the tokens of its pile lie, and how large they are.</summary>
    private static readonly (float X, float Y, float Size)[][] Piles =
        [[(0, 0, 124)], [(-30, 0, 108), (30, 0, 108)], [(-44, 6, 80), (44, 6, 80), (0, -8, 88)]];

    /// <summary>
    /// SlotShopPopup creates an item for each order from 1 up to this, now 3. A further row in
    /// Piles therefore adds a pack, and SlotShopItem reads its amount and price by the new order.
    /// </summary>
    public static int Packs => Piles.Length;

    public static Template<SlotShopItem> Pack { get; } = new("SlotPack", b =>
    {
        // 40 higher than the card, 356 against 316; ShopCard puts the card at the top, so the
        // spare room lies below it.
        var item = b.New<SlotShopItem>("SlotPack").Sized(CardWidth, CardHeight + 40);
        var card = b.ShopCard(item, out var place);
        // All the piles are built in the same place, and SlotShopItem.Init leaves only its own
        // active. The range starts at 1 because Pile counts sizes from 1.
        item.Images = [.. Enumerable.Range(1, Piles.Length).Select(size => b.Pile(place, size))];
        item.SlotText = b.Label(card, TextStyle.Number.Sized(42).OneLine, "", 200, 50).CenteredAt(Align.LowerCenter, 0, 78);
        item.PurchaseButton = b.GemButton<GemButton>(card, 184, 76).CenteredAt(Align.LowerCenter, 0, 14);
        return item;
    });

    public static Template<SlotShopAdItem> Film { get; } = new("SlotFilm", b =>
    {
        var item = b.New<SlotShopAdItem>("SlotFilm").Sized(CardWidth, CardHeight + 40);
        var card = b.ShopCard(item, out var place);
        // The film has just one picture, so unlike a pack it keeps no list to switch between.
        b.Pile(place, 1);
        item.AmountText = b.Label(card, TextStyle.Number.Sized(42).OneLine, "", 200, 50).CenteredAt(Align.LowerCenter, 0, 78);
        item.WatchButton = b.FilmButton<RewardedAdButton>(card, 208, 76).CenteredAt(Align.LowerCenter, 0, 14);
        return item;
    });

    public static Template<ChanceRow> Chance { get; } = new("Chance", b =>
    {
        var row = b.New<ChanceRow>("Chance").Sized(RowWidth, 112);
        var ground = b.Inset(row, RowWidth, 112).At(Align.MiddleCenter);
        row.Icon = b.Picture(ground, null, 66).CenteredAt(Align.MiddleLeft, 62, 0);
        var lines = b.Column(ground, 0, Align.MiddleLeft).At(Align.MiddleLeft, 118, 0);
        // One line each for one, two and three of a symbol. They start at 118 and are 500 - 140 =
        // 360 wide, which leaves 22 at the right. ChanceRow.Show hides those that get no text.
        row.Lines = [.. Enumerable.Range(0, 3)
            .Select(_ => b.Label(lines, TextStyle.Small.Aligned(Align.MiddleLeft).OneLine, "", RowWidth - 140, 30))];
        return row;
    });

    public static void Register()
    {
        Templates.Add(PopupTemplateManager.Path + nameof(SlotShopPopup), b =>
        {
            var popup = b.Popup<SlotShopPopup>(1130, 590, "cave.more.title", footer: false);
            var window = popup.Frame().Window;
            // Empty until SlotShopPopup starts. A film and three packs take 4 * 246 + 3 * 20 =
            // 1044, which fits into the 1130 of the popup.
            popup.ItemRoot = b.Row(window, 20).At(Align.UpperCenter, 0, -96).Rect();
            popup.HintText = b.Text(window, TextStyle.Hint.Sized(27), "cave.more.hint", 960, 44).CenteredAt(Align.LowerCenter, 0, 66);
            return popup;
        });
        Templates.Add(PopupTemplateManager.Path + nameof(SlotInfoPopup), MakeInfo);
    }

    private static SlotInfoPopup MakeInfo(Builder b)
    {
        var popup = b.Popup<SlotInfoPopup>(660, 880, "building.EchoCave", RibbonColor.Teal);
        var list = b.ScrollList(popup.Body, 520, 650, 14);
        b.ScrollThumb(list);
        // The only rule that is kept, because SlotInfoPopup writes the energy limit into its text.
        popup.EnergyText = b.Rule(list.Content, "energy", "cave.howto.1");
        b.Rule(list.Content, "slot-token", "cave.howto.2");
        b.Rule(list.Content, "vault-token", "cave.howto.3");
        b.Rule(list.Content, "echo", "cave.howto.4");

        b.Text(list.Content, TextStyle.Heading, "cave.chances.title", RowWidth, 60);
        b.Text(list.Content, TextStyle.Small, "cave.chances.text", RowWidth, 74);
        // The same content as the rules, so the rows that are added at the start scroll with them
        // and follow the heading.
        popup.ChancesRoot = list.Content;
        popup.OkButton = b.Button(popup.Footer, ButtonColor.Green, "verb.gotit");
        return popup;
    }

    private static Image ShopCard(this Builder b, Component item, out RectTransform place)
    {
        var card = b.Slice(item, "shop-card", CardWidth, CardHeight).At(Align.UpperCenter);
        // Handed out separately because the callers put their piles in here and the label and
        // button on the card itself.
        place = b.Group(card, "Picture").Sized(204, 190).CenteredAt(Align.MiddleCenter, 0, 52);
        return card;
    }

    private static RectTransform Pile(this Builder b, Component parent, int size)
    {
        var pile = b.Group(parent, "Tokens").Sized(200, 170).At(Align.MiddleCenter);
        // Grows with the pile: 88, 96 and 104 for sizes 1 to 3.
        b.Glow(pile, 80 + (size * 8)).CenteredAt(Align.MiddleCenter);
        // Sizes count from 1 and the table from 0, so a size outside 1 to Packs throws.
        foreach (var (x, y, height) in Piles[size - 1]) b.Icon(pile, "slot-token", height).CenteredAt(Align.MiddleCenter, x, y);
        return pile;
    }
}
