/*
 * Covers a whole map item type, so it has its own CanBuff and doesn't extend BuildingBuffHandler.
 * Its info text has the same key as that of SpeedUpProductionBuffHandler, so a change to the
 * wording shows in both.
 */
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buffs.Workshops;

/// <summary>All buildings of a type work faster, such as all beds.</summary>
public sealed class SpeedUpProductionsBuffHandler()
    : BuffHandler(BuffType.TimeMultiplier, "SpeedUpProduction_Thumbnail"), IMapItemTypeSubtypeBuffHandler
{
    public bool CanBuff(KeyValueParameters parameters, MapItemType type, string subType) => parameters.MapItemType() == type;

    public override string GetInfoTranslation(BuffInfo info) => Text("buff.speedup.production", "value", GetValue(info.Value));
    public override string GetThumbnailEffectText(float value) => "-" + GetValue(value);
    public override string GetValue(float value) => Percent(value);
}
