using SkiaSharp;

namespace BrindleCove.Desktop;

/// <summary>A wood to walk over with mouse and wheel. TODO: goes as soon as the game has a first scene of its own.</summary>
public sealed class DemoScene : Component
{
    private static readonly Vector3 MapView = new(30, 45, 0);
    private Camera _camera = null!; // set by Start
    private Vector2 _last;

    public static void Start()
    {
        SortingLayers.Define("Ground", "MapItem", "Cloud");
        Scenes.Define("Demo", scene =>
        {
            var eye = new SceneObject("Camera") { Tag = "MainCamera" };
            eye.Transform.EulerAngles = MapView;
            eye.Transform.Position = new Vector3(35, 0, 35);
            var camera = eye.Add<Camera>();
            camera.OrthographicSize = 9;
            camera.Background = Color.FromHex("#74b53a");
            eye.Add<DemoScene>()._camera = camera;
            Plant(PaintTrees());
        });
        Scenes.Load("Demo");
    }

    protected override void OnUpdate()
    {
        foreach (var e in GameLoop.Current.Events)
        {
            if (e is PlatformEvent.Wheel wheel) _camera.OrthographicSize = Math.Clamp(_camera.OrthographicSize * MathF.Pow(0.9f, wheel.Notches.Y), 2, 40);
            if (e is not PlatformEvent.Pointer pointer) continue;
            if (pointer.Phase == TouchPhase.Moved) Transform.Position += _camera.ScreenToWorld(_last) - _camera.ScreenToWorld(pointer.Position);
            _last = pointer.Position;
        }
    }

    private static void Plant(Sprite[] trees)
    {
        var chance = new Chance(7);
        var wind = Material.Get("Wind");
        for (var i = 0; i < 5000; i++)
        {
            var tree = new SceneObject("Tree");
            tree.Transform.Position = new Vector3(chance.Next(0f, 70f), 0, chance.Next(0f, 70f));
            tree.Transform.EulerAngles = MapView;
            var renderer = tree.Add<SpriteRenderer>();
            renderer.SortingLayer = "MapItem";
            renderer.Sprite = trees[chance.Next(0, trees.Length)];
            renderer.Material = wind;
        }
    }

    private static Sprite[] PaintTrees()
    {
        var page = new RenderTexture(1024, 256);
        page.Draw(GameLoop.Current.Host.Surface?.Graphics, canvas =>
        {
            for (var i = 0; i < 4; i++) PaintTree(canvas, (i * 256) + 128, 60 + (i * 30));
        });
        return [.. Enumerable.Range(0, 4).Select(i => new Sprite($"tree-{i}", page, new Rect((i * 256) + 2, 2, 252, 252), new Vector2(0.5f, 0.05f)))];
    }

    private static void PaintTree(SKCanvas canvas, float x, float hue)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = new SKColor(0x70, 0x40, 0x2f) };
        canvas.DrawRoundRect(x - 10, 150, 20, 95, 6, 6, paint);
        for (var ball = 0; ball < 5; ball++)
        {
            paint.Color = SKColor.FromHsl(hue, 60, 30 + (ball * 6));
            canvas.DrawCircle(x + (MathF.Cos(ball * 1.3f) * 35), 100 - (ball * 9), 62 - (ball * 8), paint);
        }
    }
}
