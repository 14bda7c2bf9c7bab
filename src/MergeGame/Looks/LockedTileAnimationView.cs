namespace BrindleCove.MergeGame.Looks;

/// <summary>A thing under a lock. The lock has several looks and may bear a text.</summary>
public sealed class LockedTileAnimationView : TileAnimationView
{
    // Set by the template.
    public WorldText lockedText { get; set; } = null!;
    public IReadOnlyList<SceneObject> visualChildren { get; set; } = [];

    public void SetView(int childIndex, string lockText)
    {
        lockedText.Text = lockText;
        for (var i = 0; i < visualChildren.Count; i++) visualChildren[i].SetActive(i == childIndex);

        // Nobody sees through a crate.
        MainRenderer.Object.SetActive(childIndex == 0);
    }
}
