/*
 * Builds three sample windows side by side over a pale veil: a level-up gift, settings and a
 * question. Build adds the veil first, then each step makes its own popup and fills its Body, a
 * column that stacks what is added to it, and its Footer, a row of buttons. Popup takes no parent,
 * so only LevelUp needs the canvas, for the rays behind its window. Setting builds one row of the
 * settings and returns it for a control to be put in.
 */
using BrindleCove.Framework.Ui.Buttons;

namespace BrindleCove.Framework.Ui.Kit.Showing.Pages;

/// <summary>Small windows: a gift, settings, a question.</summary>
internal static class WindowsPage
{
    public static void Build(Builder b, Component canvas)
    {
        b.New<Veil>("Veil", canvas.Transform).Filling().Color = Color.White.WithAlpha(0.75f);
        b.LevelUp(canvas);
        b.Settings();
        b.Question();
    }

    private static void LevelUp(this Builder b, Component canvas)
    {
        // Centred on the window built next: that begins at 62 and is 560 wide, so its middle is 62
        // + 280 = 342.
        b.Picture(canvas, Pictures.Ui("sunburst"), 900).CenteredAt(Align.UpperLeft, 342, -216);
        var popup = b.Popup<SampleWindow>(560, 664, "=Level up!", RibbonColor.Gold).At(Align.UpperLeft, 62, -262);
        popup.Frame().CloseButton.Object.SetActive(false);
        // A child of the window, not of the body, so the column doesn't arrange it and it can
        // stand out above the upper edge.
        var star = b.Picture(popup.Frame().Window, Pictures.Ui("level-star"), 206).CenteredAt(Align.UpperCenter, 0, 126);
        b.Label(star, TextStyle.On(Ink.OnStar, 88), "8", 160, 100).CenteredAt(Align.MiddleCenter, 0, -4);

        // Without a place of their own, the things from here on are stacked by the column in the
        // order they are added.
        b.Label(popup.Body, TextStyle.Hint, "The cove is growing.");
        var gifts = b.Row(popup.Body, 15);
        b.RewardItem(gifts, Pictures.Icon("energy"), "+10");
        b.RewardItem(gifts, Pictures.Icon("coin"), "55");
        b.RewardItem(gifts, Pictures.Icon("gem"), "1");
        b.Divider(popup.Body, 456);
        var news = b.Inset(popup.Body, 468, 118);
        b.Icon(news, "plank", 92).CenteredAt(Align.MiddleLeft, 64, 0);
        b.Label(news, TextStyle.Heading.Aligned(Align.MiddleLeft), "Planks", 300, 42).At(Align.UpperLeft, 132, -20);
        b.Label(news, TextStyle.Small.Aligned(Align.MiddleLeft), "The old mill saws wood now", 320, 34).At(Align.UpperLeft, 132, -62);
        // The positive offsets push the flag out over the upper right corner.
        b.Flag(news, "=New").Transform.Parent!.At(Align.UpperRight, 20, 14);
        b.Button(popup.Footer, ButtonColor.Green, "=Collect");
    }

    private static void Settings(this Builder b)
    {
        // The windows keep gaps of 62: 62 + 560 + 62 = 684 here, and 684 + 560 + 62 = 1306 for the
        // question.
        var popup = b.Popup<SampleWindow>(560, 730, "=Settings").At(Align.UpperLeft, 684, -196);
        // The body is a PopupBody, found here as the Column it derives from. Its usual spacing is
        // 16; with 8, five rows of 92 take 492 instead of 524.
        popup.Body.Object.Get<Column>()!.Spacing = 8;
        b.Slider(b.Setting(popup.Body, "sound-on", "Sound"), 196, 0.78f).At(Align.MiddleRight, -26, 3);
        b.Slider(b.Setting(popup.Body, "music-on", "Music"), 196, 0.45f).At(Align.MiddleRight, -26, 3);
        b.Toggle(b.Setting(popup.Body, "bell", "Reminders"), true).At(Align.MiddleRight, -22, 3);
        b.Toggle(b.Setting(popup.Body, "fullscreen", "Full screen")).At(Align.MiddleRight, -22, 3);
        b.Dropdown(b.Setting(popup.Body, "language", "Language"), 200, ["English", "Deutsch", "Türkçe"]).At(Align.MiddleRight, -18, 2);
        // The footer is 560 - 2 * 46 = 468 wide, and two buttons of 224 with the spacing of 16
        // take 464.
        b.Button(popup.Footer, ButtonColor.Wood, "=Help", 224, 80);
        b.Button(popup.Footer, ButtonColor.Wood, "=Account", 224, 80);
    }

    /// <summary>
    /// Makes a row with icon and name and leaves its right side free. The caller places a slider,
    /// toggle or dropdown in the row that is returned.
    /// </summary>
    private static Image Setting(this Builder b, Component body, string icon, string name)
    {
        var row = b.Slice(body, "list-row", 476, 92);
        b.Icon(row, icon, 60).CenteredAt(Align.MiddleLeft, 50, 3);
        b.Label(row, TextStyle.Heading.Sized(30).Colored(Ink.OnWood).Aligned(Align.MiddleLeft), name, 170, 42).At(Align.MiddleLeft, 94, 3);
        return row;
    }

    private static void Question(this Builder b)
    {
        var popup = b.Popup<SampleWindow>(552, 492, "=Finish now?", RibbonColor.Teal).At(Align.UpperLeft, 1306, -346);
        var thing = b.Inset(popup.Body, 460, 158);
        // Shares its centre with the icon and is added before it, so that it lies behind.
        b.Glow(thing, 82).CenteredAt(Align.MiddleLeft, 86, 0);
        b.IconWithAmount(thing, Pictures.Icon("feed"), "x3", 124).Root.CenteredAt(Align.MiddleLeft, 86, 2);
        b.Label(thing, TextStyle.Heading.Aligned(Align.MiddleLeft), "Chicken feed", 260, 42).At(Align.UpperLeft, 170, -26);
        var bar = b.Bar(thing, 262, 44);
        bar.Track.At(Align.UpperLeft, 168, -76);
        // The text and the fill are set apart from each other: Show gets the share, and the time
        // is plain text.
        bar.Label.Text = "0:38";
        bar.Show(0.58f);
        b.Label(popup.Body, TextStyle.Hint, "The hens can hardly wait.");
        b.Label(popup.Body, TextStyle.Heading, "Spend 1 gem?");
        // Two buttons of 222 and the spacing of 16 fill the footer exactly: 552 - 2 * 46 = 460.
        // Wider ones wouldn't fit.
        b.Button(popup.Footer, ButtonColor.Grey, "=Not now", 222);
        b.GemButton<VelButton>(popup.Footer, 222).Face().Label.Text = "Finish 1";
    }
}
