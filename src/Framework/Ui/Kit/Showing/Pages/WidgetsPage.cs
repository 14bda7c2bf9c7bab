/*
 * Lays out the kit's single widgets straight on the page, without a window around them. Build runs
 * five steps, each of which fills an area of its own, with fixed offsets from the upper left
 * corner of the canvas or of a card. The steps share nothing but the builder and the canvas, so
 * their order matters only where areas overlap. All values are samples: no handler is attached to
 * any button here.
 */
using BrindleCove.Framework.Ui.Buttons;

namespace BrindleCove.Framework.Ui.Kit.Showing.Pages;

/// <summary>What lies over the map or stands alone.</summary>
internal static class WidgetsPage
{
    public static void Build(Builder b, Component canvas)
    {
        // The steps are private extensions of Builder, so they read like the kit's own calls.
        b.OverTheMap(canvas);
        b.ButtonsInAllColors(canvas);
        b.Switches(canvas);
        b.Amounts(canvas);
        b.Words(canvas);
    }

    private static void OverTheMap(this Builder b, Component canvas)
    {
        (string Icon, string Text)[] counters = [("energy", "42/62"), ("coin", "1,240"), ("gem", "18")];
        for (var i = 0; i < counters.Length; i++)
        {
            var counter = b.Counter(canvas, counters[i].Icon);
            // Counters stand 260 apart: at 60, 320 and 580.
            counter.Root.At(Align.UpperLeft, 60 + (i * 260), -30);
            counter.Text.Text = counters[i].Text;
        }

        // This row is placed by centres, so buttons of 122 and 104 and the ring share the height
        // of -80.
        b.Badge(b.RoundButton<VelButton>(canvas, "map", 122).CenteredAt(Align.UpperLeft, 920, -80), "1");
        b.RoundButton<VelButton>(canvas, "storage", 104).CenteredAt(Align.UpperLeft, 1060, -80);
        // The ring goes around the picture it is given, 116 against 94, and is three quarters
        // full.
        b.Ring(b.Picture(canvas, Pictures.Ui("round"), 94).CenteredAt(Align.UpperLeft, 1200, -80), 116).FillAmount = 0.75f;
        var work = b.Bar(canvas, 180, 36, BarLook.Map);
        work.Track.At(Align.UpperLeft, 1300, -60);
        work.Show(0.6f);
    }

    private static void ButtonsInAllColors(this Builder b, Component canvas)
    {
        // A colour added to the enum shows up here by itself. Its value is its column, so values
        // have to stay below 5: 60 + 5 * 240 is 1260, where the gem button stands.
        foreach (var color in Enum.GetValues<ButtonColor>())
        {
            b.Button(canvas, color, $"={color}", 220).At(Align.UpperLeft, 60 + ((int)color * 240), -180);
        }

        b.GemButton<VelButton>(canvas).At(Align.UpperLeft, 1260, -180).Face().Label.Text = "80";
        // Shows how a button looks that can't be pressed.
        b.Button(canvas, ButtonColor.Green, "=Locked", 220).At(Align.UpperLeft, 1520, -180).Interactable = false;
        b.CloseButton<VelButton>(canvas).At(Align.UpperLeft, 1780, -180);
    }

    private static void Switches(this Builder b, Component canvas)
    {
        // The switches are children of the card, so their offsets count from its corner and they
        // move along with it.
        var card = b.Card(canvas, 580, 300).At(Align.UpperLeft, 60, -300);
        b.Toggle(card, true).At(Align.UpperLeft, 30, -30);
        b.Toggle(card).At(Align.UpperLeft, 155, -30);
        b.Checkbox(card, true).At(Align.UpperLeft, 285, -30);
        b.Checkbox(card).At(Align.UpperLeft, 352, -30);
        // Both radio buttons get the same group, which is what ties them together as one choice.
        var group = card.Object.Add<ToggleGroup>();
        b.Radio(card, group, true).At(Align.UpperLeft, 430, -30);
        b.Radio(card, group).At(Align.UpperLeft, 488, -30);
        b.Slider(card, 300, 0.4f).At(Align.UpperLeft, 30, -110);
        b.InputField(card, 300, "=Search").At(Align.UpperLeft, 30, -190);
        // Starts at 340, just right of the input field, which ends at 30 + 300 = 330, and ends at
        // 540 within the card's 580.
        b.Dropdown(card, 200, ["English"]).At(Align.UpperLeft, 340, -192);
    }

    private static void Amounts(this Builder b, Component canvas)
    {
        b.RewardItem(canvas, Pictures.Icon("gem"), "5").Root.At(Align.UpperLeft, 660, -300);
        var row = b.RequirementRow<VelButton>(canvas, 560);
        row.Root.At(Align.UpperLeft, 1020, -300);
        (row.Icon.Sprite, row.Name.Text, row.AmountText.Text) = (Pictures.Icon("wood"), "Wood", "2/3");
        // A row comes with a use button, a ready icon and a gem button. For 2 of 3 held, the first
        // two are hidden and only the offer for gems stays.
        row.UseButton.Object.SetActive(false);
        row.ReadyIcon.Object.SetActive(false);
        row.GemButton.Face().Label.Text = "4";

        var bar = b.Bar(canvas, 860, 44);
        bar.Track.At(Align.UpperLeft, 680, -530);
        bar.Show(0.42f);
    }

    private static void Words(this Builder b, Component canvas)
    {
        var remark = b.Remark(canvas, hasTail: true);
        remark.Root.CenteredAt(Align.UpperLeft, 1100, -740);
        remark.Text.Text = "Rope needs fibre";
        var bubble = b.Bubble(canvas, 300, 140).At(Align.UpperLeft, 1280, -680);
        b.Label(bubble, TextStyle.Heading, "Hello!", 240, 44).At(Align.MiddleCenter);
        // What Flag returns lies inside the flag, so its parent is what has to be moved.
        b.Flag(canvas, "=New").Transform.Parent!.At(Align.UpperLeft, 1640, -700);
        b.PointingHand(b.Picture(canvas, Pictures.Ui("tap-ripple"), 62).CenteredAt(Align.UpperLeft, 1100, -880));
    }
}
