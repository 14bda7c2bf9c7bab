namespace BrindleCove.Game.Buffs.Events;

/// <summary>For everybody who has the level, while an event lasts.</summary>
public abstract class EventBuffHandler(BuffType type, string name, string thumbnail, string icon)
    : BuffHandler(type, thumbnail), IEventBuffHandler
{
    public override string GetTitleTranslation(BuffInfo info) => Text("buff.title." + name);
    public override string GetInfoTranslation(BuffInfo info) => Text(BuffName.InfoTextOf(name), "value", GetValue(info.Value));
    public override string GetValue(float value) => Percent(value);

    public void SetIconSprite(Image image, BuffInfo info, Action<bool>? callback) =>
        ThumbnailProvider.SetSprite(image, BuffInfo.GetThumbnailBundleName(), icon, callback);
}

/// <summary>Clearing, mending and givers ask for less energy.</summary>
public class DecreaseEnergyRequirementBuffHandler()
    : EventBuffHandler(BuffType.EnergyRequirement, "DecreaseEnergyReq", "DecreaseEnergy_Thumbnail", "Buff_energy_decrease_icon");

/// <summary>What gem buttons sell costs fewer gems.</summary>
public sealed class DecreaseGemRequirementBuffHandler()
    : EventBuffHandler(BuffType.GemRequirement, "DecreaseGemReq", "GemDecrease_Thumbnail", "Buff_gem_decrease_icon");

/// <summary>Chests hold more energy on the islands that come and go.</summary>
public sealed class IncreaseGiftBoxRewardsBuffHandler()
    : EventBuffHandler(BuffType.GiftBoxRewards, "IncreaseGiftBoxRewards", "GiftBoxRewards_Thumbnail", "Buff_gift_box_icon");
