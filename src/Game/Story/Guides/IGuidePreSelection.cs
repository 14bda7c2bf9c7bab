namespace BrindleCove.Game.Story.Guides;

/// <summary>What a running guide wants the next window to show.</summary>
public interface IGuidePreSelection
{
    /// <summary>Empty: no map in particular.</summary>
    string GetPreSelectMapIndex();
}
