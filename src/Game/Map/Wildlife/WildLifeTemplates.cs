/*
 * Registers a template for each animal under "WildLife/" plus its name, and looks it up there
 * again. Two tables map a name to a small function that calls Add, directly or through AddOuting.
 * Register runs these functions and so hands the builders to Templates, which means that Find
 * depends on Register having run. A builder makes the item, its AI component and the body picture,
 * and then lets the animal's own finishing step adjust them. Names copies the keys of both tables
 * while the class is initialised, so it must stay below them.
 */
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.Wildlife.Animals;

namespace BrindleCove.Game.Map.Wildlife;

/// <summary>The animals' objects, by the names that content gives them.</summary>
public static class WildLifeTemplates
{
    /// <summary>Only seen on its way from one place to another.</summary>
    public const string DragonShadow = "DragonShadow";

    /// <summary>
    /// This and Dolphin must be constants, because GoesRound matches them in a pattern as well as
    /// the table using them as keys.
    /// </summary>
    private const string Giraffe = "Giraffe";
    private const string Dolphin = "Dolphin";
    /// <summary>
    /// Add and Find both put this before the name, so a template is found only if they agree on it.
    /// </summary>
    private const string Path = "WildLife/";
    private const float FlightHeight = 1.1f;

    /// <summary>Above the fog.</summary>
    private const int OverFog = 2000;

    // It narrows its wings, but never to a mere line; at rest slowly, with a pause.
    private static readonly Clip Flutter = Clip.Build(TouringAI.Moving, 0.24f, clip => clip
        .Animate("Body", Property.ScaleX, new(0, 1), new(0.1f, 0.6f, Ease.InOutSine), new(0.24f, 1, Ease.OutSine))
        .Animate("Body", Property.Y, new(0, 0), new(0.12f, 0.06f, Ease.InOutSine), new(0.24f, 0, Ease.InOutSine)), loops: true);

    /// <summary>
    /// One beat takes the first second. The last key repeats the value 1 at 2.4, which holds the
    /// wings open for the other 1.4 seconds.
    /// </summary>
    private static readonly Clip Rest = Clip.Build(TouringAI.Resting, 2.4f, clip => clip
        .Animate("Body", Property.ScaleX, new(0, 1), new(0.5f, 0.6f, Ease.InOutSine), new(1, 1, Ease.InOutSine),
            new(2.4f, 1)), loops: true);

    /// <summary>
    /// Two hops go with one sway: the body is highest at 0.07 and 0.22, while it tilts from -3 to 3
    /// degrees and back.
    /// </summary>
    private static readonly Clip Scuttle = Clip.Build(SpiderAI.Walk, 0.3f, clip => clip
        .Animate("Body", Property.Rotation, new(0, -3), new(0.15f, 3, Ease.InOutSine), new(0.3f, -3, Ease.InOutSine))
        .Animate("Body", Property.Y, new(0, 0), new(0.07f, 0.05f), new(0.15f, 0), new(0.22f, 0.05f), new(0.3f, 0)), loops: true);

    private static readonly Clip Breathe = Clip.Build(SpiderAI.Idle, 1.6f, clip => clip
        .Animate("Body", Property.ScaleY, new(0, 1), new(0.8f, 1.05f, Ease.InOutSine), new(1.6f, 1, Ease.InOutSine)), loops: true);

    /// <summary>
    /// Doesn't loop, unlike the other clips. The jump is over at 0.4, then the body shrinks until 1
    /// and stays in sight at 0.4 of its size, so the clip alone doesn't take the spider away.
    /// </summary>
    private static readonly Clip RunOff = Clip.Build(SpiderAI.Dead, 1, clip => clip
        .Animate("Body", Property.Y, new(0, 0), new(0.2f, 0.6f, Ease.OutQuad), new(0.4f, 0, Ease.InQuad), new(1, 0))
        .Animate("Body", Property.Scale, new(0, 1), new(0.2f, 1.15f), new(0.4f, 1), new(1, 0.4f, Ease.InQuad)));

    /// <summary>
    /// Rest, Breath and Bob all bear the name TouringAI.Resting, as Flutter and Trot bear
    /// TouringAI.Moving. One player can take only one of each, since AddPlayer files clips by name.
    /// </summary>
    private static readonly Clip Breath = Clip.Build(TouringAI.Resting, 2.4f, clip => clip
        .Animate("Body", Property.ScaleY, new(0, 1), new(1.2f, 1.02f, Ease.InOutSine), new(2.4f, 1, Ease.InOutSine)), loops: true);

