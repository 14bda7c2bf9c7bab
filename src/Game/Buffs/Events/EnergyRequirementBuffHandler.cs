using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buffs.Events;

/// <summary>Clearing costs less energy. The older form, which shares words and picture with the larger storage.</summary>
public sealed class EnergyRequirementBuffHandler()
    : BuffHandler(BuffType.EnergyRequirement, "InventoryLimitIncrease_Thumbnail"), IMapItemTypeSubtypeBuffHandler, IEventBuffHandler
{
    public bool CanBuff(KeyValueParameters parameters, MapItemType type, string subType) => true;

    public override string GetTitleTranslation(BuffInfo info) => Text("title.increase.backpack.capacity");
    public override string GetInfoTranslation(BuffInfo info) => Text("increase.backpack.capacity", "value", GetValue(info.Value));
    public override string GetValue(float value) => Percent(value);

    public void SetIconSprite(Image image, BuffInfo info, Action<bool>? callback) =>
        ThumbnailProvider.SetSprite(image, BuffInfo.GetThumbnailBundleName(), "Buff_inventory_icon", callback);
}
