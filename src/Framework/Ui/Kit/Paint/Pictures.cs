namespace BrindleCove.Framework.Ui.Kit.Paint;

/// <summary>Sprites of the interface by name.</summary>
public static class Pictures
{
    public const string Pieces = "ui";
    public const string Icons = "icons";
    public const string Avatars = "avatars";
    public const string Portraits = "portraits";

    /// <summary>A piece of the interface: frames, buttons, ribbons.</summary>
    public static Sprite Ui(string name) => From(Pieces, name);

    /// <summary>Null where content names a piece that nobody has drawn.</summary>
    public static Sprite? FindUi(string name) => Atlas(Pieces).Get(name);

    /// <summary>A picture of goods, places and deeds.</summary>
    public static Sprite Icon(string name) => From(Icons, name);

    /// <summary>A player's face. It is read when somebody asks for it here, which is before it is drawn.</summary>
    public static Sprite Avatar(string name)
    {
        var face = From(Avatars, name);
        face.ReadAhead();
        return face;
    }

    /// <summary>
    /// Somebody's face, such as "iris" or "iris-happy". Null where nobody has drawn it. All of them would fill a fifth of a small
    /// computer's memory, so each is read when somebody asks for it here, which is before it is drawn.
    /// </summary>
    public static Sprite? FindPortrait(string name)
    {
        var portrait = Atlas(Portraits).Get(name);
        portrait?.ReadAhead();
        return portrait;
    }

    /// <param name="mood">"happy", "talk", "listen" or "worried"; a face without it is calm.</param>
    public static Sprite? FindPortrait(string name, string mood) => FindPortrait($"{name}-{mood}") ?? FindPortrait(name);

    /// <summary>Null where content names an icon that nobody has drawn.</summary>
    public static Sprite? FindIcon(string name) => Atlas(Icons).Get(name);

    /// <summary>A large picture behind what happens in a window. Its first frame may come without it.</summary>
    public static Sprite? FindScene(string name) => name == "" ? null : Atlas(name).Get(name);

    /// <summary>For a window that may open soon: it needn't come without it.</summary>
    public static void ReadSceneAhead(string name)
    {
        if (name != "") Atlas(name).ReadAhead();
    }

    /// <summary>Reads those of all windows in the background, so that no window opens without its pictures.</summary>
    public static void ReadAhead()
    {
        foreach (var atlas in (string[])[Pieces, Icons]) Atlas(atlas).ReadAhead();
    }

    private static Sprite From(string atlas, string name) =>
        Atlas(atlas).Get(name) ?? throw new ArgumentException($"No picture \"{name}\" in the atlas \"{atlas}\"", nameof(name));

    private static SpriteAtlas Atlas(string name) => GameLoop.Current.Get<InterfaceAtlases>().Get(name);
}
