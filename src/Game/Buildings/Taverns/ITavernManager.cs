using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Buildings.Taverns.Popup;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Taverns;

/// <summary>
/// Taverns: guests order food and pay energy and experience. Each pot brings a gift nearer; after the last one, or when its
/// time is over, the tavern closes for a while.
/// </summary>
public interface ITavernManager : IService
{
    /// <summary>Opens a tavern that nobody has entered before, and sees to it that its orders suit the player's level.</summary>
    void CheckInitial(string mapIndex, string mapItemDefinitionId, string tavernType);

    /// <summary>None before it was first entered.</summary>
    TavernModel? GetTavernModel(string mapIndex, string mapItemDefinitionId);
    bool IsTavernModelPresent(string mapIndex, string mapItemDefinitionId);
    TavernBuildingInfo GetTavernBuildingInfo(string type);

    /// <summary>The tavern of the home island; none before it was entered.</summary>
    MapItemDefinition? GetDefaultMapItemDefinition();

    /// <summary>The same, whether or not it was entered.</summary>
    MapItemDefinition? GetDefaultTavernMapItemDefinition();

    /// <summary>Lets it begin anew: gifts and orders are drawn again, and the guests stay.</summary>
    void OpenTavern(string mapIndex, string mapItemDefinitionId);

    /// <summary>Until its rest is over.</summary>
    void CloseTavern(string mapIndex, string mapItemDefinitionId);

    /// <summary>Seconds until it opens.</summary>
    float GetTavernRemainingDownTime(string mapIndex, string mapItemDefinitionId);

    /// <summary>Seconds until it closes.</summary>
    float GetTavernRemainingUpTime(string mapIndex, string mapItemDefinitionId);
    float GetTavernSlotRemainingCooldown(string mapIndex, string mapItemDefinitionId, int slotId);

    bool IsIngredientsEnoughForOrder(MapItemDefinition definition, int orderSlotId);
    bool IsAnyOrderCookable(MapItemDefinition definition);
    int GetCookableOrderCount(MapItemDefinition definition);

    /// <summary>Cooks and serves a dish. False, and nothing has changed, if it rests, something is missing or the pot isn't free.</summary>
    /// <param name="definition">The tavern.</param>
    /// <param name="slotId">The guest's place.</param>
    /// <param name="orderItem">The card of the order, if a window shows it.</param>
    /// <param name="tweenStart">Where on the screen the rewards begin to fly.</param>
    bool CookFood(MapItemDefinition definition, int slotId, TavernOrderItem? orderItem, Transform tweenStart);

    /// <summary>Opens it at once for gems. False, and nothing has changed, if it isn't closed or the player can't pay.</summary>
    /// <param name="mapIndex">The map.</param>
    /// <param name="mapItemDefinitionId">The tavern.</param>
    /// <param name="price">What the player was shown; 0 is free.</param>
    bool SkipTavernDownTimeWithGem(string mapIndex, string mapItemDefinitionId, int price);
    int GetTavernDownTimeSkipGemAmount(string mapIndex, string mapItemDefinitionId);

    /// <summary>Draws the gifts of one evening.</summary>
    List<TavernRewardTrackMilestoneModel> GenerateRewardTrackMilestones(TavernBuildingInfo info);

    /// <summary>Draws so many guests, each with an order.</summary>
    List<TavernSlotModel> GenerateSlots(int slotCount);

    /// <summary>The gift that is reached with just so many pots.</summary>
    TavernRewardTrackMilestoneModel? GetMilestoneModelForProgress(TavernModel tavern, int progress);

    /// <summary>Some gift on its way may hold this.</summary>
    bool IsTavernContainsReward(string tavernBuildingType, int rewardType, int rewardSubType);

    /// <summary>For the lesson: only the first gift, with the last of its <see cref="TavernGifts.LessonPots"/> pots.</summary>
    void ShortenWayToGift(MapItemDefinition definition);

    /// <summary>Other guests, for the makers. They are saved with whatever happens next.</summary>
    void RenewOrders(MapItemDefinition definition);

    string GetRandomAvatarId();

    /// <summary>A guest; somebody else if nobody whom the player has met bears the name.</summary>
    MerchantAvatarInfo? GetAvatar(string name);

    /// <summary>The character behind that name.</summary>
    int GetAvatarCharacterId(string name) => GetAvatar(name)?.CharacterId ?? 0;

    // --- the names of its timers, as saves know them ---

    string GenerateActiveMapTimerGroupName();
    string GenerateTimerGroupNameForMap(string mapIndex) => TavernTimers.GroupOf(mapIndex);
    string GenerateTimerKeyForTavernUpTime(string mapItemDefinitionId) =>
        TavernTimers.GenerateTavernUpTimeIdentifier("", mapItemDefinitionId).KeyName;
    string GenerateTimerKeyForTavernDownTime(string mapItemDefinitionId) =>
        TavernTimers.GenerateTavernDownTimeIdentifier("", mapItemDefinitionId).KeyName;
    string GenerateTimerKeyForSlotCooldown(string mapItemDefinitionId, int slotId) =>
        TavernTimers.Slot("", mapItemDefinitionId, slotId).KeyName;
    string GetMapItemIdFromTavernUpTimeKey(string key) => TavernTimers.Read(new("", key)).Id;
    string GetMapItemIdFromTavernDownTimeKey(string key) => TavernTimers.Read(new("", key)).Id;
    string GetMapItemIdFromSlotCooldownKey(string key) => TavernTimers.Read(new("", key)).Id;
    int GetSlotIdFromSlotCooldownKey(string key) => TavernTimers.Read(new("", key)).SlotId;
}
