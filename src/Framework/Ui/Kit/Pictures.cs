namespace BrindleCove.Framework.Ui.Kit;

/// <summary>Sprites of the interface by name.</summary>
public static class Pictures
{
    /// <summary>A piece of the interface: frames, buttons, ribbons.</summary>
    public static Sprite Ui(string name) => From("ui", name);

    /// <summary>A picture of goods, places and deeds.</summary>
    public static Sprite Icon(string name) => From("icons", name);
    public static Sprite Avatar(string name) => From("avatars", name);

    /// <summary>Somebody's face, such as "iris" or "iris-happy". Null where nobody has drawn it.</summary>
    public static Sprite? FindPortrait(string name) => Atlas("portraits").Get(name);

    /// <summary>Null where content names an icon that nobody has drawn.</summary>
    public static Sprite? FindIcon(string name) => Atlas("icons").Get(name);

    private static Sprite From(string atlas, string name) =>
        Atlas(atlas).Get(name) ?? throw new ArgumentException($"No picture \"{name}\" in the atlas \"{atlas}\"", nameof(name));

    private static SpriteAtlas Atlas(string name) => GameLoop.Current.Get<InterfaceAtlases>().Get(name);
}
