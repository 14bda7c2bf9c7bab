using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Tutorial.Lessons;

/// <summary>What a lesson shows the player now, and since when.</summary>
/// <param name="rest">Everything beside it.</param>
/// <param name="touches">Those of the lesson.</param>
/// <param name="placeSignpost">Leads to what lies beyond the edge of the screen.</param>
/// <param name="comesAtOnce">
/// It didn't wait until the player hesitated: what lies on the island they find before anything points at it, unless they seek in vain.
/// </param>
public sealed class ShownPrompt(RestOfIsland rest, LessonTouches touches, Action<MapItem> placeSignpost, bool comesAtOnce)
{
    [Inject] private readonly LessonPointers _pointers = null!;
    [Inject] private readonly Detours _detours = null!;
    [Inject] private readonly RestingPlayer _restingPlayer = null!;
    [Inject] private readonly StoryQuestsArea _questList = null!;

    private double _openSince;
    private bool _isPointing;

    /// <summary>None: the player isn't asked for anything now.</summary>
    public Prompt? Prompt { get; private set; }

    /// <summary>Since when it is the same place, in real time.</summary>
    public double Since { get; private set; }

    /// <summary>To be called again and again. False if the player has to be shown something else.</summary>
    public bool Keep(Prompt? next)
    {
        if (!Equals(next, Prompt)) return false;
        if (!_isPointing && MayPointAt(next)) Point(next, last: null);
        if (_isPointing && next is { ShowsPrice: true }) _pointers.KeepPrice(_detours.IsOnOne ? null : next.Items[0]);
        if (next is { Items: [var marked, ..] })
        {
            rest.Loosen(next.Items, Since);
            LeadBackTo(marked);
        }
        else rest.KeepAffordable();

        if (next is { Control: not null, Window: null }) rest.FreeScreen(Since);
        if (_isPointing && next != null) _pointers.KeepWordsBeside(next);
        return true;
    }

    /// <param name="next">To be shown from now on; none: nothing.</param>
    /// <param name="isKnown">The player needs no time to find it.</param>
    public void Change(Prompt? next, bool isKnown)
    {
        if (next is { Window: not null }) touches.WindowToLeave = null;
        touches.TakeRefusalBack(Prompt);

        // Nobody gets here before there is something to do: until then the player is as free as ever.
        rest.BeginAnew(next, Prompt);
        if (next is { Items: [var item, ..] })
        {
            placeSignpost(item);
            if (rest.IsShut) _questList.HideDetails();
        }

        _openSince = Time.SceneNow;
        Point(next, Prompt);
        if (!IsSamePlace(next, Prompt)) Since = Time.UnscaledNow - (isKnown ? LessonTouches.SecondsToFind : 0);
        Prompt = next;
        if (next is { Items.Count: > 0 }) rest.Loosen(next.Items, Since);
    }

    /// <summary>The lesson has let go of everything else already.</summary>
    public void End()
    {
        touches.TakeRefusalBack(Prompt);
        Prompt = null;
    }

    /// <summary>What lies on the island before somebody's eyes is theirs to find first, also while everything else has to wait.</summary>
    private bool MayPointAt(Prompt? next) =>
        next is not { Window: null, Control: null } || !comesAtOnce || _restingPlayer.SeeksInVain(_openSince);

    private void Point(Prompt? next, Prompt? last)
    {
        _isPointing = MayPointAt(next);
        if (_isPointing) _pointers.Show(next, last, rest.IsShut);
        else _pointers.Hide();
    }

    /// <summary>Only the words or the hand differ, as soon as the player looks at another price: they have found it all the same.</summary>
    private static bool IsSamePlace(Prompt? next, Prompt? last) =>
        next is { Items.Count: > 0, Window: null } && last is { Window: null } && next.Items.SequenceEqual(last.Items);

    /// <summary>What they have done meanwhile may have taken the signpost away.</summary>
    private void LeadBackTo(MapItem marked)
    {
        if (!_detours.IsOnOne && _restingPlayer.HasLongRested) placeSignpost(marked);
    }
}
