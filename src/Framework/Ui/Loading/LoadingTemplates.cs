/*
 * Registers how the loading panel is built: a veil, a ring that turns and an icon in its middle.
 * Register has to run before LoadingPanel.Show looks the template up under the same path.
 */
namespace BrindleCove.Framework.Ui.Loading;

public static class LoadingTemplates
{
    /// <summary>
    /// Finds its target by the name "Ring", which the picture below must keep.
    /// </summary>
    private static readonly Clip Spin = Clip.Build("Spin", 1.2f, clip => clip
        .Animate("Ring", Property.Rotation, new(0, 0), new(1.2f, -360, Ease.Linear)), loops: true);

    public static void Register() => Templates.Add(LoadingPanel.TemplatePath, b =>
    {
        var panel = b.New<LoadingPanel>(nameof(LoadingPanel)).Filling();
        var veil = panel.Object.Add<Veil>();
        veil.Color = Color.White.WithAlpha(0.55f);

        var ring = b.Picture(panel, Pictures.Ui("progress-ring-fill"), 150).Named("Ring").At(Align.MiddleCenter);
        (ring.Kind, ring.FillAmount) = (ImageKind.Filled, 0.7f);
        b.Icon(panel, "expedition", 84).At(Align.MiddleCenter);

        var player = panel.Object.Add<StatePlayer>();
        // The ring goes on turning while game time is slowed or stopped.
        player.IgnoresTimeScale = true;
        player.Graph.Add(Spin.Name, Spin);
        return panel;
    });
}
