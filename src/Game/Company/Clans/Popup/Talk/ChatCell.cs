using BrindleCove.Game.Company.Clans.Popup.Shared;

namespace BrindleCove.Game.Company.Clans.Popup.Talk;

/// <summary>A place in the chat. It has a row for each kind that it has ever shown.</summary>
public sealed class ChatCell : Cell<ChatLine, ClanChatList>
{
    private readonly ChatRow?[] _rows = new ChatRow?[ClanChatTemplates.Rows.Count];
    private ChatRow? _row;

    /// <summary>There is a button to press.</summary>
    public bool HasDeed => _row?.Object.GetBelow<RowDeed>()?.Button.Object.ActiveInHierarchy == true;

    public override void UpdateContent(ChatLine line)
    {
        var row = _rows[(int)line.Kind] ??= CreateRelatedItem(line.Kind);
        if (_row != row)
        {
            _row?.Object.SetActive(false);
            row.Object.SetActive(true);
            _row = row;
        }
        ShowShare(line);
        row.Show(line, Context);
    }

    /// <summary>How much of it is left while it goes.</summary>
    public void ShowShare(ChatLine line) => _row?.Transform.LocalScale = new(1, line.Share, 1);

    public void ShowAge() => _row?.ShowAge();

    private ChatRow CreateRelatedItem(ChatLineKind kind) => (ChatRow)ClanChatTemplates.Rows[(int)kind].Create(Transform);
}
