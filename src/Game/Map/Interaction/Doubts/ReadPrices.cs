using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Map.Interaction.Doubts;

/// <summary>Which price the player has read. A click there pays it, and any other click only asks.</summary>
public sealed class ReadPrices
{
    /// <summary>Whoever clicks on something sooner than this after its price has come up by itself hasn't read it.</summary>
    private const float SecondsToRead = 0.5f;

    /// <summary>Who was about to pay a price when it went still pays it.</summary>
    private const float SecondsPastPrice = 1.5f;

    [Inject] private readonly LastOrder _lastOrder = null!;

    private (double At, MapItem? Item) _proposal;
    private (double At, MapItem? Item) _faded = (double.NegativeInfinity, null);

    /// <summary>The player has asked for what is shown. Else it has come up by itself.</summary>
    public bool IsAsked { get; set; }

    /// <summary>What has come up by itself, unless they have asked for something since.</summary>
    public MapItem? Proposal => IsAsked ? null : _proposal.Item;

    public void Propose(MapItem item) => _proposal = (Time.UnscaledNow, item);

    /// <param name="focused">Had the player's attention when all prices went.</param>
    public void Fade(MapItem? focused) => _faded = (Time.UnscaledNow, focused);

    /// <summary>Notes that the player has clicked there, and tells whether that pays.</summary>
    /// <param name="item">What they have clicked.</param>
    /// <param name="isFocused">Its price has their attention.</param>
    public bool TakeAsYes(MapItem item, bool isFocused)
    {
        var isUnseen = IsUnseenProposal(item); // before the click counts: nothing that was asked for is a proposal
        IsAsked = true;
        return !isUnseen && (isFocused || (item == _faded.Item && Time.UnscaledNow < _faded.At + SecondsPastPrice));
    }

    /// <summary>
    /// Its price has come up by itself, just now or under a mouse that stays where it ordered something else. Until that is done, and a
    /// moment longer, the player may not have seen it.
    /// </summary>
    private bool IsUnseenProposal(MapItem item) =>
        !IsAsked && !_lastOrder.Was(item) && (_lastOrder is { IsHere: true, IsFresh: true }
            || (item == _proposal.Item && Time.UnscaledNow < _proposal.At + SecondsToRead));
}
