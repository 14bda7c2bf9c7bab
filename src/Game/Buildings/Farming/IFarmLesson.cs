namespace BrindleCove.Game.Buildings.Farming;

/// <summary>A lesson about beds. While it runs, their window does nothing by itself: the lesson says what comes next.</summary>
public interface IFarmLesson;
