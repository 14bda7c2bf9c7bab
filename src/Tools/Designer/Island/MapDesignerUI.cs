/*
 * Puts three round buttons at the upper right of the designer's canvas: one opens the report
 * popup, the other two flip the cloud and all-visible flags of the shared DesignerView. AddTo
 * builds the buttons before OnStart wires their clicks. Each flip goes through Change, which sets
 * the flag, fades the buttons to match and then has the cloud manager follow the view.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Tools.Designer.Island.Report;
using BrindleCove.Tools.Designer.Making;

namespace BrindleCove.Tools.Designer.Island;

/// <summary>The tool bar of the island.</summary>
public sealed class MapDesignerUI : Component
{
    private const float Pale = 0.55f;

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly DesignerView _view = null!;
    [Inject] private readonly ICloudManager _cloudManager = null!;

    public VelButton ShowResourceReport { get; set; } = null!; // all of these are set by the scene
    public VelButton CloudToggleButton { get; set; } = null!;
    public VelButton AllVisibleToggleButton { get; set; } = null!;

    internal static void AddTo(Builder b, Component canvas)
    {
        var bar = canvas.Object.Add<MapDesignerUI>();
        bar.ShowResourceReport = b.RoundButton<VelButton>(canvas, "task-order", 88).CenteredAt(Align.UpperRight, -184, -62)
            .Named(nameof(ShowResourceReport));
        bar.CloudToggleButton = b.RoundButton<VelButton>(canvas, "task-fog", 88).CenteredAt(Align.UpperRight, -396, -62)
            .Named(nameof(CloudToggleButton));
        bar.AllVisibleToggleButton = b.RoundButton<VelButton>(canvas, "map", 88).CenteredAt(Align.UpperRight, -502, -62)
            .Named(nameof(AllVisibleToggleButton));
        // ShowState sets the alpha of a CanvasGroup on both toggles without a null check, so they
        // need one before OnStart. The report button has no state to show and gets none.
        foreach (var button in (VelButton[])[bar.CloudToggleButton, bar.AllVisibleToggleButton]) button.Object.Add<CanvasGroup>();
    }

    protected override void OnStart()
    {
        ShowResourceReport.Clicked.Add(() => _popupManager.Show<MapDesignerReportPopup>());
        CloudToggleButton.Clicked.Add(() => Change(() => _view.IsCloudVisible = !_view.IsCloudVisible));
        AllVisibleToggleButton.Clicked.Add(() => Change(() => _view.IsAllVisible = !_view.IsAllVisible));
        // The flags live in the view, so the buttons must take over what it holds before the first
        // click.
        ShowState();
    }

    /// <summary>
    /// The flip has to come first, since ShowState reads the new flag. The cast needs
    /// MapDesignerCloudManager to be the injected ICloudManager.
    /// </summary>
    private void Change(Action change)
    {
        change();
        ShowState();
        ((MapDesignerCloudManager)_cloudManager).FollowView();
    }

    /// <summary>What is off is pale.</summary>
    private void ShowState()
    {
        CloudToggleButton.Object.Get<CanvasGroup>()!.Alpha = _view.IsCloudVisible ? 1 : Pale;
        AllVisibleToggleButton.Object.Get<CanvasGroup>()!.Alpha = _view.IsAllVisible ? 1 : Pale;
    }
}
