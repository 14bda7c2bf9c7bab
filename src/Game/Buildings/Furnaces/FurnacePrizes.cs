using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Furnaces;

/// <summary>Which prizes there are, what is in them, and how they are paid.</summary>
internal sealed class FurnacePrizes
{
    public const string TutorialPrize = "Fish_Clown";
    private const int Percent = 100;

    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly TaskNotifyService _taskNotifyService = null!;
    [Inject] private readonly ITutorialManager _tutorialManager = null!;

    public bool IsLesson => _tutorialManager.IsTutorialActive<IFurnaceLesson>();

    /// <summary>Its quest is open. Many need no lesson, or have left it.</summary>
    public bool IsLessonOpen => _tutorialManager.FindOpenLesson<IFurnaceLesson>() != null;

    public FurnacePrizeInfo GetInfo(string prizeType) => IsLesson
        ? GetFurnaceTutorialPrizeInfo()
        : _buildingInfoManager.GetFurnacePrizeInfo(prizeType);

    /// <summary>Content may have had others when the save was written.</summary>
    public bool IsKnown(string prizeType) => _buildingInfoManager.Table<FurnacePrizeInfoCollection>().Has(prizeType);

    /// <summary>The story tells of the first catch, and the player is given just enough for it, also without the lesson.</summary>
    public string DrawFirst(FurnaceBuildingInfo furnace) =>
        IsLesson || furnace.Prizes.Exists(prize => prize.Type == TutorialPrize) ? TutorialPrize : Draw(furnace);

    public string Draw(FurnaceBuildingInfo furnace) => furnace.Prizes.GetWeightedRandom()?.Type
        ?? throw new InvalidOperationException($"\"{furnace.Type}\" has no prizes");

    public List<ExchangeData> GeneratePrizeRewards(FurnacePrizeInfo prize, FurnaceBuildingInfo furnace)
    {
        var rewards = prize.BaseRewards.ToList();
        foreach (var group in prize.RandomRewards) // drawn from 1 to 99, unlike those of packs: 99 is as sure as 100
            if (group.Probability >= Chance.Play.Next(1, Percent)) rewards.AddRange(group.Rewards);
        if (Chance.Play.Next(0, Percent) < furnace.RandomRewardProbability) rewards.AddRange(furnace.RandomRewards);
        return ExchangeDataCombiner.GetCombinedListForSameExchanges(rewards);
    }

    /// <summary>Goods arrive at once, the rest with its icon, or at the next start.</summary>
    public IReadOnlyList<PromisedReward> StartPrizeRewardsTransactions(IReadOnlyList<ExchangeData> rewards, int prizeId) =>
        _exchangeManagerWrapper.HandleConditionalExchange(rewards, LogConstants.FURNACE_PRIZE_REWARD_GAIN, prizeId);

    public void NotifyQuestFromPrizeRewards(MapItemDefinition furnace, IEnumerable<ExchangeData> rewards)
    {
        if (!rewards.Any(reward => reward is { Type: ExchangeType.Score, SubType: ScoreType.Energy })) return;
        var parameters = KeyValueParameters.Of((TaskParameterConstants.MAP_ITEM_SUB_TYPE, furnace.ItemSubType));
        _taskNotifyService.NotifyProgress(TaskType.GainEnergy, parameters, 1, QuestNotifyStrategy.Adding);
    }

    public FurnacePrizeInfo GetFurnaceTutorialPrizeInfo()
    {
        var prize = _buildingInfoManager.GetFurnacePrizeInfo(TutorialPrize);
        return new()
        {
            Id = prize.Id,
            Type = prize.Type,
            TranslationKey = prize.TranslationKey,
            TargetProgress = _configurationManager.GetIntConfiguration("Furnace.Tutorial.Prize.TargetProgress", 40),
            Cooldown = _configurationManager.GetIntConfiguration("Furnace.Tutorial.Prize.Cooldown", 300),
            BaseRewards = prize.BaseRewards,
            RandomRewards = prize.RandomRewards,
        };
    }
}
