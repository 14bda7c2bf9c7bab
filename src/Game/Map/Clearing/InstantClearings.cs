using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Texts.Durations;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.PowerUps;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Map.Clearing.Sequences;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Behaviours;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.PickOne;
using BrindleCove.Game.Shop.Ads;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Map.Clearing;

/// <summary>
/// Items for which nobody has to walk: they open at the tap, for gems, for a film, or when the player has chosen. Encounters go once they
/// are over.
/// </summary>
public sealed class InstantClearings
{
    [Inject] private readonly Container _container = null!;
    [Inject] private readonly MapItemInfoManager _mapItemInfoManager = null!;
    [Inject] private readonly IMapItemRequirementChecker _requirements = null!;
    [Inject] private readonly ISelectableRewardManager _selectableRewardManager = null!;
    [Inject] private readonly IAdActivationManager _adActivationManager = null!;
    [Inject] private readonly GemSpendHandler _gemSpendHandler = null!;
    [Inject] private readonly GemButtonManager _gemButtonManager = null!;
    [Inject] private readonly GemPurse _gemPurse = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly IPowerUpManager _powerUpManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly TooltipComponent _tooltipComponent = null!;

    /// <summary>None: somebody has to go there. True: it is being cleared. False: the player was asked or told something first.</summary>
    public bool? TryBegin(MapItem mapItem, bool isApplicationQuiting)
    {
        var type = mapItem.Definition.ItemType;
        if (type.IsSelectableRewardItem()) return Ask(() => _selectableRewardManager.ShowSelectionRewardPopup(() => Open(mapItem)));
        if (type.IsRewardedChest()) return Ask(() => OfferFilm(mapItem));
        if (_mapItemInfoManager.GetInfo(mapItem.Definition) is { GemRequirement: > 0 } info) return Ask(() => AskForGems(mapItem, info));
        if (type.IsInstantRemoveItem())
        {
            Open(mapItem);
            return true;
        }

        if (!type.IsEncounter()) return null;
        var sequence = _container.New<EncounterMapItemRemoveSequence>();
        sequence.IsApplicationQuiting = isApplicationQuiting;
        sequence.StartSequence(mapItem, null, () => { });
        return true;
    }

    private static bool Ask(Action question)
    {
        question();
        return false;
    }

    /// <summary>The window may have stood open for long: the item must still be there.</summary>
    private void Open(MapItem mapItem)
    {
        if (mapItem.IsThere) _container.New<InstantFullMapItemRemoveSequence>().StartSequence(mapItem, null, () => { });
    }

    private void OfferFilm(MapItem mapItem)
    {
        if (_adActivationManager.IsAdActivateable(AdKeys.CHEST_AD))
        {
            _adActivationManager.ShowAdMapItemConfirmationPopup(
                AdKeys.CHEST_AD, mapItem.Definition, () =>
                    Open(mapItem), () => LogManager.LogAction(LogConstants.WATCH_CANCEL_MAPITEM), forcedConfirmationEnable: true);
        }
        else if (_adActivationManager.IsDailyLimitTimerRunning())
        {
            var left = LocalizedTimeHelper.DescribeWait(_adActivationManager.GetDailyAdLimitCooldown(), _localizationManager);
            _tooltipComponent.AnimateShow("tooltip.rewardedad.cooldown", ["value", left]);
        }
        else
        {
            _tooltipComponent.AnimateShow(AdKeys.NotAvailable);
        }
    }

    private void AskForGems(MapItem mapItem, MapItemInfo info) => _gemSpendHandler.SpendGem(
        info.GemRequirement, info.GemSpendReason, null, () =>
            BuyWithGems(mapItem, info), null, () => true, _gemButtonManager.GemConfirmationEnabled);

    private void BuyWithGems(MapItem mapItem, MapItemInfo info)
    {
        if (!mapItem.IsThere) return; // it has gone while the question stood open
        if (_gemPurse.Ask(info.GemRequirement, BankPopupShowSource.DynamiteItem) is not { } gems) return;
        if (mapItem.Definition.ItemType.IsDynamiteMapItem()) Light(mapItem, gems);
        else Buy(mapItem, gems);
    }

    /// <summary>False: they lack the gems by now, or the goods that it wants as well. Those are taken when it opens.</summary>
    private bool Buy(MapItem mapItem, ExchangeData gems)
    {
        if (!_requirements.IsInventoryItemRequirementReady(mapItem.Definition)
            || !_exchangeManagerWrapper.ProcessAtomic(gems, LogConstants.DYNAMITE_MAP_ITEM_PURCHASE)) return false;
        Open(mapItem);
        return true;
    }

    /// <summary>It is paid, and gone, when it explodes: whoever leaves before has lost nothing.</summary>
    private void Light(MapItem mapItem, ExchangeData gems)
    {
        var cell = mapItem.Definition.Rect.Position;
        var data = DynamiteMapItemBehaviour.Of(mapItem);
        _powerUpManager.CreatePowerUp(
            mapItem.GetRectCenterWorldPosition(), Quaternion.Identity, PowerUpType.DynamiteSmall, cell, data.ExplosionEnergyValue,
            data.ExplosionRadius, spendFromInventory: false, pay: () => Buy(mapItem, gems));
    }
}
