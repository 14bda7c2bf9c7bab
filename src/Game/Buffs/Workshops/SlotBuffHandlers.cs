/*
 * Holds two slot buffs that differ only in type, thumbnail and key. Their texts come from
 * SlotBuffHandler, and the match by building from its base.
 */
namespace BrindleCove.Game.Buffs.Workshops;

/// <summary>One more recipe waits its turn.</summary>
public sealed class AddProductionSlotBuffHandler() : SlotBuffHandler(BuffType.AddSlot, "AddSlot_Thumbnail", "addslot");

/// <summary>One more recipe is made at the same time.</summary>
public sealed class ExtraProductionSlotBuffHandler() : SlotBuffHandler(BuffType.ExtraSlot, "ExtraSlot_Thumbnail", "extraslot");

/// <summary>
/// The key becomes part of both translation keys: addslot leads to buff.addslot.production and
/// bubble.buff.addslot.production, so a new key needs both texts.
/// </summary>
public abstract class SlotBuffHandler(BuffType type, string thumbnail, string key) : BuildingBuffHandler(type, thumbnail)
{
    public override string GetInfoTranslation(BuffInfo info) => Text($"buff.{key}.production", "value", GetValue(info.Value));

    public override string GetBubbleInfoTranslation(BuffInfo info) =>
        Text($"bubble.buff.{key}.production", "item", BuildingName(info), "value", GetValue(info.Value));
}
