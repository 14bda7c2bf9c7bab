namespace BrindleCove.Game.Quests.List;

/// <summary>Tells when the player begins to drag the list.</summary>
public sealed class StoryQuestScrollArea : Component, IBeginDrag
{
    [Inject] private readonly SignalBus _signalBus = null!;

    public void OnBeginDrag(PointerEvent e) => _signalBus.Fire<StoryQuestScrollStartedSignal>();
}
