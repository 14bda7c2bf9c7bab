/*
 * Keeps taverns visible as buildings but without orders, slots, rewards or timers. Only the
 * building info is looked up, by type, from the injected manager. Everything else is a constant or
 * an empty body, so opening or closing a tavern has no effect on what the other methods answer. A
 * caller that asks for a model first gets null and has nothing to pass on to the methods that need
 * one.
 */
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Buildings.Taverns;
using BrindleCove.Game.Buildings.Taverns.Popup;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Tools.Designer.Idle.Buildings;

/// <summary>Taverns are closed for ever.</summary>
public sealed class MapDesignerTavernManager : IdleManager, ITavernManager
{
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;

    public void CheckInitial(string mapIndex, string mapItemDefinitionId, string tavernType) { }
    /// <summary>
    /// Matches the false from IsTavernModelPresent; the two must keep telling the same story.
    /// </summary>
    public TavernModel? GetTavernModel(string mapIndex, string mapItemDefinitionId) => null;
    public bool IsTavernModelPresent(string mapIndex, string mapItemDefinitionId) => false;
    public TavernBuildingInfo GetTavernBuildingInfo(string type) => _buildingInfoManager.GetTavernBuildingInfo(type);
    public MapItemDefinition? GetDefaultMapItemDefinition() => null;
    public MapItemDefinition? GetDefaultTavernMapItemDefinition() => null;
    public void OpenTavern(string mapIndex, string mapItemDefinitionId) { }
    public void CloseTavern(string mapIndex, string mapItemDefinitionId) { }
    /// <summary>
    /// Down time and up time are both 0, so neither tells whether a tavern is open; they only say
    /// that there is nothing to wait for.
    /// </summary>
    public float GetTavernRemainingDownTime(string mapIndex, string mapItemDefinitionId) => 0;
    public float GetTavernRemainingUpTime(string mapIndex, string mapItemDefinitionId) => 0;
    public float GetTavernSlotRemainingCooldown(string mapIndex, string mapItemDefinitionId, int slotId) => 0;
    public bool IsIngredientsEnoughForOrder(MapItemDefinition definition, int orderSlotId) => false;
    public bool IsAnyOrderCookable(MapItemDefinition definition) => false;
    public int GetCookableOrderCount(MapItemDefinition definition) => 0;
    /// <summary>
    /// Nothing is taken or given, and the false tells the caller not to treat the order as cooked.
    /// </summary>
    public bool CookFood(MapItemDefinition definition, int slotId, TavernOrderItem? orderItem, Transform tweenStart) => false;
    public bool SkipTavernDownTimeWithGem(string mapIndex, string mapItemDefinitionId, int price) => false;
    public int GetTavernDownTimeSkipGemAmount(string mapIndex, string mapItemDefinitionId) => 0;
    public List<TavernRewardTrackMilestoneModel> GenerateRewardTrackMilestones(TavernBuildingInfo info) => [];
    /// <summary>
    /// Does not heed slotCount: a request for 3 slots still gives a list with 0 entries. Loop over
    /// the list itself and not up to the count that was asked for.
    /// </summary>
    public List<TavernSlotModel> GenerateSlots(int slotCount) => [];
    /// <summary>
    /// Null for any progress, which fits the empty list from GenerateRewardTrackMilestones: there
    /// is no milestone to find.
    /// </summary>
    public TavernRewardTrackMilestoneModel? GetMilestoneModelForProgress(TavernModel tavern, int progress) => null;
    public bool IsTavernContainsReward(string tavernBuildingType, int rewardType, int rewardSubType) => false;
    public void ShortenWayToGift(MapItemDefinition definition) { }
    public void RenewOrders(MapItemDefinition definition) { }
    public string GetRandomAvatarId() => "";
    public string GenerateActiveMapTimerGroupName() => "";
    public MerchantAvatarInfo? GetAvatar(string name) => null;
}
