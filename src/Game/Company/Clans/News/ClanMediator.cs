/*
 * Turns signals of play into news for the clan. Initialize ties signal types to action types, and
 * the handler made by TellOf decides at each firing whether the clan should hear of it. What
 * passes goes out as a ClanRewardableActionSignal, which ClanRewardableActionManager sends or
 * keeps for later.
 */
using BrindleCove.Game.Buildings.CargoPort;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Buildings.Taverns;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Levels;

namespace BrindleCove.Game.Company.Clans.News;

/// <summary>Knows which moments of play are news for the clan, unless the player wants no company.</summary>
public sealed class ClanMediator : IInitializable
{
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly ClanRewardableActionManager _actionManager = null!;
    [Inject] private readonly CompanySwitch _companySwitch = null!;

    public void Initialize()
    {
        TellOf<GoldPassEventTicketActivatedSignal>(ClanRewardableActionType.GoldPassActivated);
        TellOf<LevelChangedSignal>(ClanRewardableActionType.LevelUp);
        // Completed means here that an island was opened, so activation is the right moment.
        TellOf<ExpeditionActivatedSignal>(ClanRewardableActionType.ExpeditionCompleted);
        TellOf<EventMapCompletedSignal>(ClanRewardableActionType.EventMapCompleted);
        TellOf<CargoVehicleAllOrdersCompletedSignal>(ClanRewardableActionType.CargoShipSent);
        TellOf<TavernRewardTrackCompletedSignal>(ClanRewardableActionType.TavernBarCompleted);
        TellOf<MerchantProgressCompletedSignal>(ClanRewardableActionType.MerchantBarCompleted);
    }

    private void TellOf<TSignal>(ClanRewardableActionType type) => _signalBus.Subscribe<TSignal>(() =>
    {
        // Asked when the signal fires, so a switch turned later counts. What fails here is
        // dropped, not kept; being offline isn't checked, as the manager stores such news itself.
        if (_companySwitch.IsOn && _actionManager.IsReady() && _actionManager.BringsGift(type))
            _signalBus.Fire(new ClanRewardableActionSignal((int)type));
    });
}
