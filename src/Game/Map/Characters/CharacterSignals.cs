using BrindleCove.Game.Map.Navigation;

namespace BrindleCove.Game.Map.Characters;

public sealed record CharacterSpawnedSignal(CharacterModel CharacterModel);
public sealed record CharacterDespawnedSignal(CharacterModel CharacterModel);
public sealed record CharacterMoveStartedSignal(CharacterModel CharacterModel, NavigationPath Path, bool IsRunning);

/// <param name="CharacterModel">Who has arrived.</param>
/// <param name="Path">The whole way.</param>
/// <param name="IsUserMove">The player sent them there with a tap on the ground.</param>
public sealed record CharacterMoveEndedSignal(CharacterModel CharacterModel, NavigationPath Path, bool IsUserMove);

/// <summary>They won't even set out: somebody has stopped them or has sent them elsewhere, or they have left the map.</summary>
public sealed record CharacterMoveDroppedSignal(CharacterModel CharacterModel, Vector2I Target);

/// <summary>They were stopped before they arrived.</summary>
public sealed record CharacterMoveCanceledSignal(CharacterModel CharacterModel, NavigationPath Path);

/// <summary>They walk from one cell towards the next.</summary>
public sealed record CharacterFacingChangeSignal(CharacterModel CharacterModel, Vector2I StepStart, Vector2I StepEnd);
public sealed record CharacterModelPositionChangedSignal(CharacterModel CharacterModel);

/// <summary>What they said is no longer worth reading.</summary>
public sealed record CharacterCloseBubbleSignal(string CharacterName);
public sealed record CharacterIdleMoveEndedSignal(string CharacterName);

/// <summary>Somebody was shown or hidden as a whole.</summary>
public sealed record CharacterRendererStatusChangedSignal(CharacterModel CharacterModel, bool IsVisible);

/// <summary>Somebody shall do this until they are told otherwise, or once.</summary>
public sealed record CharacterSpineAnimationChangedSignal(string CharacterName, string AnimationName, bool IsLoop);

/// <summary>Somebody shall be seen restoring a building.</summary>
/// <param name="AnimationName">What they do.</param>
/// <param name="CharacterTemplateName">Who.</param>
/// <param name="Sorting">Their place in the order of drawing meanwhile; none: the one of the cell on which they stand.</param>
/// <param name="FinishCallback">They have finished, or were interrupted.</param>
public sealed record CharacterRestoreAnimationSignal(string AnimationName, string CharacterTemplateName, int? Sorting,
    Action? FinishCallback);

/// <summary>They have done their part, and are free for something else.</summary>
public sealed record CharacterRestoreAnimationEndedSignal;
