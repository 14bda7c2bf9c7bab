using System.Collections;
using BrindleCove.Calendar;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Backend.Services.MessageService;
using BrindleCove.Framework.Backend.Session;
using BrindleCove.Framework.Backend.Sync;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Saving;
using BrindleCove.Game.Common.Company;

namespace BrindleCove.Game.Company.Letters;

/// <summary>
/// Fetches the player's letters and keeps them in a file of their own. A letter that is deleted stays here, out of sight, until
/// the backend has deleted it too.
/// </summary>
public sealed class MessageManager : Manager, IMessageManager
{
    private const int PageSize = 100;

    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly ConnectionManager _connectionManager = null!;
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly IMessageExpireHandler _messageExpireHandler = null!;

    private WispMessageInfoCollection _collection = new();
    private (string Path, string Text) _saved;
    private string _newestSeen = "0";
    private bool _hasPassedOver;
    private MessagesSyncer _messagesSyncer = null!; // set by InitializeManager
    private Routine? _polling;
    private float _checkMessagePeriod = IMessageManager.UsualCheckPeriod;
    private bool _isSyncing;
    private bool _isSendingScheduled;

    /// <summary>The last page was full: others wait behind it.</summary>
    private bool _hasMore;

    public delegate void MessageSentEvent(WispMessageBase payload, string toFriend, WispMessageType messageType);
    public delegate void MessageRemovedEvent(WispMessageInfo messageInfo);

    public event IMessageManager.MessageArrivedEvent? MessageArrived;
    public event MessageSentEvent? MessageSent;
    public event MessageRemovedEvent? MessageRemoved;

    public bool IsMessagesFetched { get; private set; }

    /// <summary>Off: no letter leaves, and what waits to be sent goes on waiting. For tools: nothing in the game switches it.</summary>
    public bool enableSendData { get; set; } = true;

    /// <summary>The letter box behaves as if there were no connection, whatever the rest of the game does. For tools, too.</summary>
    public bool forceOffline { get; set; }

    public float CheckMessagePeriod
    {
        get => _checkMessagePeriod;
        set
        {
            _checkMessagePeriod = value;
            if (_polling == null) return;
            StopMessageSync();
            StartMessageSync();
        }
    }

    protected override bool IsUseAssetLoader => false;

    private bool IsOnline => !forceOffline && _userManager.PelkoStatus == PelkoStatus.Online;
    private string DataPath => PlayerFile.LettersOf(_userManager.GetWispAppUID());

    public override IReadOnlyList<IService?> GetDependencies() => [_userManager, _connectionManager, _dataManager];

    public void AddDelegate(IMessageSubscriber? subscriber)
    {
        if (subscriber == null) return;
        MessageArrived += subscriber.MessageArrived;
        MessageSent += subscriber.MessageSent;
    }

    public void RemoveDelegate(IMessageSubscriber? subscriber)
    {
        if (subscriber == null) return;
        MessageArrived -= subscriber.MessageArrived;
        MessageSent -= subscriber.MessageSent;
    }

    public void StartMessageSync() => _polling ??= StartRoutine(CheckAgainAndAgain());

    public void StopMessageSync()
    {
        _polling?.Stop();
        _polling = null;
    }

    public IReadOnlyList<WispMessageInfo> GetMessages(WispMessageType type) =>
        [.. _collection.Messages.Where(message => message.MessageType == type && message.State != MessageState.Deleted)];

    /// <summary>Letters in the box that this friend or the player has written.</summary>
    public IReadOnlyList<WispMessageInfo> GetMessagesBetweenFriend(string friendWispId) => [.. _collection.Messages.Where(message =>
        message.State != MessageState.Deleted && (message.senderId == friendWispId || message.senderId == _userManager.GetWispAppUID()))];

    // If the game is killed before its save is written, what the letter brought is gone, and it has to bring it again.
    public void RemoveMessage(WispMessageInfo messageInfo, bool immediateCheck) => _dataManager.SyncData(true, isSaved =>
    {
        if (!isSaved) return;
        messageInfo.State = MessageState.Deleted;
        _collection.RemoveMessage(messageInfo.MessageId);
        MessageRemoved?.Invoke(messageInfo);
        SaveData(true);
        if (immediateCheck) CheckMessages();
    });

