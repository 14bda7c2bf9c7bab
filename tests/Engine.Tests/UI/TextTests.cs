/*
 * Checks what a Label makes of a text: where its lines break, how wide and high it becomes, which
 * characters are tags, what a link covers, and which font supplies a letter that the main one
 * lacks. Describe makes a label of 100 x 60 at size 20, and most tests measure it directly,
 * without a frame. MeasureCharacters gives one box per character of PlainText, so an index into
 * one serves for the other, and LinesOf rebuilds the lines from that. PixelFont supplies letters
 * of known width.
 */
using BrindleCove.Support;
using BrindleCove.Support.Headless;

namespace BrindleCove.Tests.Engine.UI;

public sealed class TextTests
{
    /// <summary>Texts of size 20 in a field of 100 x 60; a line of Roboto Black holds some nine letters.</summary>
    public static TheoryData<string, string, string> Lines => new()
    {
        { "words stay whole", "wheat and bread", "wheat and|bread" },
        { "a no-break space and the sign after a word hold on", "ten and 40\u00a0%!", "ten and|40\u00a0%!" },
        { "a hyphen between letters ends a line, a minus doesn't", "very deep-blue sea -9", "very deep-|blue sea|-9" },
        { "only a word longer than a line is cut", "a lighthousekeeper", "a|lighthouse|keeper" },
        { "given line ends hold, also empty ones", "a\n\nb", "a||b" },
    };

    [Theory]
    [MemberData(nameof(Lines))]
    public void Texts_are_cut_into_lines(string what, string text, string expected)
    {
        using var stage = new Stage();
        var lines = LinesOf(Describe(text));
        Assert.True(expected == lines, $"{what}: {lines}");
    }

    /// <summary>The field holds as many letters as given, whatever font this machine has for them.</summary>
    [Theory]
    [InlineData("a Chinese comma never begins a line", 7.5f, "小岛的早晨真美，海。", "小岛的早晨真|美，海。")]
    [InlineData("nor do small kana", 5.5f, "ちいさなしょっと", "ちいさな|しょっと")]
    [InlineData("Thai breaks before a leading vowel", 0, "ทะเลสวยงามแม่น้ำ", "ทะเลสวยงาม|แม่น้ำ")]
    public void Scripts_without_spaces_break_between_signs(string what, float letters, string text, string expected)
    {
        using var stage = new Stage();
        var label = Describe(text);
        var whole = label.PreferredSize.X;
        // A share of the unwrapped width makes the test independent of the font. 7.5 of 10 signs
        // leave room for seven, but then the comma would begin the second line, so the sign before
        // it goes down, too. With 0 the field is one unit too narrow, which forces a break.
        label.Sized(letters > 0 ? whole * letters / text.Length : whole - 1, 60);
        Assert.True(expected == LinesOf(label), $"{what}: {LinesOf(label)}");
    }

    [Theory]
    [InlineData("six old oak trees", "six old|oak trees")]
    [InlineData("a\nlighthousekeeper", "a|lighthouse|keeper")]
    public void Balanced_lines_leave_no_word_alone(string text, string expected)
    {
        using var stage = new Stage();
        var label = Describe(text);
        label.Style = label.Style with { IsBalanced = true };
        // One unit less than the text needs: filling the first line would leave "trees" alone on
        // the second. In the other text the long word doesn't fit into 100 and is cut all the
        // same.
        label.Sized(text.Contains('\n') ? 100 : label.PreferredSize.X - 1, 60);
        Assert.Equal(expected, LinesOf(label));
    }

    [Fact]
    public void Long_texts_shrink_before_words_are_cut()
    {
        using var stage = new Stage();
        var label = Describe("lighthouses");
        label.FitFontSize = (16, 20);
        Assert.Equal("lighthouses", LinesOf(label));
        Assert.InRange(label.DrawnFontSize, 16, 19.9f);
        label.Text = "lighthousekeepers";
        // Even at 16, the lower limit, this word is too long, and only then is it cut.
        Assert.Equal((16, "lighthouseke|epers"), ((int)MathF.Round(label.DrawnFontSize), LinesOf(label)));
    }

    [Theory]
    [InlineData("a\n<size=200%>b</size>\nc", 4)]
    [InlineData("<size=50%>a\nb</size>", 1)]
    [InlineData("a <size=50%>b</size>", 1)]
    public void A_line_is_as_high_as_its_largest_letters(string text, int usualLines)
    {
        using var stage = new Stage();
        // Heights add up line by line: 1 + 2 + 1 = 4 in the first case and 0.5 + 0.5 = 1 in the
        // second. In the third the usual letter decides.
        Assert.Equal(Describe("a").PreferredSize.Y * usualLines, Describe(text).PreferredSize.Y, 0.01f);
    }

