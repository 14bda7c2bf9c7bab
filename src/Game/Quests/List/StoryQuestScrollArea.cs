namespace BrindleCove.Game.Quests.List;

/// <summary>
/// Tells when the player begins to drag the list. While all of it is to be seen, the map can be touched between its rows.
/// </summary>
public sealed class StoryQuestScrollArea : Component, IBeginDrag
{
    [Inject] private readonly SignalBus _signalBus = null!;

    private ScrollView _view = null!; // both found by OnStart
    private Image _gaps = null!;

    public void OnBeginDrag(PointerEvent e) => _signalBus.Fire<StoryQuestScrollStartedSignal>();

    protected override void OnStart() => (_view, _gaps) = (Object.Get<ScrollView>()!, Object.Get<Image>()!);

    protected override void OnLateUpdate()
    {
        var isLong = _view.Content.Rect.Height > _view.Viewport.Rect.Height;
        if (_gaps.TakesTouches != isLong) _gaps.TakesTouches = isLong;
    }
}
