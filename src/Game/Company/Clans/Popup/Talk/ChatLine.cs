using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans.Chat;

namespace BrindleCove.Game.Company.Clans.Popup.Talk;

/// <summary>How an entry of the chat looks.</summary>
public enum ChatLineKind
{
    Talk,
    OwnTalk,

    /// <summary>Somebody has come or gone.</summary>
    Notice,
    Ban,

    /// <summary>Somebody asks for energy.</summary>
    Request,

    /// <summary>Somebody has helped the player.</summary>
    Helped,
    News,
    OwnNews,
}

/// <summary>An entry of the chat, with all that its row must know again when it comes back into sight.</summary>
public sealed class ChatLine(ClanChatItemData entry, ChatLineKind kind)
{
    private const float NoticeHeight = 54;
    private const float TalkHeight = 90;
    private const float RoomRoundText = ClanChatItem.TextTop + 14;

    public ClanChatItemData Entry { get; set; } = entry;
    public ChatLineKind Kind => kind;

    /// <inheritdoc cref="WispClanChatMessage.IsComfort"/>
    public bool IsComfort => Entry.WispMessageInfo?.Message is WispClanChatMessage { IsComfort: true };

    /// <summary>How large its words are. Only talk is measured.</summary>
    public Vector2 TextSize { get; set; }

    /// <summary>The service hasn't answered yet.</summary>
    public bool IsBusy { get; set; }

    /// <summary>The player has taken what it brought.</summary>
    public bool IsTaken { get; set; }

    /// <summary>It has done its work, and goes in a moment.</summary>
    public bool IsLeaving { get; set; }

    /// <summary>Of its height; less while it goes.</summary>
    public float Share { get; set; } = 1;

    /// <summary>The name of who was banned. Empty while it is asked for, or if nobody knows it.</summary>
    public string? Name { get; set; }

    public float Height => Share * kind switch
    {
        ChatLineKind.Talk or ChatLineKind.OwnTalk => Math.Max(TalkHeight, TextSize.Y + RoomRoundText),
        ChatLineKind.Notice or ChatLineKind.Ban => NoticeHeight,
        _ => ClanChatTemplates.RowHeight,
    };
}
