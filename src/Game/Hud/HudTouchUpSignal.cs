namespace BrindleCove.Game.Hud;

/// <summary>A finger was lifted over the counters and buttons round the screen.</summary>
public sealed record HudTouchUpSignal;
