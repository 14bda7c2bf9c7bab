using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Unlocks;

namespace BrindleCove.Game.Economy.Gems;

/// <summary>
/// Whether gems are offered wherever they could end a wait or stand in for what the player would find or make, and whether passes and
/// baskets are offered at all. They aren't unless the player has asked for that.
/// </summary>
public sealed class GemOffers
{
    public const string GEM_OFFERS_KEY = "GemOffersKey";

    [Inject] private readonly PlayerChoices _playerChoices = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    public bool AreOn
    {
        get => _playerChoices.IsOn(GEM_OFFERS_KEY, usual: false);
        set
        {
            _playerChoices.Set(GEM_OFFERS_KEY, value);
            _signalBus.Fire<GemOffersSwitchedSignal>();
        }
    }

    /// <summary>The player can set how gems go.</summary>
    /// <param name="shop">None before the player has begun.</param>
    public bool HaveSettings(ShopDoor? shop) => shop?.IsKnown == true || AreOn;

    public bool Allow(GemSpendReasonType reason) => AreOn || !IsShortcut(reason);

    /// <summary>All but dynamite and what stays with the player, such as one more place to work.</summary>
    public static bool IsShortcut(GemSpendReasonType reason) => reason is not (GemSpendReasonType.None
        or GemSpendReasonType.BuyProductionSlot or GemSpendReasonType.BuyDecorationItem or GemSpendReasonType.BuyDynamite);
}

/// <summary>The player has switched the offers on or off.</summary>
public sealed record GemOffersSwitchedSignal;
