using BrindleCove.Engine.Graphics.Loading;
using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Objects;
using BrindleCove.Engine.Waiting;
using SkiaSharp;

namespace BrindleCove.Engine.Graphics.Painting;

/// <summary>Draws the world as the cameras see it. Knows all that can be drawn and what has changed since the last frame.</summary>
public sealed class WorldPainter : EngineSystem
{
    private readonly List<Camera> _cameras = [];
    private readonly List<Renderer> _noted = [];
    private readonly List<PlaneScene> _scenes = [];
    private readonly Stack<int> _freeSlots = new();
    private readonly Dictionary<Material, int> _materials = [];
    private Renderer?[] _renderers = [];
    private QuadBatch? _batch;
    private StillFloor? _floor;
    private uint _lastAge;
    private int _mostMaterials = 64;

    public override IReadOnlyList<FrameStep> Steps => [FrameStep.Draw];
    public override int Order => ScreenCanvas.WorldOrder;

    /// <summary>How many sprites the last camera drew, and with how many calls.</summary>
    public (int Sprites, int Calls) Drawn { get; private set; }

    /// <inheritdoc cref="WorldMotion.IsReduced"/>
    internal bool HasLessMotion { get; set; }

    internal List<string> Layers { get; } = [SortingLayers.Default];
    internal IReadOnlyList<Camera> Cameras => _cameras;

    /// <summary>While the camera rests, the ground is painted once and copied from then on.</summary>
    public bool KeepsStill { get; set; } = true;

    /// <summary>
    /// From so many textures a call may read. A graphics card minds the calls, the processor each texture that it reads for a pixel.
    /// </summary>
    public int PagesPerCall
    {
        get;
        set
        {
            field = value;
            _batch?.Dispose();
            _batch = null;
        }
    }

    public override void OnCreate()
    {
        Loop.Get<ScreenCanvas>();
        PagesPerCall = Loop.Host.Surface?.Graphics != null ? PagePaints.Pages : 1;
        if (Loop.Host.Surface is { } surface) _floor = new(surface.Graphics);
    }

    public override void Run(FrameStep step)
    {
        var screen = Loop.Get<ScreenCanvas>();
        if (screen.Canvas is not { } canvas) return;

        foreach (var scene in _scenes) scene.IsInUse = false;
        LookAtChanges();
        var floor = KeepsStill && canvas is not SKNoDrawCanvas ? _floor : null;
        for (var i = 0; i < _cameras.Count; i++) Draw(_cameras[i], canvas, screen.Size, clear: i == 0, i == 0 ? floor : null);
        _scenes.RemoveAll(scene => !scene.IsInUse);
    }

    public override void OnShutdown()
    {
        _floor?.Dispose();
        _batch?.Dispose();
    }

    internal uint NextAge() => ++_lastAge;

    /// <summary>Of several cameras, the later one draws over the earlier.</summary>
    internal void Add(Camera camera) => _cameras.Add(camera);
    internal void Remove(Camera camera) => _cameras.Remove(camera);

    internal void Add(Renderer renderer)
    {
        if (!_freeSlots.TryPop(out var slot)) slot = NewSlot();
        _renderers[slot] = renderer;
        renderer.Slot = slot;
        if (!renderer.IsNoted) Note(renderer);
    }

    internal void Remove(Renderer renderer)
    {
        if (renderer.Slot < 0) return;
        foreach (var scene in _scenes) scene.Forget(renderer.Slot);
        _renderers[renderer.Slot] = null;
        _freeSlots.Push(renderer.Slot);
        renderer.Slot = -1;
    }

    /// <summary>Where nothing is ever drawn, the mark alone keeps the renderer from asking again.</summary>
    internal void Note(Renderer renderer)
    {
        renderer.IsNoted = true;
        if (Loop.Host.Surface != null) _noted.Add(renderer);
    }

