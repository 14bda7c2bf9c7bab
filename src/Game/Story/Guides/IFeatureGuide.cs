namespace BrindleCove.Game.Story.Guides;

/// <summary>Leads to the clan's button. Clans bind theirs; without one the player is led nowhere.</summary>
public interface IClanGuide : IGuide;

/// <summary>Leads to the merge table, which binds it.</summary>
public interface IMergeGuide : IGuide
{
    /// <param name="resourceItemType">What the player wants to win there; -1: nothing in particular.</param>
    IMergeGuide Init(int resourceItemType);
}
