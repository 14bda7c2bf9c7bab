using System.Globalization;
using BrindleCove.Game.Live.Frame;

namespace BrindleCove.Game.Live.Season.Popup;

/// <summary>The points towards the next step.</summary>
public sealed class SeasonScoreBar : Component
{
    private const float FillSeconds = 0.6f;
    private const float FlySeconds = 0.35f;

    private GoldPassEventData _season = null!; // set by Init
    private int _endOfWay;
    private int _stage;
    private int _score;
    private Tweener? _count;

    public GoalBar ScoreSlider { get; set; } = null!; // these are set by the template
    public StepBadge NextStage { get; set; } = null!;
    public Image Token { get; set; } = null!;

    public void Init(GoldPassEventData season, int endOfWay, int stage, int score)
    {
        (_season, _endOfWay) = (season, endOfWay);
        ScoreSlider.Set(ShareOf(stage, score));
        ShowNumbers(stage, score);
    }

    /// <summary>New points fly in from the middle of the window.</summary>
    public float FlyIn(Vector3 from)
    {
        var token = TokenTemplate.Create(Transform);
        token.Sprite = Token.Sprite;
        token.Transform.Position = from;
        token.Transform.ScaleTo(0.6f, FlySeconds).On(token);
        token.Transform.MoveTo(Token.Transform.Position, FlySeconds).Eased(Ease.InOutSine).On(token).OnComplete(() =>
        {
            token.Object.Destroy();
            Token.Transform.Punch(new(0.25f, 0.25f, 0), 0.3f, 6);
        });
        return FlySeconds;
    }

    public float FillUp()
    {
        ScoreSlider.MoveTo(1, FillSeconds);
        CountTo(_season.GetTargetForStage(_stage));
        return FillSeconds;
    }

    /// <summary>Goes on from the points that it shows. Only a new step begins without any.</summary>
    public void Show(int stage, int score)
    {
        if (stage != _stage)
        {
            ScoreSlider.Set(stage >= _endOfWay ? 1 : 0);
            ShowNumbers(stage, 0);
        }

        ScoreSlider.MoveTo(ShareOf(stage, score), FillSeconds);
        CountTo(score);
    }

    private static Template<Image> TokenTemplate { get; } =
        new("SeasonToken", b => b.Icon(b.New<RectTransform>("SeasonToken"), "season-token", 120).CenteredAt(Align.MiddleCenter));

    private float ShareOf(int stage, int score) =>
        stage >= _endOfWay ? 1 : score / (float)Math.Max(1, _season.GetTargetForStage(stage));

    /// <summary>The number grows with the bar.</summary>
    private void CountTo(int score)
    {
        _count?.Kill();
        _count = Tween.Value((float)_score, score, FillSeconds, value => Write((int)MathF.Round(value))).Eased(Ease.OutQuad).On(this);
    }

    private void ShowNumbers(int stage, int score)
    {
        _count?.Kill();
        _stage = stage;
        NextStage.Show(Math.Min(stage + 1, _endOfWay), true);
        Write(score);
    }

    private void Write(int score)
    {
        _score = score;
        ScoreSlider.Text.Text = _stage >= _endOfWay
            ? ""
            : string.Create(CultureInfo.InvariantCulture, $"{score}/{_season.GetTargetForStage(_stage)}");
    }
}