    private static readonly Clip Trot = Clip.Build(TouringAI.Moving, 0.5f, clip => clip
        .Animate("Body", Property.Rotation, new(0, -2), new(0.25f, 2, Ease.InOutSine), new(0.5f, -2, Ease.InOutSine))
        .Animate("Body", Property.Y, new(0, 0), new(0.12f, 0.06f), new(0.25f, 0), new(0.37f, 0.06f), new(0.5f, 0)), loops: true);

    /// <summary>
    /// It rises for 1.4 seconds and sinks for 2.8, while the tilt turns back at 2.1, so the two
    /// movements don't run in step.
    /// </summary>
    private static readonly Clip Bob = Clip.Build(TouringAI.Resting, 4.2f, clip => clip
        .Animate("Body", Property.Rotation, new(0, -1), new(2.1f, 1, Ease.InOutSine), new(4.2f, -1, Ease.InOutSine))
        .Animate("Body", Property.Y, new(0, 0), new(1.4f, 0.07f, Ease.InOutSine), new(4.2f, 0, Ease.InOutSine)), loops: true);

    /// <summary>
    /// The key is passed to its own function as the name, so it is written only once. Ordinal
    /// comparison makes upper and lower case count.
    /// </summary>
    private static readonly Dictionary<string, Action<string>> Animals = new(StringComparer.Ordinal)
    {
        ["Butterfly"] = name => Add<ButterflyAI>(name, "butterfly-coral", (b, item, animal) =>
        {
            animal.Variants = ["butterfly-coral", "butterfly-blue"];
            // Lifts only the picture; the item itself stays at its place on the map.
            animal.Body.Transform.LocalPosition = new(0, FlightHeight, 0);
            animal.WildLifePositionChecker = item.Object.Add<WildLifePositionChecker>();
            animal.Animator = AddPlayer(item, Rest, Flutter);
        }),
        ["Seagull"] = name => Add<SeagullAI>(name, "seagull", (b, item, animal) =>
        {
            animal.FlyingPicture = "seagull-flying";
            animal.Body.Transform.LocalScale = new(0.7f, 0.7f, 1);
            animal.WildLifePositionChecker = item.Object.Add<WildLifePositionChecker>();
        }),
        ["Spider"] = name => Add<SpiderAI>(name, "spider", (b, item, animal) =>
        {
            animal.WildLifePositionChecker = item.Object.Add<WildLifePositionChecker>();
            animal.Animator = AddPlayer(item, Breathe, Scuttle, RunOff);
            // The box sits on the item, not on the body. With its centre at 0.4 and a height of 1
            // it reaches from -0.1 to 0.9.
            var touch = item.Object.Add<BoxCollider>();
            (touch.Size, touch.Center, touch.DrawnBy, animal.Collider) = (new(1.6f, 1, 1.6f), new(0, 0.4f, 0), animal.Body, touch);
        }),
        [DragonShadow] = name => Add<DragonShadowAI>(name, "lake-shadow", (b, item, animal) =>
        {
            (animal.Body.SortingLayer, animal.Body.Tint) = (MapLayers.Shadow, Color.White.WithAlpha(0));
            animal.Body.Transform.LocalScale = new(0.54f, 0.54f, 1); // the lake is narrow
        }),
    };

