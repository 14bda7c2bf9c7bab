namespace BrindleCove.Game.Common.Moments;

/// <summary>The main scene has finished loading; the loading screen still covers it.</summary>
public sealed record MainSceneReadySignal;

/// <summary>The player wants to begin, or begins at once; the loading screen starts to fade.</summary>
public sealed record PlayButtonClickedSignal;

/// <summary>The main scene has faded in.</summary>
public sealed record LoadingSceneAnimationFinishedSignal;

/// <summary>The loading screen is gone. The fade into the map may still go on.</summary>
public sealed record MainSceneVisibleSignal(string VisibleMapIndex);
