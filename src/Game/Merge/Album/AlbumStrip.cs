/*
 * Shows the album's button beside the table, with a badge for a torn page and a bar for the page
 * being worked for. Build makes the parts and has to run before OnStart, which wires the clicks
 * and signals. Everything then goes through Refresh, which reads the pages anew each time, so it
 * can be called as often as needed. It hands the progress on to MoveTo for the bar and to
 * TellPieces for the sound.
 */
using System.Collections;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Game.Merge.Jigsaw;
using BrindleCove.Game.Merge.Table;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Merge.Album;

/// <summary>The album beside the table: how far the next page is, and whether one waits to be mended.</summary>
public sealed class AlbumStrip : Component
{
    private const float MoveSeconds = 0.6f;

    [Inject] private readonly AlbumManager _albumManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly SoundManager _soundManager = null!;

    private SceneObject _whole = null!; // all of these are set by Build
    private TableButton _button = null!;
    private TableButton _counter = null!;
    private SceneObject _badge = null!;
    private BarParts _bar = null!;
    /// <summary>
    /// What the bar shows at this moment, even halfway through a move, so that the next move starts
    /// from there.
    /// </summary>
    private float _share;
    /// <summary>
    /// -1 until the first count is known, which keeps the strip quiet when it opens.
    /// </summary>
    private int _pieces = -1;

    internal void Build(Builder b)
    {
        var whole = b.Group(this, "Album").Filling();
        _whole = whole.Object;
        _bar = b.Bar(whole, 250, 46, BarLook.Map);
        _bar.Track.At(Align.UpperLeft, 1622, -1010).Named("AlbumCounter").TakesTouches = true;
        _counter = _bar.Track.Object.Add<TableButton>();
        _button = b.PictureButton<TableButton>(whole, Pictures.Icon("album"), 96).CenteredAt(Align.UpperLeft, 1604, -1030)
            .Named("AlbumButton");
        _badge = b.Picture(_button, Pictures.Ui("badge-alert"), 42).CenteredAt(Align.UpperLeft, 6, -12).Named("TornPageBadge").Object;
    }

    protected override void OnStart()
    {
        foreach (var button in (TableButton[])[_button, _counter]) button.Clicked.Add(() => _popupManager.Show<AlbumPopup>());
        Listen<StoryQuestTaskProgressSignal>(Refresh);
        Listen<StoryQuestActivatedSignal>(Refresh);
        Listen<StoryQuestFinishedSignal>(() => StartRoutine(RefreshSoon()));
        Listen<PopupStateChangeSignal>(Refresh); // a page may have been mended there
        Refresh();
        // Reads nothing ahead while the album is still hidden. Refresh has to come first, since it
        // decides that.
        if (_whole.ActiveSelf) TornPage.ReadAhead();
    }

    /// <summary>The scene that brings the page may be queued a moment later, and the next one may not have begun.</summary>
    private IEnumerator RefreshSoon()
    {
        yield return null;
        Refresh();
    }

    private void Refresh()
    {
        var pages = _albumManager.GetPages().ToList();
        var next = pages.Find(page => page is { State: AlbumPageState.ToCome, Work: not null });
        // Stays hidden until a page is being worked for or has at least been found.
        _whole.SetActive(next != null || pages.Exists(page => page.State != AlbumPageState.ToCome));
        _badge.SetActive(pages.Exists(page => page.State == AlbumPageState.Torn));
        _bar.Track.Object.SetActive(next != null);
        // Without such a page the bar is hidden, and its last share and piece count are left as
        // they are.
        if (next?.Work is not { } work) return;
        var (share, orders) = QuestTally.Of(work);
        _bar.Label.Text = orders;
        MoveTo(share);
        TellPieces(AlbumPageCard.CountPieces(work, new TornPage(JigsawTemplates.NameOf(next.Info.PopupPrefabName)).Count));
    }

    private void MoveTo(float share)
    {
        // The movement is tied to the mask, so this ends the one before. Otherwise both would
        // write _share and the bar would jump between them.
        Tween.Kill(_bar.Mask);
        Tween.Value(_share, share, MoveSeconds, now =>
        {
            _share = now;
            _bar.Show(now);
        }).On(_bar.Mask);
    }

    /// <summary>Each order brings pieces of the next page.</summary>
    private void TellPieces(int pieces)
    {
        // Going from 4 pieces to 7 makes a sound. Falling from 12 to 0, as when the next page
        // begins, stays silent, and so does an unchanged count.
        if (_pieces >= 0 && pieces > _pieces)
        {
            _soundManager.PlaySoundIfExists(JigsawPuzzle.SnapSound);
            _button.Transform.Punch(new(0.3f, 0.3f, 0), 0.6f, 4);
        }

        _pieces = pieces;
    }
}
