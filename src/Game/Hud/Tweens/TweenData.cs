using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Hud.Tweens;

/// <summary>What a flying picture shows.</summary>
public class TweenData
{
    /// <summary>Seconds between one icon and the next; none: as its template has it.</summary>
    public float? TimeBetweenTweens { get; set; }
}

public class ExchangeTweenData(ExchangeData exchangeData) : TweenData
{
    public ExchangeData ExchangeData { get; set; } = exchangeData;
}

/// <summary>A cost.</summary>
public class BaseExchangeTweenData(ExchangeData exchangeData, string? tweenText = null, Action<Image, ExchangeData>? loadSprite = null)
    : ExchangeTweenData(exchangeData)
{
    public string? TweenText { get; set; } = tweenText;

    /// <summary>None: the usual picture of the exchange.</summary>
    public Action<Image, ExchangeData>? LoadSprite { get; set; } = loadSprite;
}

/// <summary>A reward.</summary>
public class RewardTweenData(ExchangeData exchangeData, string? tweenText = null, Action<Image, ExchangeData>? loadSprite = null)
    : ExchangeTweenData(exchangeData)
{
    public string? TweenText { get; set; } = tweenText;

    /// <inheritdoc cref="BaseExchangeTweenData.LoadSprite"/>
    public Action<Image, ExchangeData>? LoadSprite { get; set; } = loadSprite;
}
