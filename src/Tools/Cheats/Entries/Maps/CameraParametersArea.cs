using System.Globalization;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Tools.Kit;

namespace BrindleCove.Tools.Cheats.Entries.Maps;

/// <summary>
/// Sliders for how the camera follows the finger, and below them what it takes that finger for. What they show holds at once, until the
/// next start; the limits of the zoom only until the next island comes.
/// </summary>
public sealed class CameraParametersArea : Component
{
    private const float RowHeight = 62;
    private const float Width = 430;

    private static readonly Parameter[] Parameters =
    [
        new("MoveDrag", 0, 1, camera => camera.CameraPositionController.MoveDrag,
            (camera, value) => camera.CameraPositionController.MoveDrag = value),
        new("InertiaDrag", 0, 1, camera => camera.CameraPositionController.InertiaDrag,
            (camera, value) => camera.CameraPositionController.InertiaDrag = value),
        new("InertiaFactor", 1, 10, camera => camera.CameraPositionController.InertiaFactor,
            (camera, value) => camera.CameraPositionController.InertiaFactor = value),
        new("InertiaActivation", 1, 20, camera => camera.CameraPositionController.InertiaActivation,
            (camera, value) => camera.CameraPositionController.InertiaActivation = value),
        new("ZoomDrag", 0, 1, camera => camera.CameraZoomController.zoomDrag,
            (camera, value) => camera.CameraZoomController.zoomDrag = value),
        new("ZoomHardDrag", 0, 1, camera => camera.CameraZoomController.zoomHardDrag,
            (camera, value) => camera.CameraZoomController.zoomHardDrag = value),
        new("ZoomSoftMargin", 0, 5, camera => camera.CameraZoomController.zoomSoftMargin,
            (camera, value) => camera.CameraZoomController.zoomSoftMargin = value),
        new("ZoomHardMinLimit", 1, 20, camera => camera.CameraZoomController.zoomHardLimits.X, SetNearest),
        new("ZoomHardMaxLimit", 1, 20, camera => camera.CameraZoomController.zoomHardLimits.Y, SetFarthest),
    ];

    public static readonly Template<CameraParametersArea> Template = new(nameof(CameraParametersArea), b =>
    {
        var root = b.New<Canvas>(nameof(CameraParametersArea)).Sized(Width, ((Parameters.Length + 1) * RowHeight) + 24)
            .At(Align.MiddleLeft, 24, 0);
        b.Glass(root, Width, 100).Filling();
        var area = root.Object.Add<CameraParametersArea>();
        for (var i = 0; i < Parameters.Length; i++)
        {
            var y = -12 - (i * RowHeight);
            var label = b.Label(root, TextStyle.OnGlass.Sized(20).Aligned(Align.MiddleLeft), "", 190, RowHeight).At(Align.UpperLeft, 18, y);
            area.Rows.Add((b.Slider(root, 200).At(Align.UpperRight, -18, y), label));
        }

        area.DebugText = b.Label(root, TextStyle.OnGlass.Sized(20).Aligned(Align.MiddleLeft), "", Width - 36, RowHeight)
            .At(Align.LowerLeft, 18, 12);
        return area;
    });

    [Inject] private readonly CameraController _cameraController = null!;

    /// <summary>What the labels say; nothing yet.</summary>
    private readonly float[] _told = [.. Parameters.Select(_ => float.NaN)];

    public List<(Slider Slider, Label Label)> Rows { get; } = [];

    /// <summary>Which phase of a touch the camera sees in this frame.</summary>
    public Label DebugText { get; set; } = null!; // set by the template

    protected override void OnStart()
    {
        for (var i = 0; i < Rows.Count; i++)
        {
            var parameter = Parameters[i];
            Rows[i].Slider.Changed.Add(share =>
                parameter.Write(_cameraController, parameter.Least + (share * (parameter.Most - parameter.Least))));
        }
    }

    protected override void OnUpdate()
    {
        var pinch = _cameraController.CameraZoomController.PinchPhase;
        DebugText.Text = pinch != "" ? pinch : _cameraController.CameraPositionController.DragPhase;
        for (var i = 0; i < Rows.Count; i++)
        {
            // The limits of the zoom hold each other back, and the next island brings its own.
            Rows[i].Slider.SetQuietly(Parameters[i].ShareOf(_cameraController));
            var value = Parameters[i].Read(_cameraController);
            if (value == _told[i]) continue;
            _told[i] = value;
            Rows[i].Label.Text = string.Create(CultureInfo.InvariantCulture, $"{Parameters[i].Name}\n{value:0.###}");
        }
    }

    /// <summary>Not beyond the farthest view: between limits that have changed places the camera can't be.</summary>
    private static void SetNearest(CameraController camera, float zoom)
    {
        var farthest = camera.CameraZoomController.zoomHardLimits.Y;
        camera.SetZoomLimits(Math.Min(zoom, farthest), farthest);
    }

    private static void SetFarthest(CameraController camera, float zoom)
    {
        var nearest = camera.CameraZoomController.zoomHardLimits.X;
        camera.SetZoomLimits(nearest, Math.Max(zoom, nearest));
    }

    private sealed record Parameter(string Name, float Least, float Most, Func<CameraController, float> Read,
        Action<CameraController, float> Write)
    {
        public float ShareOf(CameraController camera) => Math.Clamp((Read(camera) - Least) / (Most - Least), 0, 1);
    }
}
