namespace BrindleCove.Game.Company.Profile;

/// <summary>What shows a player: their face, and the field for their name.</summary>
public static class FaceBuilders
{
    /// <summary>A face in a ring, for <see cref="Avatar.Init"/> to fill.</summary>
    /// <param name="size">The width of the ring.</param>
    public static Avatar Face(this Builder b, Component parent, float size)
    {
        var face = b.Group(parent, "Avatar").Sized(size, size).Object.Add<Avatar>();
        face.AvatarImage = b.FaceInRing(face, size);
        face.DefaultFrame = b.FaceRing(face, size, "avatar-frame").Object;
        face.SelfFrame = b.FaceRing(face, size, "avatar-frame-own").Object;
        face.GoldPassFrame = b.FaceRing(face, size, "avatar-frame-gold").Object;
        face.SelfFrame.SetActive(false);
        face.GoldPassFrame.SetActive(false);
        return face;
    }

    /// <summary>Takes what can be a name. Signs that texts of the game use for themselves can't be typed.</summary>
    public static InputField NameField(this Builder b, Component parent, float width)
    {
        var field = b.InputField(parent, width, limit: UsernameValidityChecker.LongestName).Named("UsernameEditField");
        field.Accepts = letter => !char.IsControl(letter) && !"<>[]".Contains(letter, StringComparison.Ordinal);
        return field;
    }
}
