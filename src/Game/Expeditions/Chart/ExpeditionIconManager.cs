using System.Collections;

namespace BrindleCove.Game.Expeditions.Chart;

/// <summary>The pictures of islands.</summary>
public sealed class ExpeditionIconManager : Manager
{
    internal const string BundleName = "expedition-icon-atlas";
    internal const string AtlasName = "ExpeditionIconAtlas";

    private SpriteAtlas? _spriteAtlas;
    private bool _isAtlasLoadComplete;

    public override IReadOnlyList<IService?> GetDependencies() => [];

    internal static string PictureOf(string? island) => "Thumbnail_" + island;

    /// <summary>None for an island that nobody has drawn.</summary>
    public Sprite? GetExpeditionIcon(string? templateName) => _spriteAtlas?.Get(PictureOf(templateName));

    /// <summary>Calls back when it has come or can't be had; not if it is there already.</summary>
    public void LoadAtlas(Action? onLoaded)
    {
        if (_isAtlasLoadComplete) return;
        LoadAsset<SpriteAtlas>(BundleName, AtlasName, atlas =>
        {
            (_spriteAtlas, _isAtlasLoadComplete) = (atlas, atlas != null);
            onLoaded?.Invoke();
        });
    }

    public void UnloadAtlas() => (_spriteAtlas, _isAtlasLoadComplete) = (null, false);

    protected override IEnumerator InitializeManager()
    {
        LoadAtlas(SetManagerReady);
        yield break;
    }
}
