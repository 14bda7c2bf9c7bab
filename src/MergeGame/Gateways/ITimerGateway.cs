namespace BrindleCove.MergeGame.Gateways;

/// <summary>Timers that go on while the board is closed. Each has one subscriber; a later one takes its place.</summary>
public interface ITimerGateway : IGatewayModule
{
    bool IsTimerExist(string groupName, string keyName);

    /// <summary>False if there is none.</summary>
    bool DeleteTimer(string groupName, string keyName);

    /// <summary>If the timer has run out already, the subscriber hears of it inside this call.</summary>
    bool BindTimer(IMiniGameTimerSubscriber subscriber, string groupName, string keyName);

    /// <summary>It goes on without a subscriber. False if there is none, or if it has none.</summary>
    bool UnbindTimer(string groupName, string keyName);

    /// <summary>0 when there is none.</summary>
    float GetSecondsToFinish(string groupName, string keyName);
    void StartTimer(IMiniGameTimerSubscriber subscriber, string groupName, string keyName, long durationSeconds, bool isRepeating);

    /// <summary>The time that all timers run by.</summary>
    DateTime GetServerDateTime();
}

public interface IMiniGameTimerSubscriber
{
    /// <param name="groupName">With the key, which timer it is.</param>
    /// <param name="keyName">Its name in the group.</param>
    /// <param name="callTimes">Periods that have passed: more than one after an absence.</param>
    void TimeFinished(string groupName, string keyName, int callTimes);
}

/// <summary>Shows a time that runs down.</summary>
public interface ITimeDifferenceUIGateway : IGatewayModule
{
    void SetCountdown(SceneObject gameObject, long leftSeconds, float waitTime) { }
}
