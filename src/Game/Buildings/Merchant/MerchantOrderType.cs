namespace BrindleCove.Game.Buildings.Merchant;

/// <summary>What an order pays beside its coins.</summary>
public enum MerchantOrderType
{
    /// <summary>Experience.</summary>
    Normal = 0,

    /// <summary>Energy.</summary>
    EnergyRewarded = 1,
}
