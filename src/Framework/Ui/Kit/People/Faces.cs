namespace BrindleCove.Framework.Ui.Kit.People;

/// <summary>Pieces that show players. They need no service, so the loading screen can use them, too.</summary>
public static class FacePieces
{
    /// <summary>A picture in a ring, for code to change. Until then it is nobody's.</summary>
    public static Image PlainFace(this Builder b, Component parent, float size, string ring = "avatar-frame")
    {
        var face = b.Group(parent, "Face").Sized(size, size);
        var picture = b.FaceInRing(face, size);
        b.FaceRing(face, size, ring);
        return picture;
    }

    /// <summary>Fills a ring of that width.</summary>
    public static Image FaceInRing(this Builder b, Component face, float size) =>
        b.Picture(face, Pictures.Avatar("avatar-default"), size * 0.86f).CenteredAt(Align.MiddleCenter);

    /// <summary>It is as wide as the face. A crown or knob stands out above.</summary>
    public static Image FaceRing(this Builder b, Component face, float size, string ring) =>
        b.Picture(face, Pictures.Ui(ring), size * 196 / 184).CenteredAt(Align.MiddleCenter, 0, size * 0.03f);

    /// <summary>On which somebody stands in a list: gold for the player themselves.</summary>
    public static string RowPiece(bool isOwn) => isOwn ? "list-row-own" : "list-row";

    /// <summary>A number on a star, for code to fill.</summary>
    public static Label LevelStar(this Builder b, Component parent, float size)
    {
        var star = b.Picture(parent, Pictures.Ui("level-star"), size).Named("LevelStar");
        return b.Label(star, TextStyle.On(Ink.OnStar, size * 0.41f), "", size * 0.7f, size * 0.5f)
            .CenteredAt(Align.MiddleCenter, 0, -size * 0.03f);
    }
}
