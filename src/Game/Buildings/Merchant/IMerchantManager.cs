using BrindleCove.Framework.Data;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Merchant;

/// <summary>Markets: customers want goods and pay coins for them, and the coins bring a chest nearer.</summary>
public interface IMerchantManager : IService
{
    /// <summary>Sees to it that the market has a board, its clock runs, and the customer of whom the story speaks is there.</summary>
    void CheckInitial(MapItemDefinition definition);

    /// <summary>The market of the home island; none before <see cref="CheckInitial"/> has given it a board.</summary>
    MapItemDefinition? GetDefaultMapItemDefinition();
    MerchantModel? GetMerchantModel(string mapIndex, string mapItemDefinitionId);

    /// <summary>The player has all that the customer wants.</summary>
    bool IsReadyToComplete(MerchantOrderModel order);
    bool IsAnyOrderReadyToComplete(string mapIndex, string mapDefinitionId);
    int GetReadyOrderCount(string mapIndex, string mapDefinitionId);

    /// <summary>
    /// Those who stand at the market now. Nobody sees whom a film covers, who still waits for a place, or who was sent away.
    /// </summary>
    IEnumerable<MerchantOrderModel> GetSeenOrders(MerchantModel merchant);

    /// <summary>How many orders the board has room for.</summary>
    int GetMaxOrderCount();

    /// <summary>Seconds until the next customer comes, or until the last order has been packed.</summary>
    float GetRemainingTime(MerchantModel merchant, MerchantOrderModel order);

    /// <summary>Seconds in which the chest can still be reached.</summary>
    float GetRemainingTime(string mapIndex, MerchantModel merchant);

    /// <summary>
    /// Takes the goods and pays the customer's coins. False, and nothing has changed, if something is missing, the customer has gone or
    /// another order is being packed.
    /// </summary>
    /// <param name="definition">The market.</param>
    /// <param name="order">One of its orders.</param>
    /// <param name="tweenStart">Where on the screen the rewards begin to fly.</param>
    bool CompleteOrder(MapItemDefinition definition, MerchantOrderModel order, Transform tweenStart);

    /// <summary>What the window does once a delivery has been shown.</summary>
    Action OrderCompletePopupAction(MapItemDefinition? definition);

    /// <summary>Sends the customer away. The next one takes a while.</summary>
    void DeleteOrder(MerchantOrderModel order);
    bool IsDeleting(MerchantOrderModel order);

    /// <summary>Seconds that the next one takes, more or less.</summary>
    float GetUsualWait();

    /// <summary>The last order is being packed.</summary>
    bool IsSending(MerchantModel merchant);

    /// <summary>Fills the free places of the board.</summary>
    void GenerateOrders(string mapIndex, string mapItemDefinitionId, string merchantType);
    void SetSortOrders(MerchantModel merchant);

    /// <summary>A customer; somebody else if nobody bears the name, or if the player doesn't know them yet.</summary>
    MerchantAvatarInfo? GetAvatar(string name);

    /// <summary>The same among those who pay energy.</summary>
    MerchantAvatarInfo? GetEnergyAvatar(string name);

    /// <summary>The character behind that name.</summary>
    int GetAvatarCharacterId(string name) => GetAvatar(name)?.CharacterId ?? 0;

    /// <inheritdoc cref="GetAvatarCharacterId"/>
    int GetEnergyAvatarCharacterId(string name) => GetEnergyAvatar(name)?.CharacterId ?? 0;

    /// <summary>Whoever has come with this order.</summary>
    MerchantAvatarInfo? GetCustomer(MerchantOrderModel order) => order.OrderType == MerchantOrderType.EnergyRewarded
        ? GetEnergyAvatar(order.CharacterName)
        : GetAvatar(order.CharacterName);

    /// <summary>
    /// Calls the next customer at once. False if they have come meanwhile, or if the player can't pay, who then sees the bank.
    /// </summary>
    /// <param name="merchant">The market.</param>
    /// <param name="order">Whose place is free.</param>
    /// <param name="price">What the player was shown.</param>
    bool SkipTimeWithGem(MerchantModel merchant, MerchantOrderModel order, int price);
    int GetSkipTimeGemAmount(MerchantModel merchant, MerchantOrderModel order);

    /// <summary>What the chest may hold. Each call draws anew.</summary>
    List<ExchangeData> GetAllProgressRewards(MapItemDefinition definition);

    /// <summary>Nobody has taken the film off the board lately.</summary>
    bool IsRemoveAdCooldownEnd();
    bool IsAdReadyToWatch();

    /// <summary>The film was seen: it pays as a customer does.</summary>
    void PostAdOrderWatchAction(MapItemDefinition definition, MerchantModel merchant, IReadOnlyList<ExchangeData> rewards,
        Transform tweenStart);

    /// <summary>Takes the film off the board for some hours.</summary>
    void DeleteAd();
}
