/*
 * Lays out one card for each album page in a row and opens the puzzle of the page whose button is
 * clicked. OnStart reads the pages once, makes the window wide enough for them and wires each card
 * to Lay.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Merge.Jigsaw;
using BrindleCove.Game.Story.Retelling;

namespace BrindleCove.Game.Merge.Album;

/// <summary>The pages of Odda's album side by side. Those that the player has been given can be laid whenever they like.</summary>
public sealed class AlbumPopup : BrcBasePopup
{
    /// <summary>More would be wider than the screen.</summary>
    public const int MostPages = 5;

    private const float Step = 330;
    private const float Sides = 110;

    [Inject] private readonly AlbumManager _albumManager = null!;

    public RectTransform Pages { get; set; } = null!; // set by the template

    public static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(AlbumPopup), b =>
    {
        var popup = b.Popup<AlbumPopup>(900, 480, "merge.album.title", footer: false);
        popup.Pages = b.Group(popup.Frame().Window, "Pages").Filling(new Insets(0, 26, 0, 0));
        return popup;
    });

    public override void PlayPopupOpenSound() => SoundManager.PlaySoundIfExists(BookSide.TurnSound);
    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        var pages = _albumManager.GetPages().ToList();
        // Three pages make it 3 * 330 + 110 = 1100 wide, and MostPages makes it 1760.
        this.Rect().SetSize(new((pages.Count * Step) + Sides, this.Rect().Rect.Height));
        foreach (var (i, page) in pages.Index())
        {
            var card = AlbumPageCard.Template.Create(Pages);
            // Counts from the middle of the row: three cards stand at -330, 0 and 330, two at -165
            // and 165.
            card.CenteredAt(Align.MiddleCenter, (i - ((pages.Count - 1) / 2f)) * Step, 0);
            card.Show(page);
            card.LayButton.Clicked.Add(() => Lay(page));
        }
    }

    private void Lay(AlbumPage page)
    {
        // A second click while the window closes would queue the puzzle again.
        if (IsClosing) return;
        PopupManager.Hide(this);
        PopupManager.Queue(new SkippablePuzzlePopupData(page.Info));
    }
}
