namespace BrindleCove.Framework.Ui.Kit.Paint;

/// <summary>The styles of the game's texts, as members of <see cref="TextStyle"/>.</summary>
public static class TextStyles
{
    private static readonly TextStyle HeadingStyle = OnPaper(Fonts.Black, 33, Ink.Paper);
    private static readonly TextStyle BodyStyle = OnPaper(Fonts.ExtraBold, 30, Ink.Paper);
    private static readonly TextStyle HintStyle = OnPaper(Fonts.ExtraBold, 30, Ink.Hint);
    private static readonly TextStyle SmallStyle = OnPaper(Fonts.ExtraBold, 24, Ink.Hint);
    private static readonly TextStyle NumberStyle = OnPaper(Fonts.Black, 32, Ink.Paper);
    private static readonly TextStyle AmountStyle = OnColor(36, Ink.OnPicture);
    private static readonly TextStyle CounterStyle = OnColor(30, Ink.OnCounter);
    private static readonly TextStyle ButtonStyle = OnColor(34, Ink.OnGreen);

    extension(TextStyle)
    {
        /// <summary>Names of things on cards, questions.</summary>
        public static TextStyle Heading => HeadingStyle;

        /// <summary>Sentences.</summary>
        public static TextStyle Body => BodyStyle;

        /// <summary>What helps along and may be skipped.</summary>
        public static TextStyle Hint => HintStyle;
        public static TextStyle Small => SmallStyle;

        /// <summary>Numbers, times and choices on paper.</summary>
        public static TextStyle Number => NumberStyle;

        /// <summary>How many there are of a picture, at its lower right.</summary>
        public static TextStyle Amount => AmountStyle;

        /// <summary>On dark capsules: what the player holds, and times.</summary>
        public static TextStyle Counter => CounterStyle;
        public static TextStyle Button => ButtonStyle;

        /// <summary>White with a line in the darkest colour of the ground.</summary>
        public static TextStyle On(Color line, float size) => OnColor(size, line);
    }

    extension(TextStyle style)
    {
        public TextStyle Aligned(Align align) => style with { Align = align };
        public TextStyle Sized(float size) => style with { Size = size };
        public TextStyle Colored(Color color) => style with { Color = color };
        public TextStyle OneLine => style with { Wraps = false };
    }

    private static TextStyle OnPaper(string font, float size, Color color) =>
        new() { Font = font, Size = size, Color = color, IsBalanced = true };

    private static TextStyle OnColor(float size, Color line) => new() { Font = Fonts.Black, Size = size, Outline = Ink.Line(line) };
}