    [Fact]
    public void Lines_stand_while_more_letters_become_visible()
    {
        using var stage = new Stage();
        var label = Describe("wheat and bread");
        var all = label.MeasureCharacters();
        label.VisibleCharacters = 7;
        var some = label.MeasureCharacters();
        Assert.Equal(all.Select(box => (box.Left, box.Baseline)), some.Select(box => (box.Left, box.Baseline)));
        // The first seven characters are "wheat a". The space counts as one of them, but isn't
        // reported as visible.
        Assert.Equal("wheata", string.Concat(label.PlainText.Where((_, i) => some[i].IsVisible)));
    }

    [Fact]
    public void An_accent_leaves_its_letter_where_it_is()
    {
        using var stage = new Stage();
        var boxes = Describe("q\u0303q").MeasureCharacters(); // no font has these two as one letter
        // Box 0 is the letter with the accent, 1 the accent itself and 2 the plain letter to
        // compare with.
        Assert.Equal(boxes[2].Right - boxes[2].Left, boxes[0].Right - boxes[0].Left, 0.01f);
        Assert.Equal(boxes[2].Baseline, boxes[0].Baseline);
    }

    /// <summary>
    /// A sprite counts as one character, U+FFFC. An unknown tag stays as text, while a known
    /// closing tag with nothing open is dropped and leaves the spaces on both its sides.
    /// </summary>
    public static TheoryData<string, bool, string> Tags => new()
    {
        { "a <b>bold</b> <color=#ff0000>red</color><sprite=2> <size=50%>word</size>", true, "a bold red\uFFFC word" },
        { "<b>player</b>", false, "<b>player</b>" },
        { "1 < 2 and <unknown> stay, </i> alone goes", true, "1 < 2 and <unknown> stay,  alone goes" },
    };

    [Theory]
    [MemberData(nameof(Tags))]
    public void Tags_are_read_only_where_they_are_meant(string text, bool markup, string expected)
    {
        using var stage = new Stage();
        var label = Describe(text);
        label.Markup = markup;
        Assert.Equal(expected, label.PlainText);
    }

    [Fact]
    public void A_link_is_found_under_the_finger()
    {
        using var stage = new Stage();
        var label = Describe("see <link=rules>rules</link>");
        // Tags have no boxes, so index 6 of "see rules" is the 'l'.
        var box = label.MeasureCharacters()[6];
        Assert.Equal("rules", label.LinkAt(new((box.Left + box.Right) / 2, box.Baseline + 5)));
        Assert.Null(label.LinkAt(new(label.MeasureCharacters()[1].Left + 1, box.Baseline + 5)));
    }

    /// <summary>Translators close tags in any order.</summary>
    [Theory]
    [InlineData("<b>a <link=rules>b</b> c</link> d", "b c")]
    [InlineData("<link=rules>a <size=50%>b</link> c</size> d", "a b")]
    [InlineData("<link=rules>a <b><i>b</link> c</b> d", "a b")]
    public void Tags_that_overlap_end_where_they_are_closed(string text, string expected)
    {
        using var stage = new Stage();
        var label = Describe(text);
        var boxes = label.MeasureCharacters();
        // Asks at the middle of each character, and only 2 above the baseline, to meet letters of
        // half the size, too.
        var linked = label.PlainText.Where(
            (_, i) => label.LinkAt(new((boxes[i].Left + boxes[i].Right) / 2, boxes[i].Baseline + 2)) != null);
        Assert.Equal(expected, string.Concat(linked).Trim());
    }

    [Fact]
    public void Missing_letters_come_from_the_fallback_fonts_in_their_order()
    {
        using var stage = new Stage();
        var label = Describe("山");
        var (main, lineHeight) = (Font.Get(Fonts.ExtraBold), label.PreferredSize.Y);
        var (empty, mountains) = (new PixelFont().With('へ', "#").ToFont(), new PixelFont().With('山', "#").ToFont());
        main.Fallbacks = [empty, mountains];
        // The first font lacks the letter, so the second one is asked: 8 of 8 columns at size 20.
        Assert.Equal(20, label.PreferredSize.X, 0.01f); // as wide as high
        main.Fallbacks = [new PixelFont(advance: 3).With('山', "#").ToFont(), mountains];
        // Both fonts have the letter now, and the narrow one wins because it comes first.
        Assert.Equal(20 * 3 / 8f, label.PreferredSize.X, 0.01f);

        main.LineHeight = 200;
        Assert.True(label.PreferredSize.Y > lineHeight * 1.5f, "the line height is followed too");
    }

    /// <summary>A woman who farms is a woman, a joiner and a sign that other fonts have, too. Only one font joins them.</summary>
    [Fact]
    public void What_is_joined_comes_from_one_font()
    {
        using var stage = new Stage();
        Font.Get(Fonts.ExtraBold).Fallbacks =
            [new PixelFont(advance: 3).With('へ', "#").ToFont(), new PixelFont().With('山', "#").With('へ', "#").ToFont()];
        // Each letter comes from the first font that has it: 8 columns for one and 3 for the
        // other.
        Assert.Equal(20 * 11 / 8f, Describe("山へ").PreferredSize.X, 0.01f);
        // The joiner binds the two, and only the second font has both: 8 + 8 columns.
        Assert.Equal(20 * 16 / 8f, Describe("山\u200dへ").PreferredSize.X, 0.01f);
    }

