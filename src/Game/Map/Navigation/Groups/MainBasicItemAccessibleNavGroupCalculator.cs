/*
 * Judges items as if basic ones that the player may clear were gone already, while others must be
 * crossable as they are now. Heirs narrow only IsBasicItemEligible; the order of the checks is
 * sealed.
 */
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Map.Navigation.Groups;

/// <summary>What clearing basic items would open, as far as the story and the player's level allow.</summary>
public class MainBasicItemAccessibleNavGroupCalculator : MainAccessibleNavGroupCalculator
{
    [Inject] private readonly FinishedBuildings _finishedBuildings = null!;

    public override IReadOnlyList<IService?> GetDependencies() => [MetaManager, .. _finishedBuildings.Services];

    public override NavigationGroupType GetNavGroup() => NavigationGroupType.BasicItemAccessible;

    public sealed override bool GetMapItemEligibility(UnifiedMapDataModel mapModel, MapItemDefinition mapItemDefinition)
    {
        if (!IsOpenToPlayer(mapModel, mapItemDefinition)) return false;
        // A basic item with several states isn't judged by level alone: others may follow in its
        // place, so IsCrossable looks at how far it has been cleared.
        var isOneOfSeveral = mapModel.MultipleStateMapItemDefinitionsByDefinitionId.ContainsKey(mapItemDefinition.Id!);
        return mapItemDefinition.ItemType.IsBasicMapItem() && !isOneOfSeveral
            ? IsBasicItemEligible(mapItemDefinition)
            : IsCrossable(mapModel, mapItemDefinition, _finishedBuildings);
    }

    /// <summary>It could be cleared.</summary>
    protected virtual bool IsBasicItemEligible(MapItemDefinition definition) => IsLevelMet(definition);
}
