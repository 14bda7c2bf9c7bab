using System.Globalization;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;
using BrindleCove.Tools.Kit;

namespace BrindleCove.Tools.Designer.StoryScenes;

/// <summary>Tells the cell under the mouse, for the steps of a scene. Blue where nobody can walk.</summary>
public sealed class CutscenePositionSelector : Component
{
    private static readonly Color Blocked = new(0, 0, 1, 1);

    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly MetaManager _metaManager = null!;

    private Tweener? _pulse;

    public RectTransform Selector { get; set; } = null!; // all of these are set by the scene
    public Glass SelectorBg { get; set; } = null!;
    public Label SelectorText { get; set; } = null!;

    internal static void AddTo(Builder b, Component canvas)
    {
        var selector = canvas.Object.Add<CutscenePositionSelector>();
        selector.Selector = b.Group(canvas, "Selector").Sized(96, 76).At(Align.MiddleCenter);
        selector.SelectorBg = b.Glass(selector.Selector, 96, 76).At(Align.MiddleCenter);
        selector.SelectorBg.TakesTouches = false;
        selector.SelectorText = b.Label(selector.Selector, TextStyle.OnGlass, "", 92, 72).At(Align.MiddleCenter);
        selector.Selector.Object.SetActive(false);
    }

    protected override void OnUpdate()
    {
        if (_mapLoadManager.GetActiveMap() is not { } map) return;
        var camera = _cameraController.GetCamera();
        var cell = CellOf(camera.OnGround(Input.MousePosition));
        var isOnMap = map.MapDefinitions.MapRect.Contains(cell);
        Selector.Object.SetActive(isOnMap);
        if (!isOnMap) return;

        var size = ((RectTransform)Selector.Parent!).Rect.Size;
        Selector.AnchoredPosition = UIUtils.WorldToCanvasPointAnchoredCenter(CellPlaces.CenterOf(cell), camera, size) - new Vector2(0, 70);
        SelectorText.Text = string.Create(CultureInfo.InvariantCulture, $"x:{cell.X}\ny:{cell.Y}");
        var isBlocked = _metaManager.HasMetaType(map.MapDefinitions.Index, cell, MetaType.NavigationBlock);
        SelectorBg.Color = isBlocked ? Blocked : new(0.2f, 0.2f, 0.2f, 0.7f);
        if (!isBlocked && Input.ButtonDown(0)) Pulse();
    }

    /// <summary>Without the fraction, also below zero.</summary>
    internal static Vector2I CellOf(Vector3 place) => new((int)place.X, (int)place.Z);

    private void Pulse()
    {
        _pulse?.Kill();
        Selector.LocalScale = Vector3.One;
        _pulse = Selector.ScaleTo(new Vector3(1.25f), 0.25f).OnComplete(() => Selector.LocalScale = Vector3.One);
    }
}