    /// <summary>In fonts of emoji a space is as wide as a picture.</summary>
    [Theory]
    [InlineData("★ a", false)]
    [InlineData("★ ★", false)]
    [InlineData("山 ", false)]
    [InlineData("山 へ", true)] // words of a script that only this font has
    [InlineData("山  へ", true)]
    public void Only_between_words_of_another_font_a_space_is_as_wide_as_there(string text, bool isWide)
    {
        using var stage = new Stage();
        // Measured before the fallbacks are set, so it is the width in the main font.
        var usual = WidthOfSpace("a a");
        Font.Get(Fonts.ExtraBold).Fallbacks = [new PixelFont().With('★', "#").With('山', "#").With('へ', "#").ToFont()];
        Assert.Equal(isWide ? 20 : usual, WidthOfSpace(text), 0.01f);

        static float WidthOfSpace(string text)
        {
            // Index 1 is a space in each of the texts.
            var box = Describe(text).MeasureCharacters()[1];
            return box.Right - box.Left;
        }
    }

    /// <summary>Players write whatever their keyboard has. Where no font of the system has it either, a box is as good.</summary>
    [Fact]
    public void Letters_that_only_the_system_has_are_measured_for_as_long_as_they_are_seen()
    {
        using var stage = new Stage();
        foreach (var text in (string[])["★", "♞ ☃", "ابج", "★"])
        {
            var width = Describe(text).PreferredSize.X;
            GC.Collect();
            // By now a font that nothing holds any longer may be gone, and the same text must
            // still measure the same. The star comes twice to check this after other letters, too.
            GC.WaitForPendingFinalizers();
            Assert.True(width > 0);
            Assert.Equal(width, Describe(text).PreferredSize.X);
        }
    }

    /// <summary>A font may still be on its way when the first texts are seen.</summary>
    [Fact]
    public void What_stands_on_the_screen_follows_another_font()
    {
        using var game = TestLoop.Start(new HeadlessOptions { Picture = new(400, 200) });
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        var row = new SceneObject("row", canvas.Transform).Add<Row>();
        // Gives the label its preferred width, so that another font shows in Rect.
        row.SizesWidth = true;
        var label = new SceneObject("text", row.Transform).Add<Label>();
        label.Text = "山";
        game.Frames(2);
        var (width, drawn) = (label.RectTransform.Rect.Width, canvas.RecordCount);

        // Nothing on the label is touched. The change of the font alone must lead to a new layout
        // and a new drawing.
        Font.Get(Fonts.ExtraBold).Fallbacks = [new PixelFont(advance: 3).With('山', "#").ToFont()];
        game.Frames(2);
        Assert.NotEqual(width, label.RectTransform.Rect.Width);
        Assert.True(canvas.RecordCount > drawn, "it is drawn anew");
    }

    [Fact]
    public void Everybody_hears_of_a_changed_text()
    {
        using var stage = new Stage();
        var label = Describe("a");
        // Kept in a variable, as the same delegate is needed to leave the event. That one is
        // static and would otherwise go on reporting other labels to this stage.
        Action<Label> hear = changed => stage.Note(changed.Text);
        Label.TextChanged += hear;
        label.Text = "b";
        // The same text again is no change and must not be reported.
        label.Text = "b";
        Label.TextChanged -= hear;
        label.Text = "c";
        Assert.Equal("b", stage.Story);
    }

    private static Label Describe(string text)
    {
        var label = new SceneObject("label").Add<Label>().Sized(100, 60);
        label.Style = new TextStyle { Size = 20 };
        label.Text = text;
        return label;
    }

    /// <summary>Letters on one height are a line.</summary>
    private static string LinesOf(Label label)
    {
        var boxes = label.MeasureCharacters();
        var lines = new List<string>();
        // NaN differs from any number, so the first letter that has a width opens a line.
        var height = float.NaN;
        for (var i = 0; i < boxes.Length; i++)
        {
            var isEnd = label.PlainText[i] == '\n';
            if (!isEnd && boxes[i].Baseline != height && boxes[i].Right > boxes[i].Left)
            {
                lines.Add("");
                height = boxes[i].Baseline;
            }
            else if (isEnd && (i == 0 || label.PlainText[i - 1] == '\n'))
            {
                // An empty line has no letter whose baseline could show it. In "a\n\nb" the first
                // line end only closes the line of the 'a', and the second adds the empty one.
                lines.Add("");
            }

            if (!isEnd) lines[^1] += label.PlainText[i];
        }

        // The space at which a line was cut is still a character of the text and would hang on the
        // line's end.
        return string.Join('|', lines.Select(line => line.TrimEnd(' ')));
    }
}
