using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans.Popup.Home;
using BrindleCove.Game.Company.Clans.Search;

namespace BrindleCove.Game.Company.Clans.Popup.Search;

/// <param name="joinTabEnabled">False: they want to start a clan of their own.</param>
public sealed class ClanEnterPopupData(bool joinTabEnabled) : PopupData(nameof(ClanEnterPopup))
{
    public bool JoinTabEnabled => joinTabEnabled;
}

/// <summary>For whoever has no clan: they join one, or start one.</summary>
public sealed class ClanEnterPopup : GamePopup<ClanEnterPopupData>
{
    [Inject] private readonly IMessageManager _messageManager = null!;
    [Inject] private readonly FriendClanInfoManager _friendClanInfoManager = null!;

    private readonly Component?[] _tabs = new Component?[ClanSearchTemplates.Rooms.Count];

    public Tabs Tabs { get; set; } = null!; // both are set by the template
    public RectTransform Room { get; set; } = null!;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    public override void OnClose()
    {
        base.OnClose();
        _messageManager.CheckMessagePeriod = IMessageManager.UsualCheckPeriod;
    }

    protected override void OnStart()
    {
        Listen<ClanJoinSignal>(OnClanJoin);
        Tabs.Changed.Add(ShowTab);
        _messageManager.CheckMessagePeriod = IMessageManager.EagerCheckPeriod; // somebody may let them in
        _messageManager.CheckMessages();
        if (_friendClanInfoManager.IsReady()) _friendClanInfoManager.Refresh();
        if (Data.JoinTabEnabled) ShowTab(0);
        else Tabs.Chosen = 1;
    }

    private void ShowTab(int chosen)
    {
        _tabs[chosen] ??= ClanSearchTemplates.Rooms[chosen].Create(Room);
        for (var i = 0; i < _tabs.Length; i++) _tabs[i]?.Object.SetActive(i == chosen);
    }

    /// <summary>Whoever has started a clan sees first who lives there, others what they say.</summary>
    private void OnClanJoin(ClanJoinSignal signal)
    {
        if (IsClosing) return;
        SoundManager.PlaySoundIfExists("clanJoin");
        PopupManager.Hide(this);
        PopupManager.Show(new ClanPopupData(signal.Reason == VelLogReason.CLAN_CREATE ? ClanTab.Members : ClanTab.Chat));
    }
}
