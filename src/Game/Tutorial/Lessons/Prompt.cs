using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Tutorial.Overlay;

namespace BrindleCove.Game.Tutorial.Lessons;

/// <summary>
/// The one thing that the player can do next, and how it is shown. On the first island little else can be touched meanwhile: see
/// <see cref="Detours"/>.
/// </summary>
public sealed record Prompt
{
    private Prompt() { }

    /// <summary>What can be touched on the map.</summary>
    public IReadOnlyList<MapItem> Items { get; private init; } = [];

    /// <summary>What can be touched on the screen.</summary>
    public RectTransform? Control { get; private init; }

    /// <summary>
    /// What can be touched as well, since it leads to the same end. Only the first island needs it: elsewhere nothing is shut.
    /// </summary>
    public IReadOnlyList<RectTransform> Others { get; private init; } = [];

    /// <summary>All that can be touched on the screen.</summary>
    public IEnumerable<RectTransform> Touchable => Control == null ? Others : Others.Append(Control);

    /// <summary>The window that it is about.</summary>
    public BasePopup? Window { get; private init; }

    /// <summary>The hand stands there; none: no hand.</summary>
    public Spot? Hand { get; private init; }

    /// <summary>Where the hand drags it, one place after the other.</summary>
    public IReadOnlyList<Spot> Way { get; private init; } = [];

    /// <summary>What the hand carries, of <see cref="HandGoods"/>; 0: nothing.</summary>
    public int Goods { get; private init; }
    public bool IsDoubleTap { get; private init; }

    /// <summary>The bubble over the item says what it costs, and an arrow hangs over that.</summary>
    public bool ShowsPrice { get; private init; }

    /// <summary>There is something to look at; any touch goes on.</summary>
    public bool IsOnlyToSee { get; private init; }

    /// <summary>A ring lies round it.</summary>
    public RectTransform? Light { get; private init; }

    /// <summary>The same for something on the map, until the player may look round.</summary>
    public MapItem? LitItem { get; private init; }
    public BubbleCharacter Speaker { get; private init; }
    public string? Words { get; private init; }

    /// <summary>Tap something that stands on the map.</summary>
    /// <param name="item">The hand points at it.</param>
    /// <param name="others">They would do as well.</param>
    public static Prompt Tap(MapItem item, params IEnumerable<MapItem> others) =>
        new() { Items = [item, .. others.Where(other => other != item)], Hand = Spot.At(item) };

    /// <summary>Tap a place on the ground.</summary>
    public static Prompt TapGround(MapItem place) => new() { Items = [place], Hand = Spot.On(place) };

    /// <summary>Clear something: its price is shown already, one tap pays it.</summary>
    public static Prompt Clear(MapItem item) => new() { Items = [item], ShowsPrice = true };

    /// <summary>Press a button of a window or beside the map.</summary>
    public static Prompt Press(Component control) =>
        new() { Control = control.Rect(), Window = WindowOf(control), Hand = new(control.Transform) };

    /// <summary>Press the only button of a window: nobody has to be shown where.</summary>
    public static Prompt Answer(Component button) => Press(button) with { Hand = null };

    /// <summary>Take something out of a window and lead it over other things.</summary>
    public static Prompt Drag(Component thing, params IEnumerable<Spot> way) => Press(thing) with { Way = [.. way] };

    /// <summary>Nothing to do but to look.</summary>
    public static Prompt See(Component thing) => new() { Window = WindowOf(thing), Light = thing.Rect(), IsOnlyToSee = true };

    /// <summary>Something goes on in this window, and nobody must disturb it.</summary>
    public static Prompt Wait(BasePopup window) => new() { Window = window };

    public Prompt Says(BubbleCharacter speaker, string words) => this with { Speaker = speaker, Words = words };
    public Prompt Or(params IEnumerable<Component> others) => this with { Others = [.. others.Select(other => other.Rect())] };

    /// <summary>The hand stands there, not in the middle of what is to be pressed.</summary>
    public Prompt PointingAt(RectTransform place) => this with { Hand = new(place) };
    public Prompt Twice() => this with { IsDoubleTap = true };
    public Prompt Carrying(int goods) => this with { Goods = goods };

    /// <summary>With a ring round this; without a thing: round what is to be pressed.</summary>
    public Prompt Lit(Component? thing = null) => this with { Light = thing?.Rect() ?? Control };

    /// <summary>With a ring round the first thing that can be touched on the map.</summary>
    public Prompt LitOnMap() => this with { LitItem = Items[0] };

    public bool Equals(Prompt? other) =>
        other != null && Items.SequenceEqual(other.Items) && Others.SequenceEqual(other.Others) && Way.SequenceEqual(other.Way)
            && (Control, Window, Hand?.Thing, Light, LitItem, Words, IsDoubleTap)
                == (other.Control, other.Window, other.Hand?.Thing, other.Light, other.LitItem, other.Words, other.IsDoubleTap);

    public override int GetHashCode() => HashCode.Combine(Control, Hand?.Thing, Words);

    private static BasePopup? WindowOf(Component control) => control.Object.GetAbove<BasePopup>();
}
