namespace BrindleCove.Game.Story.Retelling;

/// <summary>The player has read what they found there, and it can be read again in the book of the story.</summary>
public sealed record LetterKeptSignal(string MapIndex);
