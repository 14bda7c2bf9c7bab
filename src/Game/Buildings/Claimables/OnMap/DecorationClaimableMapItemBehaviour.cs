using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Buildings.Claimables.OnMap;

/// <summary>A decoration that gives something: it is ready, or spent.</summary>
public sealed class DecorationClaimableMapItemBehaviour : ClaimableMapItemBehaviour
{
    public override void SubscribeSignals()
    {
        Listen<AnyStoryQuestFinishedSignal>(_ => RefreshInteractionArrowForMapItem(MapItem.Definition));
        Listen<AnyStoryQuestActivatedSignal>(_ => RefreshInteractionArrowForMapItem(MapItem.Definition));
        Listen<NavGroupDirtiedSignal>(_ => RefreshInteractionArrowForMapItem(MapItem.Definition));
        base.SubscribeSignals();
    }

    public override void RefreshView() => ShowReady(!ClaimableManager.IsClaimLimitReached(MapItem.Definition));

    public override void ExecuteRefreshInteractionArrow()
    {
        if (!IsReachableForClick())
        {
            InteractionUI?.HideUI();
            return;
        }

        var gives = ClaimableManager.IsModelPresent(MapItem.Definition) && IsWhole
            && !ClaimableManager.IsClaimLimitReached(MapItem.Definition);
        ShowReady(gives);
        if (gives && ClaimableManager.AreQuestRequirementsReady(MapItem.Definition)
            && CheckQuestRequirement(triggerQuestRequireAction: false)
            && !ClaimableManager.IsTimerExistForMapItem(MapItem.Definition) && !IsPointedAt) InteractionUI?.ShowClaimBubble();
        else InteractionUI?.HideUI();
    }

    private void ShowReady(bool isReady)
    {
        Show(ReadyState, isReady);
        Show(CooldownState, !isReady);
    }
}
