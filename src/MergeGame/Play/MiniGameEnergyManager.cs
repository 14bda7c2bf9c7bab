/*
 * Keeps the player's energy topped up to a limit while the balance itself stays with the host's
 * exchange, so each read asks there. Init reads limit and duration and then ties this object to a
 * host timer, which calls TimeFinished; that adds energy through the same method as other gains.
 * Gains and spending both end by refreshing the labels, which SetInfoText hands over along with
 * starting the countdown.
 */
using System.Collections;
using System.Globalization;
using BrindleCove.MergeGame.Gateways;
using BrindleCove.MergeGame.Library;

namespace BrindleCove.MergeGame.Play;

/// <summary>An energy that comes back by a timer of the host, for boards whose host has none of its own.</summary>
public sealed class MiniGameEnergyManager : MiniGameBaseManager<MiniGameEnergyManager>, IMiniGameTimerSubscriber
{
    private const string GroupName = "EnergyManager";
    private const string KeyName = "EnergyGain";
    private const string ENERGY_KEY = "Energy";
    private const string DurationPreference = "EnergyTimer";
    private const int SavedEvery = 10;

    private static readonly Wait Tick = Wait.Seconds(0.2f);

    private int _energyCap = 2000;
    private int _duration = 5;
    private Label? _currentEnergyText;
    private Label? _cooldownEnergy;
    private Routine? _timeRoutine;

    public override IEnumerator Init()
    {
        _energyCap = MergeHost.Configuration.GetIntVariable("energyLimit");
        // A stored preference wins over the host's configuration. Both values have to be read
        // before SetTimeEntry, which passes the duration on.
        _duration = Preferences.Has(DurationPreference)
            ? Preferences.GetInt(DurationPreference)
            : MergeHost.Configuration.GetIntVariable("energyCooldown");
        SetTimeEntry();
        return base.Init();
    }

    /// <summary>The number, and the time to the next one while it is below the limit.</summary>
    public void SetInfoText(Label currentEnergy, Label cooldownEnergy)
    {
        (_currentEnergyText, _cooldownEnergy) = (currentEnergy, cooldownEnergy);
        RefreshText();
        // Started only once: a later call merely swaps the labels, and the running loop picks up
        // the new one at its next pass.
        _timeRoutine ??= StartRoutine(CountDown());
    }

    public int GetCurrentEnergy() => MergeHost.Exchange.GetCurrencyCount(ENERGY_KEY);
    public bool IsGenerationAvailable() => GetCurrentEnergy() > 0;

    /// <summary>Up to the limit; what is bought may exceed it.</summary>
    public void IncreaseEnergy(int amount, bool isBuy, int reasonId)
    {
        // With a limit of 2000 and 1998 in hand, a gain of 5 gives 2; at 2010 the room is -10, so
        // nothing is given or taken away. A purchase skips this cap.
        var given = isBuy ? amount : Math.Min(amount, _energyCap - GetCurrentEnergy());
        if (given > 0) MergeHost.Exchange.GiveEnergy(given, reasonId);
        RefreshText();
    }

    /// <param name="amount">Below 0: that is what a gateway takes.</param>
    /// <param name="reasonId">For the log.</param>
    public void DecreaseEnergy(int amount, int reasonId)
    {
        MergeHost.Exchange.GiveEnergy(amount, reasonId);
        var left = GetCurrentEnergy();
        MergeHost.Log.LogDiff(reasonId, MiniGameDiffConstants.Energy, amount, left, 0, 0);
        RefreshText();
        // Saves only when the remainder is a multiple of ten, 0 included: going from 41 to 40
        // saves, from 40 to 39 doesn't.
        if (left % SavedEvery == 0) MergeGameManager.Instance.SaveGame(false);
    }

    public void TimeFinished(string groupName, string keyName, int callTimes) => IncreaseEnergy(callTimes, false, 0);

    protected override void OnDestroy()
    {
        MergeHost.LetGoOfTimer(GroupName, KeyName);
        base.OnDestroy();
    }

    private void SetTimeEntry()
    {
        // Tries to take over a timer under these names first and starts one only if that fails. A
        // duration of 0 or less does neither.
        if (_duration > 0 && !MergeHost.Timers.BindTimer(this, GroupName, KeyName))
            MergeHost.Timers.StartTimer(this, GroupName, KeyName, _duration, true);
    }

    private void RefreshText()
    {
        _currentEnergyText?.Text = GetCurrentEnergy().ToString(CultureInfo.InvariantCulture);
        SetTimerVisibility();
    }

    private void SetTimerVisibility() => _cooldownEnergy?.Object.SetActive(GetCurrentEnergy() < _energyCap);

    private IEnumerator CountDown()
    {
        while (true)
        {
            var left = (int)MergeHost.Timers.GetSecondsToFinish(GroupName, KeyName);
            _cooldownEnergy?.Text = MiniUtils.ChangeTimeValueToHMSValueShort(left % 3600);
            yield return Tick;
        }
    }
}
