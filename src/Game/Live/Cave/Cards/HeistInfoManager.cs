/*
 * Looks up the content of a card game: first the game by its type, then the pool of gifts in that
 * game for the player's level. PreloadAssets swaps the empty collection for the table it reads,
 * and both lookups work on what that brought. Each falls back to the first entry and gives null
 * only when there is none.
 */
using System.Collections;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Economy.Levels;

namespace BrindleCove.Game.Live.Cave.Cards;

/// <summary>Knows what lies under the cards.</summary>
public interface IHeistInfoManager : IService
{
    /// <summary>The first one there is, if that type has none.</summary>
    HeistInfo? GetGameInfo(string type);

    /// <summary>For the player's level, or else the first one.</summary>
    HeistRewardPoolInfo? GetRewardPool(HeistInfo gameInfo);
}

public sealed class HeistInfoManager : Manager, IHeistInfoManager
{
    public const string HEIST_INFO_COLLECTION_PATH = "HeistInfos";

    [Inject] private readonly LevelManager _levelManager = null!;

    private HeistInfoCollection _infoCollection = new();

    public override IReadOnlyList<IService?> GetDependencies() => [_levelManager];

    public HeistInfo? GetGameInfo(string type)
    {
        if (_infoCollection.GameInfos.Find(info => info.Type == type) is { } known) return known;
        LogManager.sendLogErrorEvent($"Couldn't find any GameInfo type of {type}.", LogPriority.HIGH, nameof(HeistInfoManager),
            nameof(GetGameInfo));
        return _infoCollection.GameInfos.FirstOrDefault();
    }

    public HeistRewardPoolInfo? GetRewardPool(HeistInfo gameInfo)
    {
        var level = _levelManager.GetLevel();
        // The first pool that fits wins. With pools for levels 1 to 10 and 11 to 20, a player of
        // level 25 gets the first.
        return gameInfo.RewardPoolInfos.Find(pool => pool.CountsAt(level)) ?? gameInfo.RewardPoolInfos.FirstOrDefault();
    }

    protected override IEnumerator PreloadAssets() => ReadTable<HeistInfoCollection>(infos => _infoCollection = infos);
}
