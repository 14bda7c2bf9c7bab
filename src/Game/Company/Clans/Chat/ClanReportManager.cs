using System.Collections;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Sync;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Common.Timers;

namespace BrindleCove.Game.Company.Clans.Chat;

/// <summary>As the backend keeps it for the player.</summary>
public sealed class ClanMessageBlockData
{
    /// <summary>Seconds of the server; 0: none.</summary>
    public long BlockEndDate { get; set; }
}

/// <summary>The player may write again, or not for a while.</summary>
/// <param name="BlockEndDate">Seconds of the server; 0: they may write.</param>
public sealed record ClanMessageBlockSignal(long BlockEndDate);

/// <summary>Reports what others write, and knows whether the player themselves may write.</summary>
public sealed class ClanReportManager : ClanService, ITimerSubscriber, IMessageSubscriber
{
    private const string TmpDataId = "clanMsgBlock";

    private static readonly TimerIdentifier TimeEntryKey = new("ClanReportManager", "ClanMessageBlockTime");

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly TimerManager _timerManager = null!;
    [Inject] private readonly IMessageManager _messageManager = null!;

    private TmpDataSyncer _clanBlockSyncer = null!; // both are set by InitializeManager
    private MessagesSyncer _messageSyncer = null!;

    /// <summary>Until when the player can't write, in seconds of the server; 0: they can.</summary>
    public long BlockEndDate { get; private set; }
    public bool IsClanChatsReportingEnabled { get; private set; }

    public override IReadOnlyList<IService?> GetDependencies() => [_userManager, _timerManager, _clanManager, _messageManager];

    /// <param name="error">It hasn't arrived.</param>
    public void ReportClanMember(string messageId, Action<ApiException> error)
    {
        if (!_clanManager.HasClan || !IsClanChatsReportingEnabled) return;
        _messageSyncer.ReportClanMessageAsync(_clanManager.ActiveClanID, messageId, _ => { }, error);
    }

    public bool IsClanMessageBlocked() => IsClanChatsReportingEnabled && BlockEndDate != 0;

    /// <summary>Whole seconds, rounded up.</summary>
    public int GetRemainingClanMessageBlockDuration() => (int)Math.Ceiling(_timerManager.GetSecondsToFinish(TimeEntryKey));

    public void CheckReportingStatus() => IsClanChatsReportingEnabled = ClanKeys.TakesReports(_userManager);

    /// <summary>Asks the backend. If it doesn't answer, all stays as it was: only the backend lifts a block, or its end.</summary>
    public void RefreshBlockingStatus(Action? callback = null)
    {
        _clanBlockSyncer.loadAsync<ClanMessageBlockData>(block => End(block.BlockEndDate), e =>
            End(e.IsNotFound() ? 0 : BlockEndDate));

        void End(long blockEnd)
        {
            SetBlockEnd(blockEnd);
            callback?.Invoke();
        }
    }

    public void TimerFinished(TimerIdentifier identifier, int callTimes) => RefreshBlockingStatus();

    public void MessageArrived(IReadOnlyList<WispMessageInfo> messageList)
    {
        CheckReportingStatus();
        if (messageList.Any(message => message is { MessageType: WispMessageType.ClanMessageBlock, State: not MessageState.Deleted }))
            RefreshBlockingStatus();
    }

    public override void Dispose() => _messageManager.RemoveDelegate(this);

    protected override IEnumerator InitializeManager()
    {
        _clanBlockSyncer = new(TmpDataId, _userManager.client!);
        _messageSyncer = new(_userManager.client!);
        CheckReportingStatus();
        Listen<SettingsUpdatedSignal>(CheckReportingStatus);
        _messageManager.AddDelegate(this);
        _timerManager.BindTimer(this, TimeEntryKey);
        if (IsClanChatsReportingEnabled) RefreshBlockingStatus(SetManagerReady);
        else SetManagerReady();
        yield break;
    }

    private void SetBlockEnd(long blockEnd)
    {
        var end = Timestamp.GetServerTimeInSeconds() < blockEnd ? blockEnd : 0;
        if (end == BlockEndDate) return;
        BlockEndDate = end;
        if (end == 0) _timerManager.DeleteTimer(TimeEntryKey);
        else _timerManager.StartTimer(this, TimeEntryKey, TimeUtils.SecondsToDateTime(end));
        _signalBus.Fire(new ClanMessageBlockSignal(end));
    }
}
