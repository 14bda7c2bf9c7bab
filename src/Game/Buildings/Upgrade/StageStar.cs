using System.Globalization;

namespace BrindleCove.Game.Buildings.Upgrade;

/// <summary>How far a building has come: a golden star, so that nobody takes it for the player's own.</summary>
public sealed class StageStar : Component
{
    private const int Sparks = 12;
    private const float SparkSeconds = 0.6f;

    public Label Number { get; set; } = null!; // set by the template
    public RectTransform RectTransform => this.Rect();

    /// <summary>A building begins with one star.</summary>
    /// <param name="stage">How many steps it has made.</param>
    public static int NumberOf(int stage) => stage + 1;

    /// <param name="number">See <see cref="NumberOf"/>.</param>
    public void Show(int number) => Number.Text = number.ToString(CultureInfo.InvariantCulture);

    public void Sparkle()
    {
        for (var i = 0; i < Sparks; i++)
        {
            var spark = Spark.Create(Transform);
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Sparks);
            var reach = RectTransform.Rect.Width * (i % 2 == 0 ? 1.1f : 0.8f);
            spark.RectTransform.AnchorTo(new(cos * reach, sin * reach), SparkSeconds).Eased(Ease.OutSine);
            spark.Transform.ScaleTo(0, SparkSeconds).Eased(Ease.InSine).OnComplete(() => spark.Object.Destroy());
        }
    }

    private static Template<Image> Spark { get; } = new(nameof(Spark), b =>
    {
        var spark = b.New<Image>(nameof(Spark)).Sized(26, 26).CenteredAt(Align.MiddleCenter);
        (spark.Sprite, spark.TakesTouches) = (Pictures.Ui("stage-star"), false);
        return spark;
    });
}

public static class StageStarBuilder
{
    public static StageStar StageStar(this Builder b, Component parent, float size)
    {
        var star = b.Picture(parent, Pictures.Ui("stage-star"), size).Object.Add<StageStar>();
        star.Number = b.Label(star, TextStyle.On(Ink.OnGold, size * 0.42f), "", size, size * 0.6f)
            .CenteredAt(Align.MiddleCenter, 0, -size * 0.02f);
        return star;
    }
}
