using System.Collections;
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Definitions;
using BrindleCove.MergeGame.Gateways;
using BrindleCove.MergeGame.Library;
using BrindleCove.MergeGame.Looks;

namespace BrindleCove.MergeGame.Play;

/// <summary>Shows a player who does nothing two things that fit together, and one who holds a thing where its twins lie.</summary>
public sealed class MergeHintManager : MiniGameBaseManager<MergeHintManager>
{
    private const int UsualSeconds = 10;

    /// <summary>So long a hint is shown. The waiting begins anew only then.</summary>
    private const float HintSeconds = 2;

    /// <summary>Things lean towards each other only where there are enough pixels to show it.</summary>
    private const int LeaningScreen = 1400;
    private const float _hintDistance = 0.1f;
    private const float moveDuration = 0.4f;

    private readonly List<TileElement> _hintItems = [];
    private readonly List<TileElement> _twins = [];
    private bool _hintEnabled;
    private float _period;
    private double _nextHint;

    /// <summary>The thing, too: a bubble may burst in the player's hand.</summary>
    private (TileElement? Element, int? DefinitionId) _dragged;

    public override IEnumerator Init()
    {
        _hintEnabled = MergeHost.Configuration.GetIntVariable("merge_hint_enabled") != 0;
        _period = MergeHost.Configuration.GetIntVariable("merge_hint_period") is > 0 and var seconds ? seconds : UsualSeconds;
        ResetHintTimer();
        return base.Init();
    }

    /// <summary>Whatever is shown ends, and the waiting begins anew.</summary>
    public void ResetHintTimer()
    {
        StopHint();
        StartHint();
    }

    public void StartHint() => _nextHint = Time.Now + _period;

    /// <summary>Whatever is shown ends, and nothing more comes before <see cref="StartHint"/> or the next touch.</summary>
    public void StopHint()
    {
        _nextHint = double.PositiveInfinity;
        if (_hintItems.Count == 0) return; // as in most frames in which a finger is down
        foreach (var element in _hintItems.Where(element => element.IsAlive()))
        {
            Tween.Kill(element.Body);
            element.Body.LocalPosition = Vector3.Zero;
            element.TileBehaviour.GetAnimator()?.ResetAnimation();
        }

        _hintItems.Clear();
    }

    /// <summary>The first two of a kind, but nothing that the host needs otherwise.</summary>
    public void ShowHint()
    {
        ResetHintTimer();
        var ignored = MergeHost.Hints.GetHintIgnoredDefinitionList();
        var pair = TileMap.Instance.GetBoardValuesList().Select(cell => cell.Item)
            .Where(element => IsMergeable(element) && !ignored.Contains(element.SaveData!.DefinitionId))
            .GroupBy(element => element.SaveData!.DefinitionId).FirstOrDefault(things => things.Count() > 1)?.Take(2).ToList();
        if (pair is not [var one, var other]) return;
        _hintItems.AddRange(pair);
        Beckon(one, other);
        Beckon(other, one);
        _nextHint += HintSeconds;
    }

    protected override void OnUpdate()
    {
        if (!_hintEnabled) return;
        FollowDrag();
        if (Input.TouchCount > 0) ResetHintTimer();
        else if (Time.Now >= _nextHint && TileMap.Instance.IsLoaded()) ShowHint();
    }

    private static bool IsMergeable(TileElement element) => element is { SaveData: { State: TileElementState.None } tile, IsFlying: false }
        && !TileDefinitionManager.Instance.IsMaxLevelItem(tile.DefinitionId);

    private static void Beckon(TileElement element, TileElement other)
    {
        element.TileBehaviour.GetAnimator()?.AnimateHint();
        if (TileMap.Instance.Camera.PixelSize.Y < LeaningScreen) return;
        var way = Vector3.Normalize(other.Transform.Position - element.Transform.Position) * _hintDistance;
        element.Body.LocalMoveTo(way, moveDuration).Repeat(4, LoopKind.Yoyo);
    }

    private void FollowDrag()
    {
        var dragged = TileElement.CurrentlyDraggingTile;
        var now = (dragged, dragged?.SaveData?.DefinitionId);
        if (now == _dragged) return;
        _dragged = now;
        StopDragHint();
        if (dragged?.SaveData is { } held) ShowDragHint(dragged, held);
    }

    private void StopDragHint()
    {
        foreach (var twin in _twins) ShowParticles(twin, false);
        _twins.Clear();
    }

    private void ShowDragHint(TileElement dragged, TileElementSave held)
    {
        foreach (var cell in TileMap.Instance.GetBoardValuesList())
        {
            if (cell.Item == dragged || !IsMergeable(cell.Item) || cell.Item.SaveData!.DefinitionId != held.DefinitionId) continue;
            _twins.Add(cell.Item);
            ShowParticles(cell.Item, true);
        }
    }

    private static void ShowParticles(TileElement element, bool isShown)
    {
        if (element.IsAlive() && element.TileBehaviour.GetAnimator() is NormalAnimatonController controller && controller.IsAlive())
            controller.SetEnabledHintParticles(isShown);
    }
}
