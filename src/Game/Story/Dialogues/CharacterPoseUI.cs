namespace BrindleCove.Game.Story.Dialogues;

/// <summary>Somebody's picture in another window, without marks or movements.</summary>
public sealed class CharacterPoseUI : Component
{
    public RectTransform MyRT => this.Rect();

    public static Template<CharacterPoseUI> TemplateOf(Sprite sprite, float size) => new("CharacterPose_" + sprite.Name, b =>
    {
        var root = b.New<RectTransform>("CharacterPose").Sized(size, size).At(Align.LowerCenter);
        b.Picture(root, sprite, size).At(Align.LowerCenter);
        return root.Object.Add<CharacterPoseUI>();
    });

    /// <param name="flipped">They look to the right.</param>
    public void Init(bool flipped)
    {
        if (flipped) MyRT.LocalScale = new(-1, 1, 1);
    }
}
