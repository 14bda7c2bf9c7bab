using BrindleCove.Framework.Data;
using BrindleCove.Game.Live.Boards.Contests;

namespace BrindleCove.Game.Live.Boards.Popup;

/// <summary>What all rows of a board share.</summary>
public sealed record BoardContext(string TokenName, Func<string, bool> IsSelf,
    Func<TournamentMember, IReadOnlyList<ExchangeData>> RewardsOf);

/// <summary>A place in the list. The player's own is left free: their row floats above the list.</summary>
public sealed class LeaderboardListItem : Cell<TournamentMember, BoardContext>
{
    public BoardRow Row { get; set; } = null!; // set by the template

    public override void UpdateContent(TournamentMember item)
    {
        var isSelf = Context.IsSelf(item.UserId);
        Row.Object.SetActive(!isSelf);
        Row.Rect().AnchoredPosition = default;
        if (!isSelf) Row.Init(item, Context.RewardsOf(item), isSelf: false, Context.TokenName);
    }
}
