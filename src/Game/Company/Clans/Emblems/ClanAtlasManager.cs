using System.Collections;

namespace BrindleCove.Game.Company.Clans.Emblems;

/// <summary>The pictures of which emblems are made.</summary>
public sealed class ClanAtlasManager : Manager
{
    private const string Bundle = "clanatlas";
    private const string AtlasName = "ClanEmblemAtlas";

    private SpriteAtlas? _atlas;

    /// <summary>None if there is no such picture.</summary>
    public Sprite? GetSprite(string name) => _atlas?.Get(name);

    /// <summary>The picture of a part.</summary>
    public Sprite? GetSprite(ClanEmblemData.Part part, int id) => GetSprite($"Clan_logo{id}_{part}");

    public bool UnloadSpriteAtlas()
    {
        _atlas?.Dispose();
        _atlas = null;
        return true;
    }

    protected override IEnumerator PreloadAssets()
    {
        LoadAsset<SpriteAtlas>(Bundle, AtlasName, atlas => _atlas = atlas);
        yield return WaitForAssets();
        if (_atlas == null) LogManager.sendLogErrorEvent("No pictures for clan emblems");
    }
}
