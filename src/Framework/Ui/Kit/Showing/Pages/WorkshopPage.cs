/*
 * Builds a sample of the mill's window: three recipe cards above four slots, and a speaker with a
 * bubble beside it. Build makes the popup and hands its body to one method per slot state; Slot
 * gives them their background and column, and Deed the button beneath. Everything in the body is
 * placed at fixed offsets and not stacked by its column. The states are painted, not computed,
 * except that a recipe's looks follow from the amounts in Recipes.
 */
namespace BrindleCove.Framework.Ui.Kit.Showing.Pages;

/// <summary>A large window: recipes to choose from, slots in every state.</summary>
internal static class WorkshopPage
{
    /// <summary>
    /// Held and Needed decide how a card looks: 7 of 3 and 7 of 4 are enough, 2 of 3 isn't. Three
    /// cards fill the width, so a fourth would need another layout.
    /// </summary>
    private static readonly (string Icon, string Name, int Gives, string Time, string Needs, int Held, int Needed)[] Recipes =
    [
        ("feed", "Chicken feed", 3, "1:30", "wheat", 7, 3),
        ("flour", "Flour", 2, "5:00", "wheat", 7, 4),
        ("plank", "Plank", 1, "3:00", "wood", 2, 3),
    ];

    public static void Build(Builder b, Component canvas)
    {
        b.New<Veil>("Veil", canvas.Transform).Filling().Color = Color.White.WithAlpha(0.75f);
        // Wider than 1100, so Popup takes the larger panel scale and limits the title to 720.
        // Without a footer the body is 850 - 84 - 42 = 724 high, room for the buttons under the
        // slots.
        var popup = b.Popup<SampleWindow>(1330, 850, "=The old mill", footer: false).At(Align.UpperLeft, 486, -150);

        b.Label(popup.Body, TextStyle.Hint.Sized(33), "Drag a recipe into a free slot", 800, 44).At(Align.UpperCenter, 0, 8);
        // The index chooses the recipe and its column alike.
        for (var i = 0; i < Recipes.Length; i++) b.Recipe(popup.Body, i);
        b.ReadySlot(popup.Body, 0);
        b.BusySlot(popup.Body, 1);
        b.FreeSlot(popup.Body, 2);
        b.LockedSlot(popup.Body, 3);
        b.Speaker(canvas);
    }

    private static void Recipe(this Builder b, Component body, int number)
    {
        var (icon, name, gives, time, needs, held, needed) = Recipes[number];
        // Cards begin at 16, 426 and 836. The last ends at 1222, which leaves 16 of the body's
        // 1330 - 2 * 46 = 1238, as on the left. A recipe that lacks something gets the sunken
        // piece.
        var card = b.Slice(body, held >= needed ? "card" : "inset", 386, 322).At(Align.UpperLeft, 16 + (number * 410), -46);
        b.Glow(card, 128).CenteredAt(Align.UpperCenter, 0, -106);
        b.IconWithAmount(card, Pictures.Icon(icon), "x" + gives, 158).Root.CenteredAt(Align.UpperCenter, 0, -104);
        b.Label(card, TextStyle.Heading, name, 340, 44).At(Align.UpperCenter, 0, -184);
        b.Icon(card, needs, 54).CenteredAt(Align.LowerLeft, 66, 54);
        // The colour follows the same comparison as the background above; change both together.
        b.Label(card, TextStyle.Number.Colored(HeldText.ColorOf(held >= needed)), $"{held}/{needed}", 90, 44)
            .CenteredAt(Align.LowerLeft, 143, 53);
        b.Icon(card, "clock", 50).CenteredAt(Align.LowerLeft, 240, 54);
        b.Label(card, TextStyle.Number, time, 90, 44).CenteredAt(Align.LowerLeft, 316, 53);
    }

    /// <summary>
    /// Four slots of 283 span the same width as the cards: the last begins at 16 + 3 * 307.6 =
    /// 938.8 and ends at 1221.8. The piece is the background that tells the states apart.
    /// </summary>
    private static Image Slot(this Builder b, Component body, int number, string piece) =>
        b.Slice(body, piece, 283, 214).At(Align.UpperLeft, 16 + (number * 307.6f), -400);

    /// <summary>
    /// Hangs below the slot it belongs to: 400 + 214 + 92 = 706 from the top of the body, within
    /// its 724. Without an icon the button shows text only.
    /// </summary>
    private static void Deed(this Builder b, Component slot, ButtonColor color, string text, string? icon = null)
    {
        var button = b.Button(slot, color, text, 259).At(Align.LowerCenter, 0, -92);
        if (icon != null) b.AddIcon(button, icon);
    }

    private static void ReadySlot(this Builder b, Component body, int number)
    {
        // Only a finished slot has the highlighted background; the other three share "inset".
        var slot = b.Slot(body, number, "card-chosen");
        b.Glow(slot, 110).CenteredAt(Align.UpperCenter, 0, -104);
        b.IconWithAmount(slot, Pictures.Icon("flour"), "x2", 146).Root.CenteredAt(Align.UpperCenter, 0, -100);
        b.Icon(slot, "check", 58).CenteredAt(Align.UpperCenter, -92, -44);
        b.Deed(slot, ButtonColor.Green, "=Collect");
    }

    private static void BusySlot(this Builder b, Component body, int number)
    {
        var slot = b.Slot(body, number, "inset");
        b.Icon(slot, "feed", 122).CenteredAt(Align.UpperCenter, 0, -80);
        var bar = b.Bar(slot, 231);
        bar.Track.At(Align.LowerCenter, 0, 18);
        // Fixed text; it doesn't follow from the share shown next.
        bar.Label.Text = "0:38";
        bar.Show(0.58f);
        b.Deed(slot, ButtonColor.Blue, "=Finish 1", "gem");
    }

    private static void FreeSlot(this Builder b, Component body, int number)
    {
        var slot = b.Slot(body, number, "inset");
        // Leaves a rim of 32 at the sides and 31 above and below: (283 - 219) / 2 and (214 - 152)
        // / 2.
        b.New<DashedFrame>("Dashes", slot.Transform).Sized(219, 152).At(Align.MiddleCenter);
        b.Label(slot, TextStyle.Heading.Colored(Color.FromHex("#a8754c")), "Free", 200, 44).At(Align.MiddleCenter);
        b.Deed(slot, ButtonColor.Grey, "=Waiting");
    }

    private static void LockedSlot(this Builder b, Component body, int number)
    {
        var slot = b.Slot(body, number, "inset");
        b.Icon(slot, "lock", 122).CenteredAt(Align.UpperCenter, 0, -100);
        b.Deed(slot, ButtonColor.Green, "=Open 10", "gem");
    }

    private static void Speaker(this Builder b, Component canvas)
    {
        // Reaches from -58 to 582, so it overlaps the window, which begins at 486.
        b.Picture(canvas, Pictures.Ui("key-art-maren"), 640).CenteredAt(Align.UpperLeft, 262, -740);
        var bubble = b.Bubble(canvas, 400, 172).At(Align.UpperLeft, 60, -176);
        b.Label(bubble, TextStyle.Heading.Sized(35), "The gears fit!", 360, 46).At(Align.UpperCenter, 0, -34);
        b.Label(bubble, TextStyle.Body, "What shall we grind?", 360, 42).At(Align.UpperCenter, 0, -84);
    }
}
