namespace BrindleCove.MergeGame.Looks;

/// <summary>A thing under a lock. The lock has several looks and may bear a text.</summary>
public sealed class LockedTileAnimationView : TileAnimationView
{
    // Set by the template.
    public WorldText LockedText { get; set; } = null!;
    public IReadOnlyList<SceneObject> VisualChildren { get; set; } = [];

    public void SetView(int childIndex, string lockText)
    {
        LockedText.Text = lockText;
        for (var i = 0; i < VisualChildren.Count; i++) VisualChildren[i].SetActive(i == childIndex);

        // Nobody sees through a crate.
        MainRenderer.Object.SetActive(childIndex == 0);
    }
}
