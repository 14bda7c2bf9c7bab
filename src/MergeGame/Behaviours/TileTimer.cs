using System.Globalization;
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Gateways;
using BrindleCove.MergeGame.Library;

namespace BrindleCove.MergeGame.Behaviours;

/// <summary>The timer of one thing. The host keeps it under the thing's own number, also while the board is closed.</summary>
internal sealed class TileTimer(TileElement element, IMiniGameTimerSubscriber owner)
{
    private const string GroupName = TileElementSave.TimerGroup;

    private readonly string _keyName = KeyOf(element.SaveData!.InstanceId);

    /// <summary>The time that timers run by, in seconds since 1970.</summary>
    public static long Now => MergeHost.Timers.GetServerDateTime().ToEpochSeconds();

    public bool IsRunning => MergeHost.Timers.IsTimerExist(GroupName, _keyName);
    public float SecondsLeft => MergeHost.Timers.GetSecondsToFinish(GroupName, _keyName);

    public static bool Exists(long instanceId) => MergeHost.Timers.IsTimerExist(GroupName, KeyOf(instanceId));

    public static float SecondsLeftOf(long instanceId) => MergeHost.Timers.GetSecondsToFinish(GroupName, KeyOf(instanceId));

    public static void Start(long instanceId, IMiniGameTimerSubscriber owner, long seconds) =>
        MergeHost.Timers.StartTimer(owner, GroupName, KeyOf(instanceId), seconds, false);

    /// <summary>False if there is none. One that has run out meanwhile tells its owner inside this call.</summary>
    public bool TryResume() => IsRunning && MergeHost.Timers.BindTimer(owner, GroupName, _keyName);

    /// <summary>It was started when such things still took longer: nobody waits that out. It may end inside this call.</summary>
    public void Shorten(long seconds)
    {
        if (IsRunning && SecondsLeft > seconds) MergeHost.Timers.StartTimer(owner, GroupName, _keyName, seconds, false);
    }

    public void Start(long seconds)
    {
        if (!TryResume()) MergeHost.Timers.StartTimer(owner, GroupName, _keyName, Math.Max(0, seconds), false);
    }

    /// <inheritdoc cref="MergeHost.LetGoOfTimer"/>
    public void LetGo() => MergeHost.LetGoOfTimer(GroupName, _keyName);

    public void Delete() => MergeHost.Timers.DeleteTimer(GroupName, _keyName);

    private static string KeyOf(long instanceId) => instanceId.ToString(CultureInfo.InvariantCulture);
}
