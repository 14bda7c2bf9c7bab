/*
 * Keeps one slip for each open order that has room, and moves the slips as orders come and go.
 * MergeOrderManager decides which orders are open; this class only mirrors it. A tap hands the
 * order in at the manager at once, while the slip stays until its reward has landed and it calls
 * CompleteOrder, which removes it and lets the next one in. Between these moments the refresh
 * signal only updates counts and adds no slips.
 */
using System.Collections;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Merge.Content;
using BrindleCove.Game.Merge.Events;
using BrindleCove.Game.Merge.Table;
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Play;

namespace BrindleCove.Game.Merge.Orders;

/// <summary>The open orders on their line, one below the other.</summary>
public sealed class MergeOrderArea : Component
{
    private const float GoScale = 1.6f;
    private const float GoSeconds = 1.5f;
    private static readonly Color GoColor = Color.FromHex("#27e738");

    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly MergeAtlasManager _mergeAtlasManager = null!;
    [Inject] private readonly MergeEventManager _mergeEventManager = null!;
    [Inject] private readonly MergeOrderManager _mergeOrderManager = null!;
    [Inject] private readonly SoundManager _soundManager = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    /// <summary>
    /// From top to bottom: the index here is the slip's place on the line. It also holds slips
    /// already handed in whose pay is still flying.
    /// </summary>
    private readonly List<MergeOrderItem> _mergeOrderItems = [];

    public RectTransform CascadeIconRoot { get; set; } = null!; // all of these are set by the scene
    public RectTransform LayoutRoot { get; set; } = null!;
    public MergeProgressBar ProgressBar { get; set; } = null!;

    /// <summary>Hands in the uppermost order that has all it asks for.</summary>
    public void HandInUppermost() => _mergeOrderItems.Find(item => item.IsReady)?.OnCompleteButtonClicked();

    /// <summary>The slip goes, the others close up, and what has opened in its place comes.</summary>
    public void CompleteOrder(MergeOrderItem item)
    {
        TryPlayGoTween(item);
        // Has to come before the new slips are made, or the old one would still take up a place
        // under the limit.
        DeSpawnMergeOrder(item);
        ShowOpenOrders(playCreateAnimation: true);
        // A new slip starts as not ready, so it needs this count to show its button if its things
        // already lie on the board.
        Refresh();
    }

    /// <summary>Counts anew what lies on the board for each of them.</summary>
    public void Refresh()
    {
        // A slip that is being handed in is locked and ignores this.
        foreach (var item in _mergeOrderItems) item.Refresh();
    }

    protected override void OnStart() => StartRoutine(Begin());

    /// <summary>
    /// Without an active event an order has no requirements, and without a loaded board there is
    /// nothing to count, so it waits frame by frame for both.
    /// </summary>
    private IEnumerator Begin()
    {
        while (!TileMap.Instance.IsLoaded() || _mergeEventManager.GetActiveEvent() == null) yield return null;
        ShowOpenOrders(playCreateAnimation: false);
        Refresh();
        Listen<MergeRefreshOrdersSignal>(Refresh);
    }

    /// <summary>An order that was handed in has its slip until the pay has arrived: who follows waits for that place.</summary>
    private void ShowOpenOrders(bool playCreateAnimation)
    {
        foreach (var index in _mergeOrderManager.GetActiveOrders())
        {
            // Counts slips, not open orders. With a limit of two and slips 4 and 5 both handed in,
            // 6 and 7 are open: when 4 leaves, 6 appears, and 7 waits until 5 has left.
            if (_mergeOrderItems.Count >= _mergeOrderManager.GetMaxOrderCount()) return;
            if (!_mergeOrderItems.Exists(item => item.OrderIndex == index)) GenerateOrder(index, playCreateAnimation);
        }
    }

    private void GenerateOrder(int activeOrder, bool playCreateAnimation)
    {
        var info = _mergeOrderManager.GetMergeOrderInfo(activeOrder);
        var item = MergeOrderTemplates.Slip.Create(LayoutRoot);
        var asks = _mergeOrderManager.GetRequirements(info);
        // One size for the whole slip: two asks use the large template, three the small one.
        var template = asks.Count > 2 ? MergeOrderTemplates.SmallAsk : MergeOrderTemplates.Ask;
        // The asks are created below the slip before Init runs, since Init spaces them by their
        // widths.
        item.Init(info, [.. asks.Select(ask => Ask(template, item, ask.DefinitionId, ask.Count))], this, activeOrder);
        // The count before adding is the new slip's index, so it lands below the last one. The
        // appear tween reads this position as its goal and has to follow it.
        item.PutAt(_mergeOrderItems.Count);
        _mergeOrderItems.Add(item);
        if (playCreateAnimation) item.PlayAppearTween();
        _signalBus.Fire(new MergeOrderGeneratedSignal());
    }

    private MergeOrderRequirement Ask(Template<MergeOrderRequirement> template, MergeOrderItem item, int definitionId, int count)
    {
        var requirement = template.Create(item.LayoutRoot);
        requirement.Init(definitionId, TileRemoveManager.Instance.GetItemCountOnBoard(definitionId), count,
            _mergeAtlasManager.FindPicture(definitionId));
        return requirement;
    }

    private void DeSpawnMergeOrder(MergeOrderItem item)
    {
        // Leaves the list at once, though the object lives on until its tween ends, so its place
        // is free and later refreshes pass it by.
        _mergeOrderItems.Remove(item);
        item.PlayDisappearTween();
        _soundManager.PlaySoundIfExists("mergeSlipLeave");
        // The slips below the gap each move up by one; those above get the place they already
        // have.
        for (var i = 0; i < _mergeOrderItems.Count; i++) _mergeOrderItems[i].MoveTo(i);
    }

    /// <summary>Only for the first order of a week.</summary>
    private void TryPlayGoTween(MergeOrderItem item)
    {
        if (item.OrderIndex != 0) return;
        _tweenManager.CreateScreenTweenFromWorldPosition<FloatingTextTween>(
            TileMap.Instance.Camera.Transform.Position, Vector3.Zero, 1,
            new TextTweenData(_localizationManager.GetLocalizedString("merge.tutorial.end.go"), GoColor, GoScale, GoSeconds));
    }
}
