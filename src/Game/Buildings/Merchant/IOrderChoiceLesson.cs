namespace BrindleCove.Game.Buildings.Merchant;

/// <summary>A lesson in which the player is to choose an order. Nothing is chosen for them meanwhile.</summary>
public interface IOrderChoiceLesson;
