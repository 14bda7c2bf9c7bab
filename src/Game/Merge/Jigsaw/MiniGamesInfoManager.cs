using System.Collections;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Merge.Album;

namespace BrindleCove.Game.Merge.Jigsaw;

/// <inheritdoc cref="IMiniGamesInfoManager"/>
public sealed class MiniGamesInfoManager : Manager, IMiniGamesInfoManager
{
    [Inject] private readonly UnlockManager _unlockManager = null!;

    private IReadOnlyList<MiniGamesInfo> _infos = [];

    public PopupData GetPopupData(string name) =>
        new SkippablePuzzlePopupData(GetMiniGameInfo(name) ?? throw new ArgumentException($"No puzzle \"{name}\"", nameof(name)));

    public bool IsDone(string name) => _unlockManager.IsUnlocked(AlbumManager.Prefix, name);
    public MiniGamesInfo? GetMiniGameInfo(string name) => _infos.LastOrDefault(info => info.Name == name);
    public IReadOnlyList<MiniGamesInfo> GetAllMiniGameInfos() => _infos;

    protected override IEnumerator PreloadAssets() => ReadTable<MiniGamesInfoCollection>(games => _infos = games.MiniGames);
}