    public void CheckMessages()
    {
        if (!IsReady() || !IsOnline || _isSyncing) return;
        _isSyncing = true;
        _messagesSyncer.loadMessagesAsync(_newestSeen, PageSize, TakePage, e =>
        {
            if (!e.IsUnanswered()) LogError("Cannot fetch new messages", nameof(CheckMessages), e);
            EndSync();
        });
    }

    public void Send(
        WispMessageBase payload, string targetWispAppId, WispMessageType type, Action<MIDResponse> callback, Action<ApiException> error)
    {
        if (!enableSendData) return;
        if (!IsOnline)
        {
            error(ApiException.NoConnection());
            return;
        }

        SendNow(payload, targetWispAppId, type, callback, error);
    }

    /// <summary>As <see cref="Send"/>, for callers that needn't know of an error: it is logged.</summary>
    /// <exception cref="InvalidOperationException">There is no connection.</exception>
    [Obsolete("Use Send")]
    public void SendMessage(WispMessageBase payload, string toFriend, WispMessageType type, Action<object> callback)
    {
        if (!IsOnline) throw new InvalidOperationException("Offline mode send message is not supported!");
        if (enableSendData) SendNow(payload, toFriend, type, callback, error: null);
    }

    public void SendOrSchedule(WispMessageBase payload, string targetWispAppId, WispMessageType type, Action<bool> isScheduled) =>
        Send(payload, targetWispAppId, type, _ => isScheduled(false), _ =>
        {
            _collection.AddScheduledMessage(payload, targetWispAppId, type, Timestamp.GetEnterTimeInSeconds());
            SaveData(false);
            isScheduled(true);
        });

    public override void SaveData(bool isImmediate)
    {
        // Whoever began without the backend gets another id with their account, and another file.
        var present = (DataPath, JsonSupport.Serialize(_collection));
        if (present != _saved && JsonSupport.Save(DataPath, _collection)) _saved = present;
    }

    protected override IEnumerator InitializeManager()
    {
        _messagesSyncer = new MessagesSyncer(_userManager.client!);
        yield return JsonSupport.WaitWhileHeld(DataPath);
        _collection = JsonSupport.LoadFromPersistent<WispMessageInfoCollection>(DataPath);
        _saved = (DataPath, JsonSupport.Serialize(_collection));

        // A date in the future comes from a clock that was ahead. A backend that has lost its store since counts from today again, and
        // what it sends would pass for seen.
        if (WispMessageInfo.ToTime(_collection.LastCheckDate) <= Timestamp.GetServerTimeInSeconds() + LiveCalendar.Day)
            _newestSeen = _collection.LastCheckDate;
        SetManagerReady();
        yield break;
    }

    private void SendNow(
        WispMessageBase payload, string targetWispAppId, WispMessageType type, Action<MIDResponse> callback, Action<ApiException>? error) =>
        _messagesSyncer.sendMessageAsync(
            targetWispAppId, payload, type.ToCachedString(), _messageExpireHandler.GetExpireTime(type), answer =>
        {
            MessageSent?.Invoke(payload, targetWispAppId, type);
            callback(answer);
        }, error);

    private IEnumerator CheckAgainAndAgain()
    {
        yield return WaitForActivation();
        while (true)
        {
            CheckMessages();
            yield return Wait.Seconds(_checkMessagePeriod);
        }
    }