    /// <summary>Draws what the camera sees onto a canvas of that size, apart from the frame.</summary>
    internal void DrawNow(Camera camera, SKCanvas canvas, Vector2I size)
    {
        LookAtChanges();
        Draw(camera, canvas, size, clear: true);
    }

    /// <summary>Lets somebody else draw quads, on the interface for example.</summary>
    internal void DrawApart(SKCanvas canvas, Action<QuadBatch> draw)
    {
        _batch ??= new QuadBatch(PagesPerCall);
        _batch.Begin(canvas, Time.UnscaledNow);
        draw(_batch);
        _batch.Flush();
    }

    private int NewSlot()
    {
        var slot = _renderers.Length;
        Array.Resize(ref _renderers, Math.Max(64, slot * 2));
        for (var i = _renderers.Length - 1; i > slot; i--) _freeSlots.Push(i);
        return slot;
    }

    private void LookAtChanges()
    {
        NoteChangedMaterials();
        foreach (var renderer in _noted)
        {
            renderer.IsNoted = false;
            if (renderer.Slot < 0) continue;
            if (renderer.Material is { } material) _materials[material] = material.Version;
            foreach (var scene in _scenes) scene.Refresh(renderer);
        }
        _noted.Clear();
        if (_materials.Count > _mostMaterials) ForgetOldMaterials();
    }

    /// <summary>Every map brings copies of its own.</summary>
    private void ForgetOldMaterials()
    {
        var used = _renderers.Select(renderer => renderer?.Material).ToHashSet();
        foreach (var material in _materials.Keys.Where(material => !used.Contains(material)).ToList()) _materials.Remove(material);
        _mostMaterials = Math.Max(64, _materials.Count * 2);
    }

    private void NoteChangedMaterials()
    {
        foreach (var (material, version) in _materials)
        {
            if (material.Version == version) continue;
            var isUsed = false;
            foreach (var renderer in _renderers)
            {
                if (renderer?.Material != material) continue;
                isUsed = true;
                if (!renderer.IsNoted) Note(renderer);
            }
            if (!isUsed) _materials.Remove(material);
        }
    }

    private void Draw(Camera camera, SKCanvas canvas, Vector2I size, bool clear, StillFloor? floor = null)
    {
        var scene = SceneFor(camera);
        scene.IsInUse = true;
        if (camera.Mask.ShowsAll) Loop.Get<TextureLoader>().NoteWorld();
        var background = camera.Background.ToSkia();
        if (clear && floor == null) canvas.Clear(background); // the floor covers all, or clears it itself

        var pixelsPerUnit = size.Y / (2 * camera.OrthographicSize);
        var center = scene.Plane.Place(camera.Transform.Position);
        var half = size.ToVector2() / (2 * pixelsPerUnit);
        var matrix = new SKMatrix(
            pixelsPerUnit, 0, (size.X / 2f) - (center.X * pixelsPerUnit),
            0, -pixelsPerUnit, (size.Y / 2f) + (center.Y * pixelsPerUnit),
            0, 0, 1);
        _batch ??= new QuadBatch(PagesPerCall);
        var view = new PlaneBox(center - half, center + half);
        _batch.Begin(canvas, Time.UnscaledNow, HasLessMotion, floor, view);
        floor?.Begin(new(size.X, size.Y, matrix, background));

        canvas.Save();
        canvas.Concat(matrix);
        scene.Draw(new Brush(canvas, _batch, scene.Plane, view), camera.Mask, _renderers);
        canvas.Restore();
        Drawn = (_batch.Quads, _batch.Calls);
    }

    private PlaneScene SceneFor(Camera camera)
    {
        var (rotation, position) = (camera.Transform.Rotation, camera.Transform.Position);
        foreach (var known in _scenes)
        {
            if (known.Plane.Serves(rotation, position)) return known;
        }

        var scene = new PlaneScene(new ViewPlane(rotation, position));
        foreach (var renderer in _renderers)
        {
            if (renderer != null) scene.Refresh(renderer);
        }
        _scenes.Add(scene);
        return scene;
    }
}
