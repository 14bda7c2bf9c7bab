namespace BrindleCove.Game.Map.Items.Behaviours;

/// <summary>An item that changes from one look to the next. It is told how far the change is, with the object that moves.</summary>
public interface IStageChangeItem
{
    void OnShowAnimationEnter(SceneObject stageRoot);
    void OnShowAnimationComplete(SceneObject stageRoot);
    void OnHideAnimationComplete(SceneObject stageRoot);
}
