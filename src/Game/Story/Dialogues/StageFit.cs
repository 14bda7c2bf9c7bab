namespace BrindleCove.Game.Story.Dialogues;

/// <summary>In a window too narrow for them, people and words grow smaller together.</summary>
public sealed class StageFit : Component
{
    internal const float FullWidth = 1900;

    /// <summary>What stands on the stage. Each shrinks towards its own lower edge.</summary>
    public IReadOnlyList<RectTransform> Parts { get; set; } = [];

    /// <summary>Everything on the layer belongs on this stage.</summary>
    public static RectTransform AddStage(Builder b, RectTransform layer)
    {
        var stage = b.Group(layer, "Stage").Filling();
        stage.Pivot = new(0.5f, 0);
        layer.Object.Add<StageFit>().Parts = [stage];
        return stage;
    }

    protected override void OnEnable() => Fit();
    protected override void OnSizeChanged() => Fit();

    private void Fit()
    {
        if (this.Rect().Rect.Width is not (> 0 and var width)) return;
        var scale = Math.Min(1, width / FullWidth);
        foreach (var part in Parts) part.LocalScale = new(scale, scale, 1);
    }
}
