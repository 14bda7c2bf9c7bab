/*
 * Fades and scales a picture in over a sunburst, and fades it out again. AddTo builds the hidden
 * objects and binds the component in the container; it must run before the other methods, which
 * use the fields it sets. The tweens all hang on _stage, so Reset can stop them together.
 */
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Framework.Ui.Sprites;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Story.Dialogues;

namespace BrindleCove.Game.Story.Cutscenes.Overlay;

/// <summary>Something that has been found, held up large between those who talk of it.</summary>
public sealed class FoundThing : Component
{
    private const float Size = 380;
    private const float Above = 110;
    private const float Seconds = 0.5f;

    [Inject] private readonly ThumbnailProvider _thumbnailProvider = null!;
    [Inject] private readonly SoundManager _soundManager = null!;

    private CanvasGroup _stage = null!; // both are set by AddTo
    private Image _thing = null!;

    public static void AddTo(SceneBuilder b, RectTransform layer)
    {
        var found = layer.Object.Add<FoundThing>();
        var stage = StageFit.AddStage(b, layer);
        var middle = b.Group(stage, "Found").Sized(Size, Size).At(Align.MiddleCenter, 0, Above);
        found._stage = middle.Object.Add<CanvasGroup>();
        found._stage.BlocksTouches = false;
        // The rays are 570 wide and the thing at most 273.6, so they stand out around it.
        b.Picture(middle, Pictures.Ui("sunburst"), Size * 1.5f).CenteredAt(Align.MiddleCenter);
        found._thing = b.New<Image>("Thing", middle).Sized(Size * 0.72f, Size * 0.72f).CenteredAt(Align.MiddleCenter);
        found._thing.KeepsAspect = true;
        middle.Object.SetActive(false);
        b.Container.BindSelf<FoundThing>().AsInstance(found);
    }

    /// <param name="picture">As for a quest.</param>
    /// <param name="onComplete">It can be seen.</param>
    public void Show(string picture, Action onComplete)
    {
        // Ends a fade still under way, which would pull at the same alpha; its onComplete isn't
        // called then.
        Reset();
        _thumbnailProvider.SetSprite(_thing, QuestAreaItem.QuestBundle, picture);
        _stage.Object.SetActive(true);
        _soundManager.PlaySoundIfExists(TweenSounds.ItemSound);
        _stage.Alpha = 0;
        _stage.Transform.LocalScale = new(0.5f);
        // Overshoots full size a little before it settles, in the same time as the fade that calls
        // onComplete.
        _stage.Transform.ScaleTo(1, Seconds).Eased(Ease.OutBack).On(_stage);
        _stage.FadeTo(1, Seconds).On(_stage).OnComplete(onComplete);
    }

    public void Close(Action onComplete) => _stage.FadeTo(0, Seconds / 2).On(_stage).OnComplete(() =>
    {
        // Comes before the callback: if that shows the next thing, this would hide it again.
        Reset();
        onComplete();
    });

    public void Reset()
    {
        Tween.Kill(_stage);
        _stage.Object.SetActive(false);
    }
}
