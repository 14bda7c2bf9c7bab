using System.Collections;
using BrindleCove.Game.Economy.Levels;

namespace BrindleCove.Game.Live.Cave.Cards;

/// <summary>Reads what lies under the cards.</summary>
public sealed class HeistInfoManager : Manager
{
    public const string HEIST_INFO_COLLECTION_PATH = "HeistInfos";

    [Inject] private readonly LevelManager _levelManager = null!;

    private HeistInfoCollection _infoCollection = new();

    public override IReadOnlyList<IService?> GetDependencies() => [_levelManager];

    /// <summary>The first one there is, if that type has none.</summary>
    public HeistInfo? GetGameInfo(string type)
    {
        if (_infoCollection.GameInfos.Find(info => info.Type == type) is { } known) return known;
        LogManager.sendLogErrorEvent($"Couldn't find any GameInfo type of {type}.", LogPriority.HIGH, nameof(HeistInfoManager),
            nameof(GetGameInfo));
        return _infoCollection.GameInfos.FirstOrDefault();
    }

    /// <summary>For the player's level, or else the first one.</summary>
    public HeistRewardPoolInfo? GetRewardPool(HeistInfo gameInfo)
    {
        var level = _levelManager.GetLevel();
        return gameInfo.RewardPoolInfos.Find(pool => pool.MinLevel <= level && level <= pool.MaxLevel)
            ?? gameInfo.RewardPoolInfos.FirstOrDefault();
    }

    protected override IEnumerator PreloadAssets() => ReadTable<HeistInfoCollection>(infos => _infoCollection = infos);
}
