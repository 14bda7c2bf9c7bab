namespace BrindleCove.Game.Hud.Tweens;

/// <summary>A cost that floats up and fades.</summary>
public sealed class FloatingExchangeTween : BaseTween;
