using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;

namespace BrindleCove.Game.Map.State;

/// <summary>
/// What an item still gives of its own, however it goes: what was given for a part of its price isn't given again. What comes from its pack
/// is for those who clear it.
/// </summary>
public sealed class OwedRewards
{
    [Inject] private readonly MapItemInfoManager _mapItemInfoManager = null!;
    [Inject] private readonly MapClearDataManager _mapClearDataManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;

    public IEnumerable<IService> Needs => [_mapItemInfoManager, _mapClearDataManager, _exchangeManagerWrapper];

    /// <summary>Ask before the item is cleared. May be the info's own list: don't change it.</summary>
    public List<ExchangeData> Of(MapItemDefinition definition, MapItemInfo info) =>
        _mapClearDataManager.GetPartiallyClearedData(definition) is { SpentEnergy: > 0 } paidBefore
            ? info.GetPartialBaseRewards(remainingEnergy: 0, spentEnergy: 0, paidBefore)
            : _mapItemInfoManager.GetItemFilteredRewards(info);

    /// <summary>At once, for what goes by itself. What is cleared owes nothing any more.</summary>
    public void Give(MapItemDefinition definition)
    {
        if (_mapClearDataManager.IsPositionCleared(definition.MapIndex, definition.Rect.Position)
            || _mapItemInfoManager.GetInfo(definition) is not { } info) return;
        _exchangeManagerWrapper.HandleConditionalExchange(
            Of(definition, info), LogConstants.EARNED_RESOURCES_FROM_MAPITEM, (int)info.Type, forceProcess: true);
    }
}
