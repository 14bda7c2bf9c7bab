using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Story;

/// <summary>Where the story shows what it makes on the way.</summary>
/// <param name="Dialogues">Over the counters, below windows.</param>
/// <param name="Choices">In front of dialogues.</param>
/// <param name="Arrows">Over the map, below the counters.</param>
/// <param name="StandingArrows">The same for arrows that stay; bubbles of the map cover them.</param>
/// <param name="ScreenArrows">Over the counters.</param>
/// <param name="PathDots">The way through the fog, below arrows and bubbles.</param>
public sealed record StoryLayers(
    RectTransform Dialogues, RectTransform Choices, RectTransform Arrows, RectTransform StandingArrows, RectTransform ScreenArrows,
    PathDots PathDots);
