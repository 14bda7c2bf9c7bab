namespace BrindleCove.Framework.Ui.Kit.People;

/// <summary>Pieces that show a player wherever they may not be known yet, as on the loading screen.</summary>
public static class FacePieces
{
    /// <summary>A picture in a wooden ring, for code to change. Until then it is nobody's.</summary>
    public static Image PlainFace(this Builder b, Component parent, float size)
    {
        var face = b.Group(parent, "Face").Sized(size, size);
        var picture = b.Picture(face, Pictures.Avatar("avatar-default"), size * 0.86f).CenteredAt(Align.MiddleCenter);
        b.Picture(face, Pictures.Ui("avatar-frame"), size * 196 / 184).CenteredAt(Align.MiddleCenter, 0, size * 0.03f);
        return picture;
    }

    /// <summary>A number on a star, for code to fill.</summary>
    public static Label LevelStar(this Builder b, Component parent, float size)
    {
        var star = b.Picture(parent, Pictures.Ui("level-star"), size).Named("LevelStar");
        return b.Label(star, TextStyle.On(Color.FromHex("#1d4f91"), size * 0.41f), "", size * 0.7f, size * 0.5f)
            .CenteredAt(Align.MiddleCenter, 0, -size * 0.03f);
    }
}
