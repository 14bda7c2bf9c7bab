namespace BrindleCove.Game.Buildings.Farming;

/// <summary>A lesson about beds. Their window neither harvests nor goes on by itself then: the lesson says what comes next.</summary>
public interface IFarmLesson;
