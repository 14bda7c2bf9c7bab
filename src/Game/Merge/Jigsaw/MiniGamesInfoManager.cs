/*
 * Reads the table of puzzles and tells by name what they are and whether they are done.
 * PreloadAssets keeps the table and registers the windows of its pages, so GetPopupData finds a
 * puzzle only after that. What is done is kept by UnlockManager under one prefix and the puzzle's
 * name.
 */
using System.Collections;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Economy.Unlocks;

namespace BrindleCove.Game.Merge.Jigsaw;

/// <inheritdoc cref="IMiniGamesInfoManager"/>
public sealed class MiniGamesInfoManager : Manager, IMiniGamesInfoManager
{
    /// <summary>Of the puzzles that are done, among all that is unlocked.</summary>
    private const string Prefix = "AlbumPage";

    [Inject] private readonly UnlockManager _unlockManager = null!;

    private MiniGamesInfoCollection _miniGamesInfoCollection = new();

    public override IReadOnlyList<IService?> GetDependencies() => [_unlockManager];

    public PopupData GetPopupData(string name) =>
        new SkippablePuzzlePopupData(GetMiniGameInfo(name) ?? throw new ArgumentException($"No puzzle \"{name}\"", nameof(name)));

    public bool IsDone(string name) => _unlockManager.IsUnlocked(Prefix, name);
    public void KeepDone(string name) => _unlockManager.SetUnlocked(Prefix, name);
    /// <summary>
    /// Of rows with the same name the last counts. Without one it is null, on which GetPopupData
    /// throws.
    /// </summary>
    public MiniGamesInfo? GetMiniGameInfo(string name) => GetAllMiniGameInfos().LastOrDefault(info => info.Name == name);
    public IReadOnlyList<MiniGamesInfo> GetAllMiniGameInfos() => _miniGamesInfoCollection.MiniGames;

    protected override IEnumerator PreloadAssets() => ReadTable<MiniGamesInfoCollection>(games =>
    {
        _miniGamesInfoCollection = games;
        JigsawTemplates.Register(games.MiniGames);
    });
}
