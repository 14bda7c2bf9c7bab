using System.Collections;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Backend.Services.MessageService;
using BrindleCove.Framework.Backend.Sync;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Letters;

namespace BrindleCove.Game.Company.Clans.Chat;

/// <summary>Reads and writes what is said in the player's clan.</summary>
public sealed class ClanMessageManager : ClanService
{
    private const int FirstPageSize = 100;
    private const int PageSize = 500;

    [Inject] private readonly IMessageManager _messageManager = null!;
    [Inject] private readonly ConnectionManager _connectionManager = null!;
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly IMessageExpireHandler _expireHandler = null!;
    [Inject] private readonly IProfileManager _profileManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly ClanMessageBox _clanMessageBox = null!;

    private Polling _polling = null!; // set by OnCreate
    private bool _messagesInited;

    /// <summary>What the player has written and nobody has heard yet. It outlives the window, which every failure closes.</summary>
    public Draft Draft { get; } = new(" ");

    private MessagesSyncer Syncer => new(_userManager.client!);

    public override IReadOnlyList<IService?> GetDependencies() => [_messageManager, _clanManager, _userManager, _connectionManager];

    /// <summary>Lines can be read and sent, at least by whoever has a clan.</summary>
    public bool IsOnline() => _clanManager.IsOnline();

    /// <summary>The last lines that were said before now have been read.</summary>
    public bool IsMessagesReady() => _messagesInited;

    /// <param name="checkPeriod">Seconds between two looks; 0: none. Nobody looks without a clan.</param>
    public void SetCheckPeriod(float checkPeriod, bool checkNow) => _polling.SetPeriod(checkPeriod, checkNow, _clanManager.HasClan);

    /// <summary>Looks once for what is new.</summary>
    public void CheckMessages(Action? callback = null)
    {
        if (_messagesInited) LoadClanMessages(_clanMessageBox.GetNewestMessageTime(), PageSize, callback);
        else LoadInitialMessages(callback);
    }

    public void LoadInitialMessages(Action? callback = null) =>
        LoadPreviousClanMessages(Timestamp.GetServerTimeInSeconds() + 1, FirstPageSize, () => // also those of this very second
        {
            _messagesInited = true;
            callback?.Invoke();
        });

    public void LoadPreviousClanMessages(double before, int limit, Action? callback = null, Action<ApiException>? error = null) =>
        InClan(error,
            clan => Syncer.loadPreviousClanMessagesAsync(clan, before, limit, page => Take(clan, page, callback), e => error?.Invoke(e)));

    public void LoadClanMessages(double after, int limit, Action? callback = null, Action<ApiException>? error = null) =>
        InClan(error, clan => Syncer.loadClanMessagesAsync(clan, after, limit, page => Take(clan, page, callback), e => error?.Invoke(e)));

    /// <summary>The player says something.</summary>
    public void Say(string text, Action<ApiException> error) =>
        SendClanMessage(Line(ClanChatMessageTypes.Chat, text, _userManager.GetWispAppUID(), _profileManager.GetUsername()),
            WispMessageType.ClanChatMessage, null, error);

    /// <summary>A line that says who has come or been sent away. That somebody leaves, the clan says itself.</summary>
    public void Announce(ClanChatMessageTypes what, string userId, string? name) =>
        SendClanMessage(Line(what, "", userId, name), WispMessageType.ClanChatMessage, null, null);

    /// <param name="callback">Told of it as it stands in the box now.</param>
    public void SendClanMessage(
        WispMessageBase message, WispMessageType messageType, Action<WispMessageInfo>? callback, Action<ApiException>? error) =>
        InClan(error, clan =>
            Syncer.sendClanMessageAsync(clan, message, messageType.ToCachedString(), _expireHandler.GetExpireTime(messageType), answer =>
        {
            // It comes with what others have said meanwhile, so that nothing is passed over and all see the same order.
            CheckMessages(() =>
            {
                if (_clanMessageBox.Find(answer.mid) is { } sent) callback?.Invoke(sent);
            });
        }, e => error?.Invoke(e)));

    /// <summary>Into the letter box of every member, the player's own too.</summary>
    public void SendMessageToClanUsers(WispMessageBase message, WispMessageType messageType, Action? callback,
        Action<ApiException>? error) =>
        InClan(error, clan => Syncer.sendClanBatchMessageAsync(
            clan, message, messageType.ToCachedString(), _expireHandler.GetExpireTime(messageType), _ =>
                callback?.Invoke(), e => error?.Invoke(e)));

    protected override void OnCreate() => _polling = new(this, () => CheckMessages());

    protected override IEnumerator InitializeManager()
    {
        Listen<ClanJoinSignal>(OnJoin);
        Listen<ClanLeaveSignal>(OnLeave);
        SetManagerReady();
        yield break;
    }

    private static WispClanChatMessage Line(ClanChatMessageTypes what, string text, string userId, string? name) =>
        new() { message = text, chatMessageType = what, id = userId, name = name, customData = "" };

    private void OnJoin()
    {
        Forget();
        LoadInitialMessages();
    }

    private void OnLeave()
    {
        Forget();
        SetCheckPeriod(0, checkNow: false);
    }

    private void Forget()
    {
        _messagesInited = false;
        _clanMessageBox.Clear();
        Draft.Text = "";
    }

    private void InClan(Action<ApiException>? error, Action<int> act)
    {
        if (_clanManager.FindObstacle() is { } obstacle) error?.Invoke(obstacle);
        else act(_clanManager.ActiveClanID);
    }

    private void Take(int clan, List<Message> page, Action? callback)
    {
        // Meanwhile they may have moved to another one.
        if (clan != _clanManager.ActiveClanID) return;
        List<WispMessageInfo> messages = [.. page.Select(Read).OfType<WispMessageInfo>()];
        _clanMessageBox.AddOrUpdateMessages(messages);
        if (messages.Count > 0) _signalBus.Fire(new ClanMessageArrivedSignal(messages));
        callback?.Invoke();
    }

    /// <summary>None for a line that this game doesn't understand.</summary>
    private static WispMessageInfo? Read(Message message)
    {
        try
        {
            return new(message);
        }
        catch (Exception e)
        {
            LogManager.sendLogWarningEvent("Cannot read a line of the clan", LogPriority.HIGH, extra: e.GetExtra());
            return null;
        }
    }
}
