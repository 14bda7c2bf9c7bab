namespace BrindleCove.Game.Story.Retelling;

/// <summary>The player has read what they found there, and it can be read again in the quests of that island.</summary>
public sealed record LetterKeptSignal(string MapIndex);
