using BrindleCove.Game.Live.Cave.Calls;

namespace BrindleCove.Game.Live.Cave.Popup;

/// <summary>Who comes back to the cave finds what it answered last, until the game ends.</summary>
public sealed class SlotPopupSessionStateSaver
{
    private readonly HashSet<string> _told = [];
    private IReadOnlyList<SlotRewardInfo>? _slotStates;

    /// <param name="states">In the order of the echoes.</param>
    public void SaveSlotPopupState(IReadOnlyList<SlotRewardInfo> states) => _slotStates = states;
    public IReadOnlyList<SlotRewardInfo>? GetSlotPopupState() => _slotStates;

    /// <summary>One of these sentences that nobody has heard since the game began. None: all were said.</summary>
    public string? FindNews(IEnumerable<string> sentences)
    {
        var news = sentences.Where(sentence => !_told.Contains(sentence)).ToList();
        if (news.Count == 0) return null;
        var chosen = news[Chance.Looks.Next(0, news.Count)];
        _told.Add(chosen);
        return chosen;
    }
}
