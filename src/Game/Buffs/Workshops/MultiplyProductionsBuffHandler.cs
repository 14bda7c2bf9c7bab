/*
 * Supplies only the bubble and thumbnail texts, the latter with an x before the value; the
 * inherited CanBuff decides which building the buff fits.
 */
namespace BrindleCove.Game.Buffs.Workshops;

/// <summary>A building yields more. Nobody asks for it yet.</summary>
public sealed class MultiplyProductionsBuffHandler() : BuildingBuffHandler(BuffType.ProductionMultiplier, "MultiplyProductions_Thumbnail")
{
    public override string GetBubbleInfoTranslation(BuffInfo info) =>
        Text("bubble.buff.multiply.productions", "buildingName", BuildingName(info), "value", GetValue(info.Value));

    public override string GetThumbnailEffectText(float value) => "x" + GetValue(value);
}
