/*
 * Stands for a merchant without model, orders, adverts or rewards. Nothing is injected or stored,
 * so each answer is the same whatever map or definition is asked about. Lookups of one thing give
 * null, lists are empty, and counts and waiting times are 0. The calls that would generate, sort,
 * complete or delete orders leave nothing behind, so they can come in any order.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Tools.Designer.Idle.Buildings;

/// <summary>Nobody wants to buy anything.</summary>
public sealed class MapDesignerMerchantManager : IdleManager, IMerchantManager
{
    public void CheckInitial(MapItemDefinition definition) { }
    public MapItemDefinition? GetDefaultMapItemDefinition() => null;
    /// <summary>
    /// Callers must check for null before they go on to orders or times, since those methods take a
    /// merchant that is not null.
    /// </summary>
    public MerchantModel? GetMerchantModel(string mapIndex, string mapItemDefinitionId) => null;
    public bool IsReadyToComplete(MerchantOrderModel order) => false;
    public bool IsAnyOrderReadyToComplete(string mapIndex, string mapDefinitionId) => false;
    public int GetReadyOrderCount(string mapIndex, string mapDefinitionId) => 0;
    public IEnumerable<MerchantOrderModel> GetSeenOrders(MerchantModel merchant) => [];
    public int GetMaxOrderCount() => 0;
    public float GetRemainingTime(MerchantModel merchant, MerchantOrderModel order) => 0;
    public float GetRemainingTime(string mapIndex, MerchantModel merchant) => 0;
    /// <summary>
    /// False means no order was completed; tweenStart is not used, so no flight of rewards starts
    /// from it either.
    /// </summary>
    public bool CompleteOrder(MapItemDefinition definition, MerchantOrderModel order, Transform tweenStart) => false;
    /// <summary>
    /// Gives back an action that does nothing instead of null, so the caller can invoke it or pass
    /// it on without a check.
    /// </summary>
    public Action OrderCompletePopupAction(MapItemDefinition? definition) => () => { };
    public void DeleteOrder(MerchantOrderModel order) { }
    public bool IsDeleting(MerchantOrderModel order) => false;
    public float GetUsualWait() => 0;
    public bool IsSending(MerchantModel merchant) => false;
    public void GenerateOrders(string mapIndex, string mapItemDefinitionId, string merchantType) { }
    public void SetSortOrders(MerchantModel merchant) { }
    public MerchantAvatarInfo? GetAvatar(string name) => null;
    public MerchantAvatarInfo? GetEnergyAvatar(string name) => null;
    public bool SkipTimeWithGem(MerchantModel merchant, MerchantOrderModel order, int price) => false;
    public int GetSkipTimeGemAmount(MerchantModel merchant, MerchantOrderModel order) => 0;
    public List<ExchangeData> GetAllProgressRewards(MapItemDefinition definition) => [];
    public bool IsRemoveAdCooldownEnd() => false;
    public bool IsAdReadyToWatch() => false;
    public void PostAdOrderWatchAction(MapItemDefinition definition, MerchantModel merchant, IReadOnlyList<ExchangeData> rewards,
        Transform tweenStart)
    { }
    public void DeleteAd() { }
}
