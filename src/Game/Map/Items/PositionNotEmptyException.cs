namespace BrindleCove.Game.Map.Items;

/// <summary>An item would stand on a cell that another one covers.</summary>
public sealed class PositionNotEmptyException(string message) : Exception(message);
