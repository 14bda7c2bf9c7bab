using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Clearing;

/// <summary>What flies about when something is cleared, mended, bought or ripe. Others make their own particles with it, too.</summary>
public static class ClearingEffects
{
    /// <summary>Out of the whole height of a tree.</summary>
    private static readonly ParticleEffect Burst = new()
    {
        Duration = 0.2f,
        Bursts = [new(0, 16)],
        Area = new(-0.7f, 0.2f, 1.4f, 1.6f),
        Life = new(0.7f, 1.2f),
        Direction = new(10, 170),
        Speed = new(2, 4.5f),
        Force = new(0, -6),
        Drag = 0.4f,
        Size = new(0.7f, 1.1f),
        Turn = new(0, 360),
        Spin = new(-240, 240),
    };

    /// <summary>Rolls away over the ground.</summary>
    private static readonly ParticleEffect Cloud = Burst with
    {
        Bursts = [new(0, 7)],
        Area = new(-0.4f, 0, 0.8f, 0.2f),
        Life = new(0.5f, 0.8f),
        Direction = new(-10, 190),
        Speed = new(0.8f, 2),
        Force = new(0, 0.4f),
        Drag = 0.8f,
        Size = new(0.6f, 1),
        Spin = new(-30, 30),
        FirstColor = Color.White.WithAlpha(0.8f),
        LastColor = Color.White.WithAlpha(0),
    };

    /// <summary>Out of what hardly stands above the ground.</summary>
    private static readonly ParticleEffect Puff = Burst with
    {
        Bursts = [new(0, 12)],
        Area = new(-0.5f, 0.1f, 1, 0.5f),
        Direction = new(30, 150),
        Speed = new(2, 4),
        Size = new(0.5f, 0.8f),
    };

    /// <summary>Three strokes, here and there on a wall.</summary>
    private static readonly ParticleEffect Strokes = Burst with
    {
        Duration = 0.8f,
        Bursts = [new(0, 1), new(0.3f, 1), new(0.6f, 1)],
        Area = new(-0.9f, 0.9f, 1.8f, 1.1f),
        Life = new(0.34f, 0.4f),
        Speed = new(0.2f, 0.4f),
        Force = new(0, 0),
        Size = new(1, 1.2f),
        Turn = new(-70, -50),
        Spin = new(190, 230),
    };

    /// <summary>Something has become better.</summary>
    public static readonly ParticleEffect SparkleEffect = Burst with { Bursts = [new(0, 24)], Force = new(0, -1) };

    /// <summary>Out of a hole in which somebody digs.</summary>
    public static readonly ParticleEffect DiggingEffect =
        Burst with { Bursts = [new(0.1f, 6), new(0.7f, 6), new(1.3f, 10)], Duration = 1.5f };

    public static Template<ParticleEmitter> LeavesAndChips { get; } =
        New("LeavesAndChips", Burst with { Force = new(0, -4), Drag = 0.8f }, "particle-leaf", "particle-leaf", "particle-wood-chip");
    public static Template<ParticleEmitter> Leaves { get; } = New("Leaves", Puff with { Force = new(0, -3), Drag = 1 }, "particle-leaf");
    public static Template<ParticleEmitter> Petals { get; } =
        New("Petals", Puff with { Force = new(0, -2), Drag = 1.2f }, "particle-petal", "particle-petal", "particle-leaf");
    public static Template<ParticleEmitter> StoneChips { get; } = New("StoneChips", Puff, "particle-stone-chip");
    public static Template<ParticleEmitter> Clay { get; } =
        New("Clay", Puff with { FirstColor = Color.FromHex("ff9a70"), LastColor = Color.FromHex("ff9a70") }, "particle-stone-chip");
    public static Template<ParticleEmitter> WoodChips { get; } = New("WoodChips", Puff, "particle-wood-chip");
    public static Template<ParticleEmitter> Cloth { get; } = New("Cloth", Puff with { Force = new(0, -2), Drag = 1.2f }, "particle-cloth");
    public static Template<ParticleEmitter> Rope { get; } = New("Rope", Puff, "particle-rope");
    public static Template<ParticleEmitter> Dust { get; } = New("Dust", Cloud, "particle-dust-puff");
    public static Template<ParticleEmitter> Hammers { get; } = New("Hammers", Strokes, "particle-hammer");
    public static Template<ParticleEmitter> Sparkles { get; } = New("Sparkles", SparkleEffect, "particle-sparkle", "particle-star");

    /// <summary>A few lights over a bed that is ripe.</summary>
    public static Template<ParticleEmitter> Glints { get; } = New(
        "Glints",
        Puff with { Bursts = [new(0, 2), new(0.15f, 2)], Area = new(-1, 0.3f, 2, 0.8f), Speed = new(0.1f, 0.4f), Force = new(0, 0.3f) },
        "particle-sparkle");
    public static Template<ParticleEmitter> Stars { get; } = New("Stars", Burst with { Force = new(0, -1) }, "particle-star");

    /// <summary>The "bits" that the content may name for a kind of item which is made of something else than its type is.</summary>
    public static IReadOnlyDictionary<string, Template<ParticleEmitter>> ByName { get; } = new Dictionary<string, Template<ParticleEmitter>>
    {
        ["wood"] = WoodChips,
        ["stone"] = StoneChips,
        ["clay"] = Clay,
        ["cloth"] = Cloth,
        ["rope"] = Rope,
        ["sparkles"] = Sparkles,
        ["dust"] = Dust,
    };

    public static Template<ParticleEmitter> For(MapItemType itemType) => itemType switch
    {
        MapItemType.Tree => LeavesAndChips,
        MapItemType.Bush => Leaves,
        MapItemType.Flower => Petals,
        MapItemType.Rock or MapItemType.Wall => StoneChips,
        MapItemType.Chest or MapItemType.SpecialChest or MapItemType.DynamicChest or MapItemType.RewardedAdChest => Sparkles,
        _ => WoodChips,
    };

    /// <summary>An emitter whose pictures lie in the atlas of the island.</summary>
    /// <param name="b">Builds it.</param>
    /// <param name="parent">None: at the top.</param>
    /// <param name="effect">How the particles move.</param>
    /// <param name="pictures">One is picked for each of them.</param>
    public static ParticleEmitter AddTo(Builder b, Transform? parent, ParticleEffect effect, params string[] pictures)
    {
        var source = b.New<IslandParticles>("Particles", parent);
        source.Pictures = pictures;
        var emitter = source.Object.Add<ParticleEmitter>();
        (emitter.SortingLayer, emitter.Effect, source.Emitter) = (MapLayers.MapUI, effect, emitter);
        return emitter;
    }

    /// <summary>As <see cref="AddTo"/>, made where it is needed.</summary>
    public static Template<ParticleEmitter> New(string name, ParticleEffect effect, params string[] pictures) =>
        new(name, b => AddTo(b, null, effect, pictures));
}

/// <summary>Gives an emitter its pictures out of what the island holds.</summary>
public sealed class IslandParticles : Component
{
    [Inject] private readonly MapItemTemplateManager _templateManager = null!;

    public ParticleEmitter Emitter { get; set; } = null!; // both set by the template
    public IReadOnlyList<string> Pictures { get; set; } = [];

    protected override void OnEnable() => Emitter.Effect = Emitter.Effect with
    {
        Sprites = [.. Pictures.Select(name => _templateManager.GetSprite(new(name, MapItemBuilder.WorldAtlas))).OfType<Sprite>()],
    };
}
