using BrindleCove.Framework.Ui.Sprites;

namespace BrindleCove.Game.Buildings.Furnaces.Popup;

/// <summary>The picture of a furnace in its window.</summary>
public sealed class FurnaceCenterpieceAnimationComponent : Component
{
    public const string IDLE_STATE_NAME = "Idle";
    public const string PROGRESS_COMPLETE_STATE_NAME = "ProgressComplete";
    public const string PROGRESS_COMPLETE_FINISHED_STATE_NAME = "ProgressCompleteFinished";

    private const float FlareSeconds = 0.18f;
    private const float FlareSize = 1.35f;
    private const float InvitingSize = 1.2f;

    private static readonly Color Dusk = Color.FromHex("#8d8fc4");

    [Inject] private readonly DynamicSpriteProvider _spriteProvider = null!;

    public StatePlayer Animator { get; set; } = null!; // these are set by the template
    public Image Picture { get; set; } = null!;
    public Transform Light { get; set; } = null!;

    public void Init(string buildingType) =>
        _spriteProvider.GetSprite(DynamicSpriteBundleNames.BUILDING_THUMBNAILS_BUNDLENAME, buildingType, sprite =>
        {
            if (Picture.IsAlive()) Picture.Sprite = sprite;
        });

    public void PlayIdleAnimation() => Animator.Play(IDLE_STATE_NAME, from: 0);
    public void PlayProgressCompleteAnimation() => Animator.Play(PROGRESS_COMPLETE_STATE_NAME, from: 0);
    public bool IsInStateOfProgressCompleteAnimFinished() => Animator.Current().Name == PROGRESS_COMPLETE_FINISHED_STATE_NAME;

    /// <summary>While it rests, its light is out.</summary>
    public void Rest(bool isResting)
    {
        Light.Object.SetActive(!isResting);
        Picture.Color = isResting ? Dusk : Color.White;
    }

    /// <summary>It waits for what is under the finger.</summary>
    public void Shine(bool isOn) => Light.ScaleTo(isOn ? InvitingSize : 1, FlareSeconds);

    /// <summary>It has got something.</summary>
    public void Flare()
    {
        Light.LocalScale = new(FlareSize);
        Light.ScaleTo(1, FlareSeconds * 2);
    }
}
