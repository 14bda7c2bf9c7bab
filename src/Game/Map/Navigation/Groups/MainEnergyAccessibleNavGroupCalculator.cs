using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;

namespace BrindleCove.Game.Map.Navigation.Groups;

/// <summary>What clearing basic items would open, but for those that ask for goods.</summary>
public sealed class MainEnergyAccessibleNavGroupCalculator : MainBasicItemAccessibleNavGroupCalculator
{
    [Inject] private readonly MapItemInfoManager _mapItemInfoManager = null!;

    public override IReadOnlyList<IService?> GetDependencies() => [.. base.GetDependencies(), _mapItemInfoManager];

    public override NavigationGroupType GetNavGroup() => NavigationGroupType.EnergyAccessible;

    /// <summary>An item that nobody has described asks for nothing.</summary>
    protected override bool IsBasicItemEligible(MapItemDefinition definition) =>
        IsLevelMet(definition) && _mapItemInfoManager.GetInfo(definition)?.NeededGoods == null;
}
