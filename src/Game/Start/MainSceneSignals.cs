namespace BrindleCove.Game.Start;

/// <summary>The main scene has finished loading; the loading screen still covers it.</summary>
public sealed record MainSceneReadySignal;

/// <summary>The loading screen is gone.</summary>
public sealed record MainSceneVisibleSignal;