    /// <summary>Their places are there, or they come out when the last fog has gone, as it does nowhere else.</summary>
    private static readonly Dictionary<string, Action<string>> AnimalsAtHome = new(StringComparer.Ordinal)
    {
        [Giraffe] = name => Add<GiraffeAI>(name, "giraffe", (b, item, animal) =>
        {
            animal.WildLifePositionChecker = item.Object.Add<WildLifePositionChecker>();
            // A second picture beside the body. AddBody puts it among the map items, so the next
            // line has to move it to the cloud layer.
            animal.HeadAboveFog = AddBody(b, item, "Head");
            (animal.HeadAboveFog.SortingLayer, animal.HeadAboveFog.Order) = (MapLayers.Cloud, OverFog);
            // A child of the head, so it goes where the head goes. Its order is 2001 against the
            // head's 2000, which draws it over the head in the same layer.
            var mist = b.New<Mist>("Mist", animal.HeadAboveFog.Transform);
            (mist.SortingLayer, mist.Order) = (MapLayers.Cloud, OverFog + 1);
        }),
        [Dolphin] = name => Add<DolphinAI>(name, "dolphin", (b, item, animal) => animal.Body.SortingLayer = MapLayers.MapUI),
        ["Goat"] = name => AddOuting(name, "goat-grazing", "goat-strolling"),
        ["Hedgehogs"] = name => AddOuting(name, "hedgehogs", "hedgehogs"),
        ["DotAndMiro"] = name => AddOuting(name, "weavers-picnic", "weavers-picnic-glad"),
        ["Iris"] = name => AddOuting(name, "iris-resting", "iris-resting-glad"),
        ["Chef"] = name => AddOuting(name, "chef-afloat", "chef-afloat-glad", isAfloat: true),
    };

    /// <summary>What content can choose from.</summary>
    public static IReadOnlyCollection<string> Names { get; } = [.. Animals.Keys, .. AnimalsAtHome.Keys];

    /// <summary>Those that are never seen on another island.</summary>
    public static IReadOnlyCollection<string> NamesAtHome => AnimalsAtHome.Keys;

    /// <summary>From one of its places to the next. The others have a place of their own.</summary>
    public static bool GoesRound(string animalName) => animalName is not (Giraffe or Dolphin);

    /// <summary>None if no animal is called so.</summary>
    public static Template<WildLifeItem>? Find(string animalName) => Templates.Get<WildLifeItem>(Path + animalName);

    public static void Register()
    {
        // Both tables end up under the same path prefix, so a name may stand in only one of them.
        foreach (var (name, add) in Animals.Concat(AnimalsAtHome)) add(name);
    }

    /// <summary>
    /// Being afloat changes only the clip for resting; on the move they all use Trot.
    /// </summary>
    private static void AddOuting(string name, string picture, string livelyPicture, bool isAfloat = false) =>
        Add<OutingAI>(name, picture, (b, item, animal) =>
        {
            (animal.LivelyPicture, animal.Shadow) = (livelyPicture, AddBody(b, item, "Shadow"));
            // The shadow is a sibling of the body, not its child. The clips move "Body" alone, so
            // the shadow stays where it is while the body hops or bobs.
            animal.Shadow.SortingLayer = MapLayers.Shadow;
            animal.WildLifePositionChecker = item.Object.Add<WildLifePositionChecker>();
            animal.Animator = AddPlayer(item, isAfloat ? Bob : Breath, Trot);
        });

    /// <summary>
    /// The picture is kept here only by name; WildlifeAI.Dress later looks it up in the atlas and
    /// gives it to the body.
    /// </summary>
    private static void Add<T>(string name, string picture, Action<Builder, WildLifeItem, T> finish) where T : WildlifeAI =>
        Templates.Add(Path + name, b =>
    {
        var item = b.New<WildLifeItem>(name);
        var animal = item.Object.Add<T>();
        (item.WildlifeAI, animal.Picture, animal.Body) = (animal, picture, AddBody(b, item, "Body"));
        // Has to come after the body is set, because the finishing steps change its layer, scale
        // or place.
        finish(b, item, animal);
        return item;
    });

    /// <summary>
    /// The name matters: the clips address their target as "Body", so renaming that child means
    /// renaming it in the clips too. The highest 16-bit order, 32767, puts the picture in front
    /// within its layer. The rotation is local, so it faces the camera only as long as the item
    /// itself isn't turned.
    /// </summary>
    private static SpriteRenderer AddBody(Builder b, WildLifeItem item, string name)
    {
        var body = b.New<SpriteRenderer>(name, item.Transform);
        (body.SortingLayer, body.Order) = (MapLayers.MapItem, short.MaxValue);
        body.Transform.LocalRotation = MapConstants.CameraLookRotation;
        return body;
    }

    /// <summary>
    /// Each clip becomes a state under its own name, which is the name the AI classes define for
    /// it.
    /// </summary>
    private static StatePlayer AddPlayer(WildLifeItem item, params Clip[] clips)
    {
        var player = item.Object.Add<StatePlayer>();
        player.Graph = new();
        foreach (var clip in clips) player.Graph.Add(clip.Name, clip);
        return player;
    }
}
