using System.Globalization;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Gems;

namespace BrindleCove.Game.Buildings.Products.Popup;

/// <summary>An icon and its number.</summary>
public sealed record FactParts(RectTransform Root, Image Icon, Label Text);

/// <summary>What is chosen, on a piece of paper below the thing.</summary>
public sealed record SlipParts(Image Root, Label Name, IReadOnlyList<FactParts> Facts, Label Hint);

/// <summary>Something is lacking, and where it comes from.</summary>
public sealed record LackSlipParts(
    Image Root, Image IngredientImage, Label InventoryAmountText, Label Text, Button HintButton, GemButton GemButton)
{
    internal const float WidthBeside = 174;
    private const float WidthAlone = 300;

    /// <summary>
    /// Call it when the button for gems is shown or hidden: the way to the goods has its place as well, if nobody sells them.
    /// </summary>
    public void CloseGap()
    {
        var isAlone = !GemButton.Object.ActiveSelf;
        var find = HintButton.Rect();
        find.SetSize(find.Rect.Size with { X = isAlone ? WidthAlone : WidthBeside });
        HintButton.Face().Color = isAlone ? ButtonColor.Green : ButtonColor.Wood;
    }
}

/// <summary>The parts of popups that hang over the map.</summary>
public static class MapItemPopupBuilders
{
    /// <summary>There a slip waits until its window has found a place for it, or it would flash over the thing.</summary>
    private const float OutOfSight = 10_000;

    /// <summary>Covers the screen, so that a touch beside its contents counts as one outside.</summary>
    public static T MapItemPopup<T>(this Builder b) where T : MapItemPopup
    {
        var popup = b.New<RectTransform>(typeof(T).Name).Filling().Object.Add<T>();
        b.Outside(popup).Filling();
        popup.PopupViewArea = b.Group(popup, "Content").Sized(0, 0).CenteredAt(Align.MiddleCenter);
        popup.ContentCanvas = popup.PopupViewArea.Object.Add<CanvasGroup>();
        return popup;
    }

    /// <summary>The part of a window on which a touch counts as one outside. Nobody sees it.</summary>
    public static Image Outside(this Builder b, Component popup)
    {
        var ground = b.New<Image>("Outside", popup.Transform);
        ground.Color = Color.Clear;
        ground.Object.Add<PopupCustomBackgroundClickHandler>();
        return ground;
    }

    /// <param name="b">Builds it.</param>
    /// <param name="parent">The thing.</param>
    /// <param name="facts">How many numbers it has room for.</param>
    /// <param name="below">How far its middle hangs below the thing's, until the window finds a place for it.</param>
    public static SlipParts Slip(this Builder b, Component parent, int facts, float below = OutOfSight)
    {
        var slip = facts == 0 ? b.Card(parent, 470, 130) : b.Card(parent, 440, 184);
        slip.CenteredAt(Align.MiddleCenter, 0, -below).Object.Add<HangingSlip>();
        var name = b.Label(slip, TextStyle.Heading.Sized(34), "", 400, 42).At(Align.UpperCenter, 0, facts == 0 ? -20 : -18);
        var hint = b.Label(slip, TextStyle.Small.Sized(facts == 0 ? 26 : 24), "", facts == 0 ? 430 : 400, 34)
            .At(Align.LowerCenter, 0, facts == 0 ? 28 : 22);
        var row = b.Row(slip, 22).At(Align.MiddleCenter, 0, -4);
        return new(slip, name, [.. Enumerable.Range(0, facts).Select(_ => b.Fact(row))], hint);
    }

    public static GrowSlip GrowSlip(this Builder b, Component parent, float below = OutOfSight)
    {
        var slip = b.Card(parent, Products.Popup.GrowSlip.Width, 174).CenteredAt(Align.MiddleCenter, 0, -below).Object.Add<GrowSlip>();
        slip.Object.Add<HangingSlip>();
        b.Glow(slip, 74).CenteredAt(Align.MiddleLeft, 84, 4);
        slip.Icon = b.Picture(slip, null, 108).CenteredAt(Align.MiddleLeft, 84, 5);
        slip.NameText =
            b.Label(slip, TextStyle.Heading.Sized(34).Aligned(Align.MiddleLeft).OneLine, "", Products.Popup.GrowSlip.WidthOfName, 42)
            .At(Align.UpperLeft, 154, -30);
        slip.RemainingAmountText = b.Label(slip, TextStyle.Small.Aligned(Align.MiddleRight).OneLine, "", 130, 34)
            .At(Align.UpperLeft, 254, -34);
        var bar = b.Bar(slip, 232, 46);
        bar.Track.At(Align.UpperLeft, 152, -86);
        slip.Countdown = bar.CountDown(b.GemDeed(slip, "verb.finish", 210).CenteredAt(Align.MiddleRight, -122, 4).Named("FinishButton"));
        return slip;
    }

    public static DeedCountdown CountDown(this BarParts bar, GemButton button)
    {
        var countdown = bar.Track.Object.Add<DeedCountdown>();
        (countdown.Bar, countdown.Button) = (bar, button);
        return countdown;
    }

    public static LackSlipParts LackSlip(this Builder b, Component parent, float below)
    {
        var slip = b.LackCard(parent);
        slip.Root.CenteredAt(Align.MiddleCenter, 0, -below).Object.Add<HangingSlip>();
        return slip;
    }

    /// <summary>The same for a slip that holds more than this.</summary>
    public static LackSlipParts LackCard(this Builder b, Component parent)
    {
        var slip = b.Card(parent, 600, 190);
        var field = b.Inset(slip, 128, 128, 0.7f).At(Align.MiddleLeft, 30, 4);
        var need = b.IconWithAmount(field, null, "0", 96);
        need.Root.CenteredAt(Align.MiddleCenter, 0, 2);
        var text = b.Label(slip, TextStyle.Heading.Sized(31).Aligned(Align.MiddleLeft).OneLine, "", 370, 42).At(Align.UpperLeft, 180, -30);
        var find = b.Button(slip, ButtonColor.Wood, "verb.find", LackSlipParts.WidthBeside, 76).At(Align.LowerLeft, 178, 28)
            .Named("FindButton");
        b.AddIcon(find, "search");
        var buy = b.GemDeed(slip, "verb.buy", 206, 76).At(Align.LowerLeft, 362, 28).Named("BuyMissingButton");
        return new(slip, need.Icon, need.Text, text, find, buy);
    }

    /// <summary>A word and what it costs.</summary>
    public static GemButton GemDeed(this Builder b, Component parent, string key, float width, float height = ButtonBuilders.Height)
    {
        var button = b.GemButton<GemButton>(parent, width, height);
        b.Verb(button, key);
        return button;
    }

    public static void Show(this FactParts fact, int number) => fact.Show(number.ToString(CultureInfo.InvariantCulture));

    /// <summary>Makes room for the text.</summary>
    public static void Show(this FactParts fact, string text)
    {
        fact.Text.Text = text;
        fact.Root.SetSize(new(56 + (text.Length * 17), 46));
    }

    private static FactParts Fact(this Builder b, Component row)
    {
        var root = b.Group(row, "Fact").Sized(100, 46);
        var icon = b.Picture(root, null, 44).CenteredAt(Align.MiddleLeft, 22, 0);
        return new(root, icon, b.Label(root, TextStyle.Number.Sized(31).Aligned(Align.MiddleLeft).OneLine, "", 130, 40)
            .At(Align.MiddleLeft, 52, 0));
    }
}
