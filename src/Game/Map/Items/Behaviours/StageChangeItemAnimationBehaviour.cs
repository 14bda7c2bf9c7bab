namespace BrindleCove.Game.Map.Items.Behaviours;

/// <summary>Tells the <see cref="IStageChangeItem"/> above it when its looks come and go.</summary>
public sealed class StageChangeItemAnimationBehaviour : Component
{
    private StatePlayer? _player;

    protected override void OnCreate()
    {
        _player = Object.Get<StatePlayer>() ?? throw new InvalidOperationException($"\"{Object.Name}\" has nothing that changes");
        _player.Entered += OnEntered;
        _player.Left += OnLeft;
    }

    private IStageChangeItem? Item => Transform.Parent?.Object.Get<IStageChangeItem>();

    private void OnEntered(StateInfo state)
    {
        if (state.Name == StageChangeClips.Show) Item?.OnShowAnimationEnter(Object);
    }

    private void OnLeft(StateInfo state)
    {
        if (state.Name == StageChangeClips.Show) Item?.OnShowAnimationComplete(Object);
        else if (state.Name == StageChangeClips.Hide) Item?.OnHideAnimationComplete(Object);
    }
}
