namespace BrindleCove.Game.Buildings.Animals;

/// <summary>A lesson about animals. While it runs, a tap only opens their window, and the lesson says what comes next.</summary>
public interface IAnimalLesson;
