using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Hud.Tweens;

/// <summary>What a flying picture shows.</summary>
public class TweenData
{
    /// <summary>Seconds between one icon and the next; none: as the <see cref="TweenSettings"/> of its kind have it.</summary>
    public float? TimeBetweenTweens { get; set; }

    public virtual TweenData Clone() => (TweenData)MemberwiseClone();
}

public class ExchangeTweenData(ExchangeData exchangeData) : TweenData
{
    public ExchangeData ExchangeData { get; set; } = exchangeData;

    /// <summary>It was paid or found at something on the island, not in a window.</summary>
    public bool IsOnMap { get; set; }

    /// <summary>The place in the world that it sets out from, and goes along with. None: one on the screen.</summary>
    public SeenPlace? Origin { get; set; }

    public override TweenData Clone()
    {
        var clone = (ExchangeTweenData)base.Clone();
        clone.ExchangeData = ExchangeData.Clone();
        return clone;
    }
}

/// <summary>A cost.</summary>
public sealed class BaseExchangeTweenData(
    ExchangeData exchangeData, string? tweenText = null, Action<Image, ExchangeData>? loadSprite = null)
    : ExchangeTweenData(exchangeData)
{
    /// <summary>None: the amount with its sign.</summary>
    public string? TweenText { get; set; } = tweenText;

    /// <summary>None: the usual picture of the exchange.</summary>
    public Action<Image, ExchangeData>? LoadSprite { get; set; } = loadSprite;
}

public class RewardTweenData(ExchangeData exchangeData, string? tweenText = null, Action<Image, ExchangeData>? loadSprite = null)
    : ExchangeTweenData(exchangeData)
{
    /// <summary>No kind shows it: beside the icon of a reward stands its amount.</summary>
    public string? TweenText { get; set; } = tweenText;

    /// <summary>Earned while the player goes on: goods fly to their counter, numbers only rise, see <see cref="EarnedTween"/>.</summary>
    public bool IsInPassing { get; set; }

    /// <summary>So many rise there together, and all of them want to be read.</summary>
    public int Numbers { get; set; } = 1;

    /// <inheritdoc cref="BaseExchangeTweenData.LoadSprite"/>
    public Action<Image, ExchangeData>? LoadSprite { get; set; } = loadSprite;
}

/// <summary>A reward whose picture changes its size on the way.</summary>
public sealed class ScalableRewardTweenData(
    ExchangeData exchangeData, Vector2 startSize, Vector2 endSize, string? tweenText = null, Action<Image, ExchangeData>? loadSprite = null)
    : RewardTweenData(exchangeData, tweenText, loadSprite)
{
    public Vector2 StartSize { get; set; } = startSize;
    public Vector2 EndSize { get; set; } = endSize;
}

/// <summary>Words without a picture.</summary>
/// <param name="tweenText">The words.</param>
/// <param name="textColor">Their colour.</param>
/// <param name="scale">Their size.</param>
/// <param name="duration">Seconds; 0: as the template has it.</param>
public sealed class TextTweenData(string? tweenText, Color textColor, float scale = 1, float duration = 0) : TweenData
{
    public TextTweenData(TweenData tweenData, string? tweenText, Color textColor) : this(tweenText, textColor) =>
        TimeBetweenTweens = tweenData.TimeBetweenTweens;

    public string? TweenText { get; set; } = tweenText;
    public Color TextColor { get; set; } = textColor;
    public float Scale { get; set; } = scale;
    public float Duration { get; set; } = duration;
}
