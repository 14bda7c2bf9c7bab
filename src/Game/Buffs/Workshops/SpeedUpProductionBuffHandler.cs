/*
 * Supplies the texts for a shorter production time in one building, which the base class matches
 * by type and subtype. GetValue turns the share into a percentage for all of them, and the
 * thumbnail puts a minus before it.
 */
namespace BrindleCove.Game.Buffs.Workshops;

/// <summary>One kind of building works faster.</summary>
public sealed class SpeedUpProductionBuffHandler() : BuildingBuffHandler(BuffType.TimeMultiplier, "SpeedUpProduction_Thumbnail")
{
    public override string GetTitleTranslation(BuffInfo info) => Text("title.buff.speedup.production", "item", BuildingName(info));
    public override string GetInfoTranslation(BuffInfo info) => Text("buff.speedup.production", "value", GetValue(info.Value));

    public override string GetBubbleInfoTranslation(BuffInfo info) =>
        Text("bubble.buff.speedup.production", "item", BuildingName(info), "value", GetValue(info.Value));

    public override string GetThumbnailEffectText(float value) => "-" + GetValue(value);
    public override string GetValue(float value) => Percent(value);
}
