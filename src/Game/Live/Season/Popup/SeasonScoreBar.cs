/*
 * Shows the points of the current step as a bar, a number and a badge. Init must come first, as
 * everything else reads the season and the end of the way from it. For a finished step the caller
 * can run FillUp and then ProgressScoreSlider with the new stage, which starts again from zero.
 */
using System.Globalization;
using BrindleCove.Game.Live.Frame;

namespace BrindleCove.Game.Live.Season.Popup;

/// <summary>The points towards the next step.</summary>
public sealed class SeasonScoreBar : Component
{
    private const float FillSeconds = 0.6f;

    private GoldPassEventData _season = null!; // set by Init
    private int _endOfWay;
    private int _stage;
    private int _score;
    private Tweener? _count;

    public GoalBar ScoreSlider { get; set; } = null!; // these are set by the template
    public StepBadge StageNumber { get; set; } = null!;
    public Image Token { get; set; } = null!;

    public void Init(GoldPassEventData season, int endOfWay, int stage, int score)
    {
        (_season, _endOfWay) = (season, endOfWay);
        ScoreSlider.Set(ShareOf(stage, score));
        SetScoreBarView(stage, score);
    }

    /// <summary>New points fly in from the middle of the window.</summary>
    public float FlyIn(Vector3 from)
    {
        var points = GoldPassScoreTween.Template.Create(Transform);
        points.ScoreIcon.Sprite = Token.Sprite;
        points.Transform.Position = from;
        return points.PlayTweenAnimation(Token.Transform, () => Token.Transform.Punch(new(0.25f, 0.25f, 0), 0.3f, 6));
    }

    public float FillUp()
    {
        ScoreSlider.MoveTo(1, FillSeconds);
        CountTo(_season.GetTargetForStage(_stage));
        return FillSeconds;
    }

    /// <summary>Goes on from the points that it shows. Only a new step begins without any.</summary>
    public void ProgressScoreSlider(int stage, int finalScore)
    {
        if (stage != _stage)
        {
            ScoreSlider.Set(stage >= _endOfWay ? 1 : 0);
            SetScoreBarView(stage, 0);
        }

        ScoreSlider.MoveTo(ShareOf(stage, finalScore), FillSeconds);
        CountTo(finalScore);
    }

    /// <summary>
    /// The cast keeps the fraction, so 30 of 120 points give 0.25, and the floor of 1 prevents a
    /// division by zero. From the end of the way on, the bar is full whatever the score.
    /// </summary>
    private float ShareOf(int stage, int score) =>
        stage >= _endOfWay ? 1 : score / (float)Math.Max(1, _season.GetTargetForStage(stage));

    /// <summary>The number grows with the bar.</summary>
    private void CountTo(int targetScore)
    {
        // Two running counters would overwrite each other's number, so the old one is stopped. The
        // new one starts at _score, which Write stores at each tick: a count cut short at 37 goes
        // on from 37.
        _count?.Kill();
        _count = Tween.Value((float)_score, targetScore, FillSeconds, value => Write((int)MathF.Round(value))).Eased(Ease.OutQuad).On(this);
    }

    private void SetScoreBarView(int stage, int currentScore)
    {
        _count?.Kill();
        _stage = stage;
        // The badge names the step being worked towards, capped at the last: with an end of 10,
        // stage 4 shows 5 and stage 10 still shows 10.
        StageNumber.Show(Math.Min(stage + 1, _endOfWay), true);
        Write(currentScore);
    }

    private void Write(int score)
    {
        _score = score;
        ScoreSlider.Text.Text = _stage >= _endOfWay
            ? ""
            : string.Create(CultureInfo.InvariantCulture, $"{score}/{_season.GetTargetForStage(_stage)}");
    }
}
