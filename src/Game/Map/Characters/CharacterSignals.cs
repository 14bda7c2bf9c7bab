using BrindleCove.Game.Map.Navigation;

namespace BrindleCove.Game.Map.Characters;

public sealed record CharacterSpawnedSignal(CharacterModel CharacterModel);
public sealed record CharacterDespawnedSignal(CharacterModel CharacterModel);
public sealed record CharacterMoveStartedSignal(CharacterModel CharacterModel, NavigationPath Path, bool IsRunning);

/// <param name="CharacterModel">Who has arrived.</param>
/// <param name="Path">The whole way.</param>
/// <param name="IsUserMove">The player sent him there with a tap on the ground.</param>
public sealed record CharacterMoveEndedSignal(CharacterModel CharacterModel, NavigationPath Path, bool IsUserMove);

/// <summary>He won't even set out: somebody has stopped him, or has sent him elsewhere.</summary>
public sealed record CharacterMoveDroppedSignal(CharacterModel CharacterModel, Vector2I Target);

/// <summary>He was stopped before he arrived.</summary>
public sealed record CharacterMoveCanceledSignal(CharacterModel CharacterModel, NavigationPath Path);

/// <summary>He walks from one cell towards the next.</summary>
public sealed record CharacterFacingChangeSignal(CharacterModel CharacterModel, Vector2I StepStart, Vector2I StepEnd);
public sealed record CharacterModelPositionChangedSignal(CharacterModel CharacterModel);

/// <summary>What he said is no longer worth reading.</summary>
public sealed record CharacterCloseBubbleSignal(string CharacterName);
public sealed record CharacterIdleMoveEndedSignal(string CharacterName);

/// <summary>Somebody was shown or hidden as a whole.</summary>
public sealed record CharacterRendererStatusChangedSignal(bool IsVisible);

/// <summary>Somebody shall do this until he is told otherwise, or once.</summary>
public sealed record CharacterSpineAnimationChangedSignal(string CharacterName, string AnimationName, bool IsLoop);

/// <summary>Somebody shall be seen restoring a building.</summary>
public sealed record CharacterRestoreAnimationSignal(string AnimationName, string CharacterTemplateName, int Sorting, Action? FinishCallback);
