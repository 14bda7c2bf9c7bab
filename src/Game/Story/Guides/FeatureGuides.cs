namespace BrindleCove.Game.Story.Guides;

/// <summary>Leads to the clan's button. Clans bind theirs; without one the player is led nowhere.</summary>
public interface IClanGuide : IGuide;

/// <summary>Leads to a quest of an event, in its list on the screen. Events bind it.</summary>
public interface IEventQuestGuide : IGuide
{
    IEventQuestGuide Init(int questId);
}

/// <summary>Leads to the gifts of an event, which binds it.</summary>
public interface IEventRewardTrackGuide : IGuide
{
    /// <param name="resourceItemType">Of which there is some among them.</param>
    IEventRewardTrackGuide Init(int resourceItemType);
}

/// <summary>Leads to the merge table, which binds it.</summary>
public interface IMergeGuide : IGuide
{
    /// <param name="resourceItemType">What the player wants to win there; -1: nothing in particular.</param>
    IMergeGuide Init(int resourceItemType);
}
