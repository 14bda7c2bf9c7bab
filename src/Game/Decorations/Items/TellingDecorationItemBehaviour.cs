using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Cutscenes.Queue;

namespace BrindleCove.Game.Decorations.Items;

/// <summary>Has a scene to tell to whoever knows its story, as often as they like. Held, it lets them choose another decoration.</summary>
public sealed class TellingDecorationItemBehaviour : DecorationItemBehaviour
{
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject(Optional = true)] private readonly CutscenePlayQueue? _scenes = null; // none while somebody designs an island

    public string Scene { get; set; } = ""; // both are set by the template

    /// <summary>The quest after which it tells.</summary>
    public int QuestId { get; set; }

    public override bool OnClick()
    {
        if (_scenes == null || !_storyQuestManager.IsFinished(QuestId)) return false;
        if (_scenes.IsIdle) _scenes.EnqueueWanted(Scene, DecorationItem.DecorationSlotMapItem.Definition.MapIndex);
        return true;
    }
}
