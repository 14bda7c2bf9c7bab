/*
 * Animates one emotion mark and remembers its name. Init starts the pop and the sway, Close the
 * shrinking; Close neither destroys the object nor resets the name.
 */
namespace BrindleCove.Game.Story.Dialogues;

/// <summary>A mark beside somebody's head. It pops up, sways a little, and shrinks when the feeling is over.</summary>
public sealed class EmotionBase : Component
{
    private const float Size = 150;

    private string _currentEmotion = "";

    public static Template<EmotionBase> Template { get; } = new("EmotionBase", b =>
    {
        var image = b.New<Image>("EmotionBase").Sized(Size, Size).CenteredAt(Align.MiddleCenter);
        (image.KeepsAspect, image.TakesTouches) = (true, false);
        var mark = image.Object.Add<EmotionBase>();
        mark.Image = image;
        return mark;
    });

    public Image Image { get; set; } = null!; // set by the template

    public void Init(string emotionName)
    {
        _currentEmotion = emotionName;
        // An empty name starts no animation and leaves the scale as it is.
        if (emotionName == "") return;
        Transform.LocalScale = Vector3.Zero;
        Transform.ScaleTo(1, 0.35f).Eased(Ease.OutBack).After(0.15f).On(Transform);
        // Overlaps the growth, which runs from 0.15 to 0.5 seconds: the sway lasts from 0.3 to
        // 1.0.
        Transform.PunchRotation(new(0, 0, 14), 0.7f, vibrato: 5).After(0.3f).On(Transform);
    }

    public void Close()
    {
        // Otherwise a growth still waiting or running would work against the shrinking.
        Tween.Kill(Transform);
        Transform.ScaleTo(0, 0.15f).On(Transform);
    }

    public Image GetImage() => Image;
    public string GetCurrentEmotion() => _currentEmotion;
}
