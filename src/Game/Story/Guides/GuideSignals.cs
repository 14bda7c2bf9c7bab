using BrindleCove.Game.Story.Guides.Kinds;

namespace BrindleCove.Game.Story.Guides;

/// <summary>The player is led somewhere.</summary>
public sealed record GuideStartedSignal(IGuide Guide);

/// <summary>The player isn't led anywhere any more.</summary>
public sealed record GuideResetSignal;

/// <summary>They have, or have done, what they were led somewhere for.</summary>
public sealed record GuidePurposeMetSignal;

public sealed record MapItemGuideStartedSignal(MapItemGuide Guide);
