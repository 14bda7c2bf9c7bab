/*
 * Gives the behaviours of things their common part: the view, the merging of twins, the flight
 * into the cell and the end of a timer. Initialize makes the view from the definition and must run
 * before anything that uses AnimatonController. Merge changes the records first and then animates
 * what has come of it. Leave and Destroy part the end of a thing from the mere closing of its
 * view.
 */
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Definitions;
using BrindleCove.MergeGame.Gateways;
using BrindleCove.MergeGame.Looks;
using BrindleCove.MergeGame.Play;

namespace BrindleCove.MergeGame.Behaviours;

/// <summary>A thing lies here. What counts happens at once; the view only shows it afterwards, so no touch can come between.</summary>
public abstract class FullTileBehaviour<T>(TileElement element) : BaseTileBehaviour(element) where T : Component, ITileAnimationController
{
    private const float FlySeconds = 0.5f;
    private const float GrowSeconds = 0.75f;
    private const float SmallestScale = 0.25f;

    /// <summary>What a merge makes is worth a save of its own from this level on.</summary>
    private const int SavedLevel = 3;

    protected T AnimatonController { get; private set; } = null!; // set by Initialize

    /// <summary>Of things that wait for something: they make it in Initialize.</summary>
    private protected TileTimer? Timer { get; set; }

    /// <summary>
    /// Null once the element has been hidden, so whatever is needed of the record must be read
    /// before Hide.
    /// </summary>
    protected TileElementSave Tile => TileElement.SaveData!;
    protected TileDefinitionData Definition => TileDefinitionManager.Instance.Require(Tile.DefinitionId);

    public override void Initialize()
    {
        var definition = Definition;
        AnimatonController =
            AnimationFactory.CreateAnimationController<T>(TileElement, new(definition.TemplateName, definition.ViewType, definition.Id));
        AnimatonController.AnimateCreate();
    }

    /// <summary>
    /// Deletes the host's timer. SetTileBehaviour calls this before Destroy, but a closing board
    /// calls Destroy alone, which only lets go of the timer so that it can be resumed later.
    /// </summary>
    public override void Leave() => Timer?.Delete();

    public override void Destroy()
    {
        Timer?.LetGo();

        // By its interface: the component's own Destroy would leave the picture behind.
        if (AnimatonController.IsAlive()) GetAnimator().Destroy();
    }

    public override void Focus() => AnimatonController.Focus();
    public override void Unfocus() => AnimatonController.Unfocus();
    public override ITileAnimationController GetAnimator() => AnimatonController;
    public override bool CanMove() => true;
    public override bool CanEvolve() => !TileDefinitionManager.Instance.IsMaxLevelItem(Tile.DefinitionId);

    /// <summary>
    /// A thing under an ordinary lock can take its twin, one under a special lock can't. At the
    /// highest level CanEvolve refuses.
    /// </summary>
    public override bool CanMerge(TileElement tileToMerge) =>
        tileToMerge != TileElement && tileToMerge.SaveData is { } other && other.DefinitionId == Tile.DefinitionId
        && Tile.State != TileElementState.SpecialLocked && CanEvolve();

    public override void Merge(TileElement tileToMerge)
    {
        // The level is read before the evolution below: it is that of the two twins, not of the
        // result.
        var (map, level) = (TileElement.TileMap, TileDefinitionManager.Instance.GetLevelForTileDefinition(Tile.DefinitionId));
        if (Tile.State == TileElementState.Locked) BoardSounds.Play(BoardSounds.NetOpen);
        if (tileToMerge.SaveData!.State == TileElementState.Timed) BoardSounds.Play(BoardSounds.BubblePop);
        // Told while both elements still have their records.
        map.TriggerMergeAction(tileToMerge, TileElement);
        tileToMerge.Hide();
        TileElementFactory.EvolveNextTile(TileElement);
        TileElement.UpdateTileElement(null);
        // Two things of level 2 make one of level 3, which is saved at once; two of level 1 only
        // note a change.
        if (level + 1 >= SavedLevel) MergeGameManager.Instance.SaveGame(false);
        else map.NoteChange();

        // Asked of the element again, since another behaviour with its own view may have taken
        // over.
        TileElement.TileBehaviour.GetAnimator()?.AnimateMerge();
        BoardSounds.PlayMergeSound(level);
        map.TriggerMouseAction(TileElement);
    }

    public override void TweenTo(Transform? source, Action? onComplete = null)
    {
        // Without a source it simply appears in its place, and onComplete isn't called.
        if (source == null) return;
        Focus();
        AnimatonController.AnimateFly();
        isInteractionEnabled = false;
        TileElement.IsFlying = true;
        var place = TileElement.Transform;
        (place.Position, place.LocalScale) = (source.Position, new(SmallestScale));
        BoardTrail.Follow(AnimatonController, FlySeconds);
        // Both run side by side: the move ends after 0.5 seconds, but Land waits for the growing,
        // so the thing can't be touched for 0.75 seconds. Local zero is the middle of the cell,
        // the element's parent.
        Tween.Sequence()
            .Join(place.ScaleTo(1, GrowSeconds).Eased(Ease.OutBack))
            .Join(place.LocalMoveTo(Vector3.Zero, FlySeconds).Eased(Ease.InOutQuad))
            .On(place).OnComplete(() => Land(onComplete));
    }

    private void Land(Action? onComplete)
    {
        TileElement.IsFlying = false;
        Unfocus();
        isInteractionEnabled = true;
        onComplete?.Invoke();
        MergeHost.Triggers.OnMergeLandedOnPosition(TileElement.Transform, Tile.DefinitionId);
    }
}
