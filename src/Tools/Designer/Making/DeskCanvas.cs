using BrindleCove.Game.Hud;
using BrindleCove.Game.Start.MainScene;

namespace BrindleCove.Tools.Designer.Making;

/// <summary>Shows the tools as soon as there is an island, and not on the loading screen.</summary>
public sealed class DeskCanvas : Component
{
    [Inject] private readonly MainSceneLoader _loader = null!;

    public SceneObject Tools { get; set; } = null!; // set by the scene

    /// <returns>Where the tools belong.</returns>
    internal static Component AddTo(Builder b, HudController hud)
    {
        var canvas = b.New<Canvas>(nameof(DeskCanvas), hud.Transform.Parent).Filling();
        var tools = b.Group(canvas, "Tools").Filling();
        tools.Object.SetActive(false);
        canvas.Object.Add<DeskCanvas>().Tools = tools.Object;
        return tools;
    }

    protected override void OnUpdate()
    {
        if (!_loader.IsLoadingComplete()) return;
        Tools.SetActive(true);
        Enabled = false;
    }
}
