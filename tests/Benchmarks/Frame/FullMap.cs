/*
 * Builds a scene with a camera, 5,000 separate item renderers and a rim of clouds drawn as one
 * mesh. The constructor does it all: layers and sprites come first, because items and clouds both
 * pick from Sprites. The lists stay readable afterwards, so the same content can be drawn or
 * counted by other means.
 */
namespace BrindleCove.Benchmarks.Frame;

/// <summary>An island as large as they come: 5,000 items from three pages, and clouds round it. Everything moves by itself.</summary>
internal sealed class FullMap
{
    private const int Side = 70;
    private static readonly Vector3 MapView = new(30, 45, 0);
    private static readonly Motion[] Motions = Enum.GetValues<Motion>();
    private readonly Chance _chance = new(3);

    public FullMap()
    {
        SortingLayers.Define("Ground", "MapItem", "Cloud");
        var pages = Enumerable.Range(0, 3).Select(_ => new RenderTexture(2048, 2048)).ToArray();
        foreach (var page in pages) page.Draw(GameLoop.Current.Host.Surface!.Graphics, canvas => canvas.Clear(SkiaSharp.SKColors.Green));
        Sprites = [.. Enumerable.Range(0, 42).Select(i => CutSprite(i, pages[i / 14]))];

        var eye = new SceneObject("Camera") { Tag = "MainCamera" };
        eye.Transform.EulerAngles = MapView;
        eye.Transform.Position = new(Side / 2f, 0, Side / 2f);
        Camera = eye.Add<Camera>();
        for (var i = 0; i < 5000; i++) AddItem(i);
        AddClouds();
    }

    public Sprite[] Sprites { get; }
    public Camera Camera { get; }
    public List<SpriteRenderer> Items { get; } = [];
    public List<(Vector3 Place, Sprite Sprite)> Clouds { get; } = [];
    public IReadOnlyList<Texture> Pages => [.. Sprites.Select(sprite => sprite.Texture).Distinct()];

    /// <summary>
    /// Fourteen sprites share a page, in two rows of seven cells of 260 by 400, which the largest
    /// cut, 228 by 320, can't overrun. Sprite 20 lies on page 1, column 6, row 0: x 1562, y 2, 180
    /// wide, 320 high.
    /// </summary>
    private static Sprite CutSprite(int i, Texture page) =>
        new($"item-{i}", page, new Rect((i % 7 * 260) + 2, (i / 7 % 2 * 400) + 2, 180 + (i % 5 * 12), 260 + (i % 3 * 30)),
            new Vector2(0.5f, 0.06f))
        { Motion = Motions[i % Motions.Length] };

    private void AddItem(int number)
    {
        var item = new SceneObject("Item");
        item.Transform.Position = new(_chance.Next(0f, Side), 0, _chance.Next(0f, Side));
        item.Transform.EulerAngles = MapView;
        var renderer = item.Add<SpriteRenderer>();
        renderer.Sprite = Sprites[_chance.Next(0, Sprites.Length)];
        renderer.SortingLayer = "MapItem";
        // Orders run 0, 2, 4 up to 9998, so no two items tie.
        renderer.Order = number * 2;
        Items.Add(renderer);
    }

    private void AddClouds()
    {
        for (var x = -10; x < Side + 10; x += 3)
        {
            for (var z = -10; z < Side + 10; z += 3)
            {
                // Only the rim is kept: of 30 by 30 places the inner 20 by 20 drop out, leaving
                // 500. The 40 keeps the index from going negative, as x + z is at least -20.
                if (x < 3 || z < 3 || x > Side - 6 || z > Side - 6) Clouds.Add((new(x, 0, z), Sprites[(x + z + 40) % Sprites.Length]));
            }
        }

        var mesh = new SceneObject("Clouds").Add<QuadMesh>();
        mesh.SortingLayer = "Cloud";
        mesh.SetQuads([.. Clouds.Select(cloud => new Quad(cloud.Place, cloud.Sprite))]);
    }
}
