namespace BrindleCove.Game.Company.Profile;

/// <summary>What shows a player: their face, and the field for their name.</summary>
public static class FaceBuilders
{
    // Of the drawing: the ring is 184 wide, the crown stands out above it.
    private const float RingWidth = 184;
    private const float DrawingHeight = 196;
    private const float FaceWidth = 158;
    private const float RingMiddle = -6;

    /// <summary>A face in a ring, for <see cref="Avatar.Init"/> to fill.</summary>
    /// <param name="size">The width of the ring.</param>
    public static Avatar Face(this Builder b, Component parent, float size)
    {
        var scale = size / RingWidth;
        var face = b.Group(parent, "Avatar").Sized(size, size).Object.Add<Avatar>();
        face.AvatarImage = b.Picture(face, Pictures.Avatar("avatar-default"), FaceWidth * scale).CenteredAt(Align.MiddleCenter);
        face.DefaultFrame = Ring("avatar-frame");
        face.SelfFrame = Ring("avatar-frame-own");
        face.GoldPassFrame = Ring("avatar-frame-gold");
        face.SelfFrame.SetActive(false);
        face.GoldPassFrame.SetActive(false);
        return face;

        SceneObject Ring(string piece) =>
            b.Picture(face, Pictures.Ui(piece), DrawingHeight * scale).CenteredAt(Align.MiddleCenter, 0, -RingMiddle * scale).Object;
    }

    /// <summary>Takes what can be a name. Signs that texts of the game use for themselves can't be typed.</summary>
    public static InputField NameField(this Builder b, Component parent, float width)
    {
        var field = b.InputField(parent, width, limit: UsernameValidityChecker.LongestName).Named("UsernameEditField");
        field.Accepts = letter => !char.IsControl(letter) && !"<>[]".Contains(letter, StringComparison.Ordinal);
        return field;
    }
}
