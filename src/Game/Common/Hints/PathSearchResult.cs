namespace BrindleCove.Game.Common.Hints;

/// <param name="Path">The cells between both ends, in walking order; empty where there is no way, but also where both ends touch.</param>
public sealed record PathSearchResult(IReadOnlyList<Vector2I> Path);
