using BrindleCove.Framework.Data;
using BrindleCove.Game.Expeditions.Hud;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.PowerUps.Hud;

namespace BrindleCove.Game.Hud.Tweens.Targets;

/// <summary>Knows the counter of everything that can fly.</summary>
public sealed class HudTweenTargets
{
    [Inject] private readonly TweenTargetProvider _dynamicTargets = null!;
    [Inject] private readonly ExperienceArea _experienceArea = null!;
    [Inject] private readonly EnergyArea _energyArea = null!;
    [Inject] private readonly CoinArea _coinArea = null!;
    [Inject] private readonly GemArea _gemArea = null!;
    [Inject] private readonly InventoryArea _inventoryArea = null!;
    [Inject] private readonly PowerUpArea _powerUpArea = null!;
    [Inject] private readonly GoldPassArea _goldPassArea = null!;
    [Inject] private readonly HomeArea _homeArea = null!;
    [Inject] private readonly EnergyLeaderboardArea _energyLeaderboardArea = null!;
    [Inject] private readonly TradeRaceLeaderboardArea _tradeRaceLeaderboardArea = null!;

    /// <summary>Where it lands. Power-ups fly to the energy, for which they stand.</summary>
    public Transform? FindPlace(ExchangeData exchange) => exchange switch
    {
        { Type: ExchangeType.Score, SubType: ScoreType.SlotToken or ScoreType.MergeEnergy } => _dynamicTargets.GetDynamicTargetTransform(exchange),
        { Type: ExchangeType.PowerUp } => _energyArea.TweenTarget,
        _ => FindArea(exchange)?.TweenTarget,
    };

    /// <summary>Who greets it.</summary>
    public HudAreaBaseComponent? FindArea(ExchangeData exchange) => exchange.Type switch
    {
        ExchangeType.Score => FindScoreArea(exchange.SubType),
        ExchangeType.ResourceItem => _inventoryArea,
        ExchangeType.PowerUp => _powerUpArea,
        ExchangeType.DecorationItem => _homeArea,
        _ => null,
    };

    private HudAreaBaseComponent? FindScoreArea(int scoreType) => scoreType switch
    {
        ScoreType.Coin => _coinArea,
        ScoreType.Gem => _gemArea,
        ScoreType.Energy or ScoreType.MaxEnergy => _energyArea,
        ScoreType.Experience => _experienceArea,
        ScoreType.GoldPassEventScore => _goldPassArea,
        ScoreType.EnergyLeaderboardScore => _energyLeaderboardArea,
        ScoreType.SlotToken or ScoreType.MergeEnergy => _inventoryArea,
        ScoreType.TradeRaceScore => _tradeRaceLeaderboardArea,
        _ => null,
    };
}
