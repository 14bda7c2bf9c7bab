using BrindleCove.Framework.Backend.Blocking;
using BrindleCove.Game.Company.Clans.Chat;

namespace BrindleCove.Game.Company.Clans.Popup.Talk;

/// <summary>All lines that were read, the oldest first, and which of them the player wants to see.</summary>
internal sealed class ChatLines(ChatLineReader reader, UserBlockManager userBlockManager)
{
    private List<ChatLine> _lines = [];

    /// <summary>Beside requests only bans are shown, and answers to somebody in need.</summary>
    public bool RequestsOnly { get; set; }

    public List<ChatLine> GetShown() => [.. _lines.Where(IsShown)];

    public bool IsShown(ChatLine line) => line.Kind == ChatLineKind.Request || line.IsComfort || line.Entry.IsBanMessage
        || (!RequestsOnly && !line.Entry.IsSilenced(userBlockManager));

    public void Clear() => _lines.Clear();

    /// <summary>Each finds its place by its time: requests, talk and news come apart, and some of them late.</summary>
    /// <returns>Their lines, seen or not.</returns>
    public List<ChatLine> Add(IEnumerable<ClanChatItemData> entries)
    {
        var lines = entries.Select(reader.Read).OfType<ChatLine>().ToList();
        _lines = [.. _lines.Concat(lines).OrderBy(line => line.Entry)];
        return lines;
    }

    public void Remove(ChatLine line) => _lines.Remove(line);

    public ChatLine? FindRequest(string id) => _lines.Find(line => line.Entry.ActiveClanCounter?.Id == id);
}
