namespace BrindleCove.Game.Buildings.Animals;

/// <summary>A lesson about animals. While it runs, they can be tapped although everything else on the ground is locked.</summary>
public interface IAnimalLesson;
