namespace BrindleCove.Game.Buildings.Taverns;

/// <summary>The lesson about taverns: when the kitchen closes, opening it again costs nothing.</summary>
public interface ITavernLesson;
