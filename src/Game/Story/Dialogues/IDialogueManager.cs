using BrindleCove.Framework.Core.Lifecycle;

namespace BrindleCove.Game.Story.Dialogues;

/// <summary>What people say to one another in the scenes of the story.</summary>
public interface IDialogueManager : IService;
