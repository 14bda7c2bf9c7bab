namespace BrindleCove.Framework.Ui.Kit.Paint;

/// <summary>
/// The atlases that every screen uses, and the season's large pictures, by the names of their files. They stay in memory until newer
/// content takes their place; of their pictures some are let go when nobody shows them any more, such as portraits.
/// </summary>
internal sealed class InterfaceAtlases : EngineSystem
{
    // Nobody reads an atlas twice that is still here, even if its bundle was unloaded in between.
    private readonly Dictionary<string, SpriteAtlas> _kept = new(StringComparer.Ordinal);

    public SpriteAtlas Get(string name) =>
        _kept[name] = Assets.Atlas(name) ?? throw new InvalidOperationException($"The content has no atlas \"{name}\"");
}
