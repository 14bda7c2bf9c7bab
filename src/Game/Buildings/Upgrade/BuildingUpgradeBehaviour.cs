/*
 * Plays an upgrade animation on a building when the signal bus says that this building has grown,
 * and shows an effect while that animation state lasts. The signal only starts the animation; the
 * animator's own events then switch the effect on and off. Without an animator neither is shown.
 */
using BrindleCove.Game.Map.Items.Behaviours;

namespace BrindleCove.Game.Buildings.Upgrade;

/// <summary>Shows that a building has grown.</summary>
public sealed class BuildingUpgradeBehaviour : MapItemBehaviour
{
    public const string STATE_NAME = "UpgradeBuilding";

    public StatePlayer? UpgradeAnimator { get; set; } // these are set by the template
    public SceneObject? UpgradeEffectTemplate { get; set; }

    public override void Init() => IsInitialized = true;

    protected override void OnEnable()
    {
        Listen<BuildingUpgradedSignal>(OnBuildingUpgraded);
        // Also hides an effect left on when the object was disabled halfway, since by then nobody
        // listened for the end of the animation.
        UpgradeEffectTemplate?.SetActive(false);
        if (UpgradeAnimator == null) return;
        UpgradeAnimator.Entered += AnimationStarted;
        UpgradeAnimator.Left += AnimationCompleted;
    }

    protected override void OnDisable()
    {
        if (UpgradeAnimator == null) return;
        UpgradeAnimator.Entered -= AnimationStarted;
        UpgradeAnimator.Left -= AnimationCompleted;
    }

    private void OnBuildingUpgraded(BuildingUpgradedSignal signal)
    {
        // The signal reaches the behaviours of other buildings too, so each one picks out its own
        // by id.
        if (signal.MapItemDefinitionId != MapItem.Definition.Id) return;
        UpgradeAnimator?.Play(STATE_NAME, from: 0);
        UpgradeAnimator?.Advance(0);
    }

    private void AnimationStarted(StateInfo state)
    {
        if (state.Name == STATE_NAME) UpgradeEffectTemplate?.SetActive(true);
    }

    private void AnimationCompleted(StateInfo state)
    {
        if (state.Name == STATE_NAME) UpgradeEffectTemplate?.SetActive(false);
    }
}
