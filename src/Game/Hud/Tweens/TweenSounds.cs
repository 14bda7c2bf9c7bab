/*
 * Picks a sound by the type and subtype of an exchange and plays it through the SoundManager.
 * Costs sound once when paid, while rewards ask again for each icon that lands, with the number
 * landed so far.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Sounds;

namespace BrindleCove.Game.Hud.Tweens;

/// <summary>What arriving rewards and paid costs sound like.</summary>
internal sealed class TweenSounds
{
    private const string CurrencySound = "currencyGain";
    private const string EnergySound = "energyGain";
    private const string TokenSound = "eventTokenCollect";
    public const string ItemSound = "itemCollect";
    public const string PurchaseSound = "itemPurchase";

    [Inject] private readonly SoundManager _soundManager = null!;

    public void PlaySpend(ExchangeData exchange)
    {
        if (exchange is { Type: ExchangeType.Score, SubType: ScoreType.Coin or ScoreType.Gem })
            _soundManager.PlaySoundIfExists(PurchaseSound);
    }

    public void PlayArrival(ExchangeData exchange, int completeCount)
    {
        if (FindArrivalSound(exchange) is not { } key) return;

        // Goods come in heaps: one sound is enough.
        var isGoods = exchange.Type is ExchangeType.ResourceItem or ExchangeType.DecorationItem;
        // Five pieces of a resource sound at the first landing only, and not even then if another
        // heap's sound is still playing. Five coin icons sound five times.
        if (!isGoods || (completeCount == 1 && !_soundManager.IsPlaying(key))) _soundManager.PlaySoundIfExists(key);
    }

    /// <summary>
    /// Null means silence, as for experience or an avatar; PlayArrival then stops before it asks
    /// the SoundManager.
    /// </summary>
    private static string? FindArrivalSound(ExchangeData exchange) => exchange.Type switch
    {
        ExchangeType.Score => exchange.SubType switch
        {
            ScoreType.Coin or ScoreType.Gem => CurrencySound,
            ScoreType.Energy => EnergySound,
            ScoreType.EventToken => TokenSound,
            ScoreType.EnergyLeaderboardScore or ScoreType.TradeRaceScore => ItemSound,
            _ => null,
        },
        ExchangeType.PowerUp or ExchangeType.ResourceItem or ExchangeType.DecorationItem => ItemSound,
        _ => null,
    };
}
