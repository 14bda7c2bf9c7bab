namespace BrindleCove.Game.Hud.Tweens;

/// <summary>One small picture on its way.</summary>
public abstract class BaseTween : Component;
