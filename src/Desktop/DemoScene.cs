/*
 * Shows a fixed piece of map that can be dragged and zoomed. Start defines the layers and the
 * scene, then loads it; the scene's builder sets up the camera and puts this component on the same
 * object, so moving its own Transform moves the view. OnStart asks for two atlases, whose
 * callbacks lay the ground and place the items, while OnUpdate handles the input.
 */
namespace BrindleCove.Desktop;

/// <summary>The home island to look round with mouse and wheel. TODO: goes as soon as the game has a first scene of its own.</summary>
public sealed class DemoScene : Component
{
    /// <summary>
    /// Camera and items share these angles, so the flat sprites face the viewer squarely.
    /// </summary>
    private static readonly Vector3 MapView = new(30, 45, 0);
    private Camera _camera = null!; // set by Start
    private Vector2 _last;

    public static void Start()
    {
        SortingLayers.Define("Ground", "Shadow", "MapItem");
        Scenes.Define("Demo", _ =>
        {
            var eye = new SceneObject("Camera") { Tag = "MainCamera" };
            eye.Transform.EulerAngles = MapView;
            eye.Transform.Position = new Vector3(12, 0, 80);
            var camera = eye.Add<Camera>();
            camera.OrthographicSize = 8;
            camera.Background = Color.FromHex("#1784b8");
            eye.Add<DemoScene>()._camera = camera;
        });
        Scenes.Load("Demo");
    }

    protected override void OnStart()
    {
        Assets.Load<SpriteAtlas>("ground_base", "Ground", LayGround);
        Assets.Load<SpriteAtlas>("world", "world", PlaceItems);
    }

    protected override void OnUpdate()
    {
        foreach (var e in GameLoop.Current.Events)
        {
            // Each notch multiplies, so one back undoes one forth: 8 becomes 7.2 and then 8 again,
            // unless a limit was reached.
            if (e is PlatformEvent.Wheel wheel) _camera.OrthographicSize = Math.Clamp(_camera.OrthographicSize * MathF.Pow(0.9f, wheel.Notches.Y), 2, 20);
            if (e is not PlatformEvent.Pointer pointer) continue;
            // Old point minus new one: the camera moves against the pointer, and the ground under
            // it seems to stick to it.
            if (pointer.Phase == TouchPhase.Moved) Transform.Position += _camera.ScreenToWorld(_last) - _camera.ScreenToWorld(pointer.Position);
            // Kept in every phase, not only while moving, so that the next move is measured from
            // the latest position.
            _last = pointer.Position;
        }
    }

    private static void LayGround(SpriteAtlas? pieces)
    {
        var ground = new SceneObject("Ground").Add<QuadMesh>();
        ground.SortingLayer = "Ground";
        // All pieces get the same position, so whatever sets them apart must come from the
        // sprites. Without an atlas the mesh stays empty.
        if (pieces != null) ground.SetQuads([.. pieces.Names.Select(name => new Quad(Vector3.Zero, pieces.Get(name)))]);
    }

    private static void PlaceItems(SpriteAtlas? world)
    {
        (string Name, int X, int Y)[] items =
        [
            ("ship", -4, 76), ("jetty", 2, 72), ("lighthouse", 9, 86), ("farm-post", 15, 75), ("washed-crate", 7, 79),
            ("bramble", 18, 82), ("fallen-pine", 23, 82), ("broken-cart", 27, 83), ("market", 35, 87), ("cowshed", 31, 74), ("nest-box", 22, 73),
        ];
        foreach (var (name, x, y) in items)
        {
            // A name without a shadow, or a missing atlas, passes null on and leaves a renderer
            // without a picture.
            Place(world?.Get(name + "-shadow"), "Shadow", x, y);
            Place(world?.Get(name), "MapItem", x, y);
        }
    }

    /// <summary>
    /// The map's y becomes the world's z, with height 0: the ship at (-4, 76) stands at (-4, 0,
    /// 76).
    /// </summary>
    private static void Place(Sprite? sprite, string layer, int x, int y)
    {
        var renderer = new SceneObject("Item").Add<SpriteRenderer>();
        renderer.Transform.Position = new Vector3(x, 0, y);
        renderer.Transform.EulerAngles = MapView;
        renderer.SortingLayer = layer;
        renderer.Sprite = sprite;
    }
}
