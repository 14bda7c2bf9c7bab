using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Restoration;

/// <summary>Pays for the stages of a restoration.</summary>
internal sealed class RestorationRewards
{
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly FlyingRewards _flyingRewards = null!;

    /// <summary>Takes everything that a stage asks for, or nothing.</summary>
    public bool TakePrice(MapItemDefinition building, RestorableBuildingInfo info, RestorationRequirement stage) =>
        stage.Ingredients.Count == 0 || _exchangeManagerWrapper.ProcessAtomic(
            stage.Ingredients.ConvertAll(price => price.Negative()),
            LogConstants.RESTORATION_STAGE_COMPLETE, info.Id, info.ExtraOf(building));

    /// <summary>Promises the rewards; they arrive with <see cref="LetFly"/>, or at the next start.</summary>
    public IReadOnlyList<PromisedReward> Promise(MapItemDefinition building, RestorableBuildingInfo info, RestorationRequirement stage) =>
        _exchangeManagerWrapper.Commit(stage.Rewards, LogConstants.RESTORATION_STAGE_COMPLETE, info.Id, info.ExtraOf(building));

    /// <summary>Goods reach the storage at once, everything else with its icon.</summary>
    public void LetFly(MapItemDefinition building, IReadOnlyList<PromisedReward> rewards)
    {
        rewards.OfGoods().KeepAll();
        _flyingRewards.FlyFromMap(rewards, building.GetRectCenterWorldPosition());
    }

    /// <summary>Gives them at once, without a sight.</summary>
    public void Give(MapItemDefinition building, RestorableBuildingInfo info, IEnumerable<RestorationRequirement> stages)
    {
        List<ExchangeData> rewards = [.. stages.SelectMany(stage => stage.Rewards)];
        _exchangeManagerWrapper.HandleConditionalExchange(
            rewards, LogConstants.RESTORATION_STAGE_COMPLETE, info.Id, forceProcess: true, extra: info.ExtraOf(building));
    }
}