    private void TakePage(List<Message> page)
    {
        var arrived = new List<WispMessageInfo>();
        foreach (var message in page)
        {
            if (message.type == nameof(WispMessageType.Session))
            {
                // Another game has taken over this player's account. Without EndSync this one never looks into its box again.
                SessionManager.TriggerMultipleSessionError(null, null);
                _messagesSyncer.deleteMessageByIdsAsync([message.mid!], _ => { }, _ => { });
                return;
            }

            if (Read(message) is not { } info) _hasPassedOver = true;
            else if (_collection.AddMessage(info) && info.State != MessageState.Deleted) arrived.Add(info);
            if (WispMessageInfo.ToTime(message.mid) <= WispMessageInfo.ToTime(_newestSeen)) continue;
            _newestSeen = message.mid!;
            if (!_hasPassedOver) _collection.LastCheckDate = _newestSeen;
        }

        SendScheduledMessages();
        IsMessagesFetched = true;
        if (arrived.Count > 0) Announce(arrived);
        _hasMore = page.Count >= PageSize;
        DeleteOnServer();
    }

    /// <summary>
    /// None for a letter that this game doesn't understand. No later one waits for it, and the next start asks for it again.
    /// </summary>
    private WispMessageInfo? Read(Message message) => TryRead(() =>
    {
        var info = new WispMessageInfo(message);
        if (_messageExpireHandler.IsTooOld(info)) info.State = MessageState.Deleted;
        return info;
    });

    private static T? TryRead<T>(Func<T> read) where T : class
    {
        try
        {
            return read();
        }
        catch (Exception e)
        {
            LogManager.sendLogWarningEvent("Cannot read message", LogPriority.HIGH, nameof(MessageManager), nameof(Read), e.GetExtra());
            return null;
        }
    }

    /// <summary>Each reader looks for letters of their own, and is told of them only once.</summary>
    private void Announce(List<WispMessageInfo> messages)
    {
        foreach (var reader in Delegate.EnumerateInvocationList(MessageArrived))
        {
            try
            {
                reader(messages);
            }
            catch (Exception e)
            {
                LogError("Message arrived signal got exception. Check Details!", nameof(Announce), e);
            }
        }
    }

    private void DeleteOnServer()
    {
        // A letter whose id is no time isn't from the backend, which has nothing to delete there.
        _collection.Messages.RemoveAll(message => message is { State: MessageState.Deleted, Timestamp: 0 });
        var groups = _collection.Messages.Where(message => message.State == MessageState.Deleted).Select(message => message.MessageId)
            .Chunk(PageSize).ToList();
        if (groups.Count == 0)
        {
            EndSync();
            return;
        }

        if (groups.Count > 1) _userManager.client!.startBatch();
        foreach (var group in groups)
        {
            // What couldn't be deleted stays marked and is tried again.
            _messagesSyncer.deleteMessageByIdsAsync(group, _ =>
            {
                _collection.Messages.RemoveAll(message => group.Contains(message.MessageId));
                if (groups.Count == 1) EndSync();
            }, _ =>
            {
                if (groups.Count == 1) EndSync();
            });
        }
        if (groups.Count > 1) _userManager.client!.sendBatchAsync(EndSync, _ => EndSync());
    }

    private void EndSync()
    {
        SaveData(false);
        _isSyncing = false;
        if (!_hasMore) return;
        _hasMore = false;
        CheckMessages();
    }

    private void SendScheduledMessages()
    {
        var waiting = _collection.ScheduleMessages;
        waiting.RemoveAll(entry =>
            Timestamp.GetServerTimeInSeconds() >= entry.messageTime + _messageExpireHandler.GetExpireTime(entry.messageType));
        if (waiting.Count == 0 || _isSendingScheduled) return; // or a slow backend would get them twice
        _isSendingScheduled = true;
        _userManager.client!.startBatch();
        foreach (var entry in waiting.AsEnumerable().Reverse().ToList())
        {
            // One that this game doesn't understand waits on, and keeps no other.
            if (TryRead(() => entry.message) is { } letter)
                Send(letter, entry.targetWispAppId, entry.messageType, _ => waiting.Remove(entry), _ => { });
        }
        _userManager.client!.sendBatchAsync(End, _ => End());

        void End()
        {
            _isSendingScheduled = false;
            SaveData(false);
        }
    }

    private static void LogError(string message, string method, Exception e) =>
        LogManager.sendLogErrorEvent(message, LogPriority.HIGH, nameof(MessageManager), method, e.GetExtra());
}
