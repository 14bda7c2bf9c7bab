/*
 * Draws progress in steps as numbered badges on a goal bar. StepBuilders makes the bar and its
 * badges and hands both to StepBar, which counts its steps from that list, so the badges must be
 * set before the first Init or SetProgress. Each SetProgress then sets the fill and shows every
 * badge anew.
 */
using System.Globalization;

namespace BrindleCove.Game.Live.Frame;

/// <summary>The number of a step: in a wooden ring, and on a star once it is reached.</summary>
public sealed record StepBadge(RectTransform Root, Image Ring, Image Star, Label NumberText)
{
    public void Show(int step, bool isReached)
    {
        Ring.Object.SetActive(!isReached);
        Star.Object.SetActive(isReached);
        NumberText.Color = isReached ? Color.White : Ink.Hint;
        NumberText.Outline = isReached ? Ink.Line(Ink.OnStar) : default;
        NumberText.Text = step.ToString(CultureInfo.InvariantCulture);
    }
}

/// <summary>Steps on a bar, such as the parts of a story. The last one that was reached ends the fill.</summary>
public class StepBar : Component
{
    // Set by the template.
    public GoalBar ProgressSlider { get; set; } = null!;
    public IReadOnlyList<StepBadge> StepImages { get; set; } = [];

    public int TotalSteps => StepImages.Count;
    public int CurrentProgress { get; private set; }

    public void Init(int progress) => SetProgress(progress);

    public virtual void SetProgress(int progress)
    {
        CurrentProgress = Math.Clamp(progress, 0, TotalSteps);
        // Badges stand at equal distances with the first at the left end, so n steps have n - 1
        // gaps: 3 of 5 gives 2 / 4 = 0.5, just where the third badge stands. Progress 0 would give
        // a negative fill, hence the Max. A single step has no gap to divide by, so its fill is 0
        // or 1.
        ProgressSlider.Set(TotalSteps < 2 ? CurrentProgress : Math.Max(0, (CurrentProgress - 1) / (TotalSteps - 1f)));
        for (var i = 0; i < TotalSteps; i++) StepImages[i].Show(i + 1, i < CurrentProgress);
    }
}

public static class StepBuilders
{
    private const float BarHeight = 24;
    private const float StepOnBar = 52;

    public static StepBadge StepBadge(this Builder b, Component parent, float size)
    {
        var root = b.Group(parent, "Step").Sized(size, size);
        var ring = b.Picture(root, Pictures.Ui("round"), size).At(Align.MiddleCenter);
        var star = b.Picture(root, Pictures.Ui("level-star"), size * 92 / 76).CenteredAt(Align.MiddleCenter);
        var number = b.Label(root, TextStyle.Number.Sized(size * 0.42f).OneLine, "", size, size).At(Align.MiddleCenter, 0, 2);
        return new(root, ring, star, number);
    }

    public static StepBar StepBar(this Builder b, Component parent, int steps, float width)
    {
        var slider = b.GoalBar(parent, width, BarHeight);
        var bar = slider.Object.Add<StepBar>();
        bar.ProgressSlider = slider;
        bar.StepImages = [.. Enumerable.Range(0, steps).Select(step =>
        {
            var badge = b.StepBadge(slider, StepOnBar);
            // The same spacing as the fill in SetProgress; change both together. Max keeps a
            // single step from dividing by zero and leaves it at the left end.
            badge.Root.CenteredAt(Align.MiddleLeft, width * step / Math.Max(1, steps - 1), 0);
            return badge;
        })];
        return bar;
    }
}
