using System.Globalization;
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Rewards;

namespace BrindleCove.Game.Buildings.Taverns;

/// <summary>The gifts that the pots of a tavern bring nearer.</summary>
public sealed class TavernGifts
{
    /// <summary>So many lead to the gift of the lesson, however often the tavern closes meanwhile.</summary>
    public const int LessonPots = 2;

    [Inject] private readonly IRemoteConfigWrapper _remoteConfig = null!;
    [Inject] private readonly RewardPackManager _rewardPackManager = null!;

    /// <summary>Must be ready before any are drawn.</summary>
    public IReadOnlyList<IService?> Needs => [_remoteConfig, _rewardPackManager];

    /// <summary>What is in them is drawn now, not when they are reached.</summary>
    public List<TavernRewardTrackMilestoneModel> Draw(TavernBuildingInfo info) =>
        [.. info.RewardTrack.Select(milestone => new TavernRewardTrackMilestoneModel(milestone, Draw(milestone)))
            .OrderBy(milestone => milestone.Target)];

    /// <summary>For the lesson: only the first of them, and soon.</summary>
    public static List<TavernRewardTrackMilestoneModel> Shorten(IReadOnlyList<TavernRewardTrackMilestoneModel> way, int target) =>
    [
        new(new TavernRewardTrackMilestoneInfo { Id = 0, Target = target },
            way.FirstOrDefault()?.Rewards ?? [new(ExchangeType.ResourceItem, GoodsIds.Corn, 5)]),
    ];

    /// <summary>Some gift may hold this.</summary>
    public bool MayHold(TavernBuildingInfo info, int type, int subType) =>
        info.RewardTrack.SelectMany(milestone => _rewardPackManager.Get(milestone.RewardId).Rewards)
            .SelectMany(group => group.Rewards).Any(reward => reward.Type == type && reward.SubType == subType);

    /// <summary>Rather more than the player has a use for than nothing at all.</summary>
    private List<ExchangeData> Draw(TavernRewardTrackMilestoneInfo milestone)
    {
        var pack =
            _remoteConfig.GetInt(string.Create(CultureInfo.InvariantCulture, $"tavern_milestone_{milestone.Id}"), milestone.RewardId);
        return DrawOfUse(pack) ?? DrawOfUse(milestone.RewardId) ?? _rewardPackManager.GetRewards(milestone.RewardId);
    }

    private List<ExchangeData>? DrawOfUse(int pack) =>
        _rewardPackManager.GetCappedRewards(pack).WithoutNothing() is { Count: > 0 } gift ? gift : null;
}
