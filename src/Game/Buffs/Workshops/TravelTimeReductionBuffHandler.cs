/*
 * Matches a map item type and supplies the texts for a shorter travel time. They all take their
 * number from GetValue, which makes a percentage of the share, and the thumbnail adds a minus.
 */
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buffs.Workshops;

/// <summary>The cargo ship comes back sooner.</summary>
public sealed class TravelTimeReductionBuffHandler()
    : BuffHandler(BuffType.TimeMultiplier, "TravelTimeReduction_Thumbnail"), IMapItemTypeSubtypeBuffHandler
{
    /// <summary>
    /// The subtype is only there for the interface and isn't compared: any item of the type
    /// matches.
    /// </summary>
    public bool CanBuff(KeyValueParameters parameters, MapItemType type, string subType) => parameters.MapItemType() == type;

    public override string GetTitleTranslation(BuffInfo info) => Text("title.buff.reduction.traveltime");
    public override string GetInfoTranslation(BuffInfo info) => Text("buff.reduction.traveltime", "value", GetValue(info.Value));
    public override string GetBubbleInfoTranslation(BuffInfo info) =>
        Text("bubble.buff.reduction.traveltime", "value", GetValue(info.Value));
    public override string GetThumbnailEffectText(float value) => "-" + GetValue(value);
    public override string GetValue(float value) => Percent(value);
}
