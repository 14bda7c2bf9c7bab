using BrindleCove.Game.Common.Company;

namespace BrindleCove.Game.Company.Clans.Chat;

/// <summary>What was said in the clan, as far as it has been read. Each line is known by its time.</summary>
public sealed class ClanMessageBox
{
    private readonly SortedList<double, WispMessageInfo> _messages = [];

    /// <summary>0 while there is none; so is the other.</summary>
    public double GetNewestMessageTime() => _messages.Count == 0 ? 0 : _messages.GetKeyAtIndex(_messages.Count - 1);
    public double GetOldestMessageTime() => _messages.Count == 0 ? 0 : _messages.GetKeyAtIndex(0);

    /// <summary>The oldest first.</summary>
    public IEnumerable<WispMessageInfo> GetMessages() => _messages.Values;

    /// <summary>The oldest of them first.</summary>
    public IEnumerable<WispMessageInfo> GetMessagesAfter(double after, int limit)
    {
        for (var i = FindFirstAfter(after); i < _messages.Count && limit > 0; i++, limit--) yield return _messages.GetValueAtIndex(i);
    }

    /// <summary>The newest of them first.</summary>
    public IEnumerable<WispMessageInfo> GetMessagesBefore(double before, int limit)
    {
        var last = FindFirstAfter(before) - 1;
        if (last >= 0 && _messages.GetKeyAtIndex(last) == before) last--;
        for (; last >= 0 && limit > 0; last--, limit--) yield return _messages.GetValueAtIndex(last);
    }

    public WispMessageInfo? Find(string? id) => _messages.GetValueOrDefault(WispMessageInfo.ToTime(id));

    /// <summary>One of the same time gives way.</summary>
    public void AddOrUpdateMessage(WispMessageInfo message) => _messages[message.Timestamp] = message;

    public void AddOrUpdateMessages(IEnumerable<WispMessageInfo> messages)
    {
        foreach (var message in messages) AddOrUpdateMessage(message);
    }

    public void Clear() => _messages.Clear();

    private int FindFirstAfter(double time)
    {
        var (low, high) = (0, _messages.Count);
        while (low < high)
        {
            var middle = (low + high) / 2;
            if (_messages.GetKeyAtIndex(middle) <= time) low = middle + 1;
            else high = middle;
        }
        return low;
    }
}

/// <summary>Lines were read or said. The same one may come again.</summary>
public sealed record ClanMessageArrivedSignal(IReadOnlyList<WispMessageInfo> Messages);
