using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Support;

/// <summary>Open islands begin with the whole story told.</summary>
public static class OpenStory
{
    /// <summary>These quests are asked again, as if the player had never done them.</summary>
    public static void Reopen(this TestGame game, params IReadOnlyList<int> quests)
    {
        var story = game.Get<IStoryQuestManager>();
        ((ISet<int>)story.GetFinishedQuestsIds()).ExceptWith(quests);
        story.CheckNewQuests();
    }
}
