using BrindleCove.Framework.Data;
using BrindleCove.Game.Hud.Areas;

namespace BrindleCove.Game.Hud.Tweens.Targets;

/// <summary>Knows the counter of everything that can fly: each area of the screen says what it takes.</summary>
public sealed class HudTweenTargets
{
    [Inject] private readonly TweenTargetProvider _dynamicTargets = null!;
    [Inject] private readonly HudController _hud = null!;
    [Inject] private readonly EnergyArea _energyArea = null!;

    /// <summary>Where it lands.</summary>
    public Transform? FindPlace(ExchangeData exchange) => FindOtherLanding(exchange)?.TweenTarget ?? FindArea(exchange) switch
    {
        InventoryArea when exchange.Type == ExchangeType.Score => _dynamicTargets.GetDynamicTargetTransform(exchange),
        var area => area?.TweenTarget,
    };

    /// <summary>The counter where it lands, if another one counts it: power-ups fly to the energy, for which they stand.</summary>
    public HudAreaBaseComponent? FindOtherLanding(ExchangeData exchange) => exchange.Type == ExchangeType.PowerUp ? _energyArea : null;

    /// <summary>The counter that shows what has arrived.</summary>
    public HudAreaBaseComponent? FindArea(ExchangeData exchange) => _hud.FindTaker(exchange);
}
