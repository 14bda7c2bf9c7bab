/*
 * Base for buffs on a building that is named in their parameters by type and subtype. CanBuff
 * needs both to match. BuildingName looks up the subtype's production info for the texts, which is
 * why that manager is added to Needs.
 */
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buffs.Workshops;

/// <summary>Works on one kind of building.</summary>
public abstract class BuildingBuffHandler(BuffType type, string thumbnail) : BuffHandler(type, thumbnail), IMapItemTypeSubtypeBuffHandler
{
    [Inject] protected readonly IBuildingInfoManager BuildingInfoManager = null!;

    protected override IEnumerable<IService> Needs => [.. base.Needs, BuildingInfoManager];

    public bool CanBuff(KeyValueParameters parameters, MapItemType type, string subType) => parameters.IsFor(type, subType);

    protected string BuildingName(BuffInfo info) =>
        Text(BuildingInfoManager.GetProductionBuildingInfo(info.BuffParameters.MapItemSubType()).TranslationKey);
}
