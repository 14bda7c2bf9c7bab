namespace BrindleCove.Game.Quests.List;

/// <summary>The lists of quests on the screen. The islands of an event have one of their own.</summary>
public sealed class QuestLists
{
    private readonly List<BaseQuestsArea> _all = [];

    /// <summary>The one whose panel the player reads.</summary>
    public BaseQuestsArea? Open => _all.Find(static list => list.Details.Panel.IsShown());

    /// <summary>A finished quest has the stage. One whose list isn't on the screen waits until the player is back.</summary>
    public bool IsCelebrating => _all.Exists(static list => list.IsShown() && list.IsCompleteAnimationPlaying());

    /// <summary>The player can see it in one of them, or scroll there, unless that whole list is put away.</summary>
    public bool Shows(int questId) => _all.Exists(list => list.GetQuestAreaItem(questId) is { IsVisible: true });

    /// <summary>Each list adds itself.</summary>
    public void Add(BaseQuestsArea list) => _all.Add(list);
}
