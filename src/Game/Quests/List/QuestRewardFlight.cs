using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Quests.List;

/// <summary>Brings the rewards of a finished quest, which are committed by now, to their counters.</summary>
public sealed class QuestRewardFlight
{
    private const int MostIcons = 5;

    [Inject] private readonly ITweenManager _tweenManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly DataManager _dataManager = null!;

    /// <summary>Goods are the player's as soon as they take off, everything else when its first icon lands.</summary>
    /// <param name="quest">Whose rewards fly.</param>
    /// <param name="reasonId">With which they were committed.</param>
    /// <param name="from">On the screen.</param>
    /// <param name="onArrived">Called once for each reward.</param>
    public void Start(IQuestModel quest, int reasonId, Vector3 from, Action onArrived)
    {
        var questId = quest.GetQuestInfo().QuestId;
        foreach (var reward in quest.GetQuestInfo().Rewards)
        {
            var isGoods = reward.Type == ExchangeType.ResourceItem;
            if (isGoods) Give(reward);
            _tweenManager.CreateRewardTweenToTarget<QuestFinishRewardTween>(from, new(reward), () => OnFirstArrived(reward, isGoods), null, MostIcons, false);
        }

        void OnFirstArrived(ExchangeData reward, bool isGiven)
        {
            if (!isGiven) Give(reward);
            onArrived();
        }

        void Give(ExchangeData reward)
        {
            _exchangeManagerWrapper.Submit(reward, reasonId, questId);
            _dataManager.Save();
        }
    }
}
