/*
 * Passes the Show and Hide states of the StatePlayer on its own object on to the item on the
 * parent, naming this object as the look that moves.
 */
namespace BrindleCove.Game.Map.Items.Behaviours;

/// <summary>Tells the <see cref="IStageChangeItem"/> above it when its looks come and go.</summary>
public sealed class StageChangeItemAnimationBehaviour : Component
{
    protected override void OnCreate()
    {
        var player = Object.Get<StatePlayer>() ?? throw new InvalidOperationException($"\"{Object.Name}\" has nothing that changes");
        player.Entered += OnEntered;
        player.Left += OnLeft;
    }

    /// <summary>
    /// Looked up anew for each event; without a parent, or without such an item on it, nothing is
    /// told.
    /// </summary>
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
