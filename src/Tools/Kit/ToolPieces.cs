namespace BrindleCove.Tools.Kit;

/// <summary>What all tools are made of: boards at the edge of the screen, and glass over the game.</summary>
public static class ToolPieces
{
    public const string PaleHex = "#b9dbe8";

    /// <summary>Scale of the borders of what is lower than in the game. Whole ones would meet in the middle, and leave a seam.</summary>
    public const float FlatBorders = 0.72f;

    public static readonly Color PaleInk = Color.FromHex(PaleHex);

    /// <summary>The frame of a window, without anything that hides the island beside it.</summary>
    public static Image Board(this Builder b, Component parent, float width, float height) =>
        b.Slice(parent, "panel", width, height, 0.72f).Named("Board");

    /// <summary>A row of a list in which one is chosen.</summary>
    public static Image ChoiceCard(this Builder b, Component parent, bool isChosen, float width, float height, float borderScale = 1) =>
        isChosen ? b.ChosenCard(parent, width, height, borderScale) : b.Card(parent, width, height, borderScale);

    public static Glass Glass(this Builder b, Component parent, float width, float height) =>
        b.New<Glass>("Glass", parent.Transform).Sized(width, height);

    /// <summary>For a field or a list that is lower than in the game.</summary>
    public static T Flat<T>(this T field) where T : Component
    {
        field.Object.Get<Image>()!.BorderScale = FlatBorders;
        return field;
    }

    /// <summary>How far from its borders one reads what is typed.</summary>
    public static void SetMargins(this InputField field, Insets margins) =>
        ((RectTransform)field.TextLabel.Transform.Parent!).Filling(margins);

    /// <summary>For a list with little room beside it.</summary>
    /// <param name="b">Makes it.</param>
    /// <param name="list">Whose place it shows.</param>
    /// <param name="closer">How much nearer than others it stands to the list.</param>
    public static void NarrowThumb(this Builder b, ScrollView list, float closer)
    {
        var bar = b.ScrollThumb(list).Bar;
        bar.LocalScale = new(0.6f, 1, 1);
        bar.AnchoredPosition -= new Vector2(closer, 0);
    }

    /// <summary>A new style would bring the line of a green button along.</summary>
    public static void SetTextSize(this ButtonFace face, float size)
    {
        face.Label.Style = face.Label.Style.Sized(size);
        face.Label.FitFontSize = (size * 0.7f, size);
        face.Color = face.Color;
    }

    extension(TextStyle)
    {
        public static TextStyle OnGlass => TextStyle.Number.Sized(23).Colored(Color.White);
    }
}
