/*
 * Runs the letter animation of a label and reads the pose of single characters, by index, while it
 * plays and after it ends. The first test checks the staggered fading and the place on the circle,
 * the second what the last drawing showed.
 */
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Framework.Tests.Ui;

public sealed class AnimatedTextTests
{
    /// <summary>A letter a quarter turn from the middle lies on its side, at the circle's own height.</summary>
    [Fact]
    public void Letters_lie_on_a_circle_and_come_in_one_after_the_other()
    {
        using var project = TestProject.Start();
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        var label = new SceneObject("Text", canvas.Transform).Add<AnimatedTextLabel>();
        label.RectTransform.SetSize(new(4000, 100));
        label.Text = "A short voyage";
        // The text has 14 characters, so the delay rises by 0.1 per index, from 0 for the first to
        // 1.3 for index 13.
        label.delayCurve = Curve.Straight((0, 0), (13, 1.3f));
        label.StartAnimation();
        project.Game.Seconds(1);
        Assert.True(label.Pose!(0).Alpha > label.Pose(5).Alpha && label.Pose(5).Alpha > label.Pose(13).Alpha);
        project.Game.Seconds(2);
        Assert.Equal((false, 1), (label.isPlayingAnimation, label.Pose(13).Alpha));

        var boxes = label.MeasureCharacters();
        var first = new Vector2((boxes[0].Left + boxes[0].Right) / 2, boxes[0].Baseline);
        // A quarter turn of arc is radius times pi / 2, so the distance from the first letter to
        // the middle is divided by that: 314 would give a radius of about 200.
        label.raidus = (((boxes[0].Left + boxes[^1].Right) / 2) - first.X) / (MathF.PI / 2);
        var place = Vector2.Transform(first, label.Pose(0).Transform);
        // The circle's centre lies one radius below the baseline, so a letter turned by a quarter
        // ends one radius to the left and one down.
        Assert.InRange(Vector2.Distance(place, new(-label.raidus, first.Y - label.raidus)), 0, 0.5f);
    }

    /// <summary>Nothing is drawn anew that hasn't changed, and a slow frame may skip the end of the way.</summary>
    [Fact]
    public void Letters_are_seen_where_they_have_arrived()
    {
        using var project = TestProject.Start(options: new() { Picture = new(200, 100) });
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        var label = new SceneObject("Text", canvas.Transform).Add<AnimatedTextLabel>();
        label.RectTransform.SetSize(new(200, 100));
        label.Text = "Cove";
        (bool IsMoving, float Alpha) seen = default;
        // Notes the state at each drawing. If the label weren't drawn again after its last step,
        // seen would still say that it moves.
        label.BeforeDraw += () => seen = (label.isPlayingAnimation, label.Pose!(3).Alpha);
        label.StartAnimation();
        while (label.isPlayingAnimation) project.Game.Frames(1);
        project.Game.Frames(2);
        Assert.Equal((false, 1f), seen);
    }
}
