/*
 * Shows the active event buffs on one dock button and takes turns between them when there are
 * several. GetLook reads the list anew and the other methods work on that copy, so they refresh
 * the view before they rely on it. Signals of buffs added, removed or begun lead to a refresh, and
 * also keep the introduction window in step with what blows.
 */
using System.Collections;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Hud.Dock;
using BrindleCove.Game.Live.Winds.Popup;

namespace BrindleCove.Game.Live.Winds;

/// <summary>The winds that blow, one after the other on the same button.</summary>
public sealed class BuffEventArea : DockButton
{
    private const float SlideWait = 4;
    private const float ChangeSeconds = 0.2f;

    [Inject] private readonly IBuffManager _buffManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly Introductions _introductions = null!;

    private List<BuffInfo> _winds = [];
    private int _shown;

    public override string FindName(LocalizationManager texts) =>
        _winds.Count > 0 ? _buffManager.GetTitleTranslation(_winds[_shown]) : "";

    protected override bool IsReady => _buffManager.IsReady() && _popupManager.IsReady();

    protected override DockLook? GetLook()
    {
        _winds = FindWinds();
        if (_winds.Count == 0) return null;
        // Brings the index back into range after a turn or a loss: with two winds, 2 becomes 0.
        // The empty list has returned before, as a remainder by 0 would throw.
        _shown %= _winds.Count;
        _buffManager.SetThumbnailSprite(Parts.Picture, _winds[_shown]);
        var left = _buffManager.GetRemainingTimeInSeconds(_winds[_shown]);
        // The seconds left become a moment of server time: at 1000 with 90.5 left it is 1090.
        // Without time left it is 0.
        return DockLook.Now(left > 0 ? Timestamp.GetServerTimeInSeconds() + (long)left : 0);
    }

    protected override void Open()
    {
        if (!_popupManager.IsOpen<BuffEventInfoPopup>()) _popupManager.Show(new BuffInfoPopupData(_winds, _shown));
    }

    protected override void Begin()
    {
        Listen<BuffAddedSignal>(RefreshView);
        Listen<BuffRemovedSignal>(OnBuffRemoved);
        Listen<BuffEventStartedSignal>(QueueBuffEventInfoPopup);
        Listen<MainSceneVisibleSignal>(QueueBuffEventInfoPopup); // the game may have ended before the player had a moment for it
        StartRoutine(TakeTurns());
    }

    /// <summary>One that was given twice blows until the later end.</summary>
    private List<BuffInfo> FindWinds() =>
    [
        .. _buffManager.GetActiveEventBuffs().Select(buff => buff.ToInfo()).GroupBy(wind => wind)
            .Select(same => same.MaxBy(_buffManager.GetRemainingTimeInSeconds)!),
    ];

    private void QueueBuffEventInfoPopup()
    {
        RefreshView();
        if (_winds.Count > 0) _introductions.Queue(new BuffInfoPopupData(_winds, 0));
    }

    /// <summary>A wind may fall before the player had a moment for its introduction, or while they read of it.</summary>
    private void OnBuffRemoved()
    {
        RefreshView();
        // A queued window holds the list from when it was queued. It is replaced by one with the
        // present winds, or by none if all have fallen.
        if (_popupManager.IsInQueue<BuffEventInfoPopup>())
        {
            _popupManager.RemoveAllPopupTypeFromQueue<BuffEventInfoPopup>();
            QueueBuffEventInfoPopup();
        }

        // An open window closes only if it shows a wind that has fallen; a new wind alone leaves
        // it open.
        if (_popupManager.GetActivePopup<BuffEventInfoPopup>() is { IsClosing: false } open && open.Data.Buffs.Except(_winds).Any())
            _popupManager.Hide(open);
    }

    private IEnumerator TakeTurns()
    {
        while (true)
        {
            yield return Wait.Seconds(SlideWait);
            if (_winds.Count < 2) continue;
            yield return Parts.Picture.Transform.ScaleTo(0, ChangeSeconds).Eased(Ease.InBack).On(this);
            // Changed while the picture has no size, so the swap isn't seen. GetLook wraps the
            // index.
            _shown++;
            RefreshView();
            yield return Parts.Picture.Transform.ScaleTo(1, ChangeSeconds).Eased(Ease.OutBack).On(this);
        }
    }
}
