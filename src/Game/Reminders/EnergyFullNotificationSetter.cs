/*
 * Plans one reminder for the moment when the player's energy will be full. Schedule works out that
 * moment afresh at start and on each energy update, capacity upgrade and start of the notification
 * queue, as these can move it. It is first called once both services are ready, since it needs the
 * one to reckon and the other to plan.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Program.Notifications;
using BrindleCove.Game.Common.Reminders;
using BrindleCove.Game.Economy.Energy;

namespace BrindleCove.Game.Reminders;

/// <summary>Reminds the player when no more energy can grow.</summary>
public sealed class EnergyFullNotificationSetter : Component
{
    [Inject] private readonly EnergyManager _energyManager = null!;
    [Inject] private readonly NotificationManager _notificationManager = null!;

    protected override void OnStart() => StartRoutine(((IService[])[_energyManager, _notificationManager]).WaitTerminalStates(state =>
    {
        if (state != ServiceState.Ready) return;
        Schedule();
        _energyManager.RegisterEnergyUpdate(ScoreType.Energy, Schedule);
        Listen<EnergyCapacityUpgradedSignal>(Schedule); // what was full has room again
        Listen<NotificationQueueStartSignal>(Schedule);
    }));

    protected override void OnDestroy() => _energyManager.UnregisterEnergyUpdate(ScoreType.Energy, Schedule);

    private void Schedule()
    {
        var missing = _energyManager.GetMaxGainAmount(ScoreType.Energy);
        // At the maximum nothing is left to wait for, so a reminder planned earlier is withdrawn.
        if (missing < 1)
        {
            _notificationManager.EndNotification(NotificationConstants.NOTIFICATION_ID_ENERGY_FULL);
            return;
        }
        var next = (int)_energyManager.GetNextUpdateRemainingTime(ScoreType.Energy);
        var period = _energyManager.GetEnergyHandler(ScoreType.Energy).EnergyAddPeriod;
        // The first point takes the rest of the running period, each further one a whole period: 3
        // missing, 40 left and a period of 120 give 40 + 2 * 120 = 280.
        _notificationManager.AddNotification(new NotificationDataEnergyFull(next + ((missing - 1) * period)));
    }
}
