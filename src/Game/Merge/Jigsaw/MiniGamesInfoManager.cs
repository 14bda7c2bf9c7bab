using System.Collections;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Merge;

namespace BrindleCove.Game.Merge.Jigsaw;

/// <inheritdoc cref="IMiniGamesInfoManager"/>
public sealed class MiniGamesInfoManager : Manager, IMiniGamesInfoManager
{
    private IReadOnlyList<MiniGamesInfo> _infos = [];

    public PopupData GetPopupData(string name) =>
        new SkippablePuzzlePopupData(GetMiniGameInfo(name) ?? throw new ArgumentException($"No puzzle \"{name}\"", nameof(name)));

    public MiniGamesInfo? GetMiniGameInfo(string name) => _infos.LastOrDefault(info => info.Name == name);
    public IReadOnlyList<MiniGamesInfo> GetAllMiniGameInfos() => _infos;

    protected override IEnumerator PreloadAssets() => ReadTable<MiniGamesInfoCollection>(games => _infos = games.MiniGames);
}
