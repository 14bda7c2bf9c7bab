using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Economy.Energy.Rest;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Encounters.Popup;

/// <summary>What a turn costs, and the points that energy spent on it brings in the contest of who clears most.</summary>
public sealed class TurnPayment
{
    private const int Reason = LogConstants.ENCOUNTER_SPEND_ENERGY;

    [Inject] private readonly ExchangeRequiredAmountChecker _requiredAmountChecker = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;
    [Inject] private readonly FlyingRewards _flyingRewards = null!;
    [Inject] private readonly IEnergyLeaderboardManager _energyLeaderboard = null!;
    [Inject] private readonly TiredPlayer _tiredPlayer = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    /// <param name="info">The encounter.</param>
    /// <param name="itemType">What it is on the map.</param>
    /// <param name="button">Where it is paid, on the screen.</param>
    /// <returns>False: nothing is taken. Whoever hasn't enough is told what they can do.</returns>
    public bool TryPay(EncounterInfo info, MapItemType itemType, Vector3 button)
    {
        var cost = info.EnergyBasedPlayerActionPool.Requirement;
        var isEnergy = cost is { Type: ExchangeType.Score, SubType: ScoreType.Energy };
        if (!_requiredAmountChecker.IsRequirementMet(cost))
        {
            if (isEnergy) _tiredPlayer.Advise(BankPopupShowSource.EncounterPopup);
            else _tooltip.AnimateShow("encounter.not.enough.resources");
            return false;
        }

        var spent = cost.Negative();
        if (!_exchangeManagerWrapper.ProcessAtomic(spent, Reason, info.Id)) return false;
        _tweenManager.CreateSpendTweenToTarget<FloatingExchangeTween>(button, new(spent));
        if (isEnergy) _flyingRewards.Give([.. _energyLeaderboard.GetTokens(itemType, cost.Value)], button, Reason, info.Id);
        return true;
    }
}
