namespace BrindleCove.Game.Story.Dialogues;

/// <summary>A dialogue was asked for; its pictures are still on their way.</summary>
public sealed record DialogueStartedSignal(DialogueInfo DialogueInfo);

/// <summary>A dialogue that was seen is over.</summary>
public sealed record DialogueFinishedSignal(DialogueInfo DialogueInfo);
public sealed record DialogueSpeechChangedSignal(SpeechInfo SpeechInfo);
