/*
 * Draws one album page as a small card with a photo, and below it either a progress bar or a
 * button. The template builds all parts at once, and Show then picks those that fit the page's
 * state and fills the photo through ShowPhoto. CountPieces turns finished orders into a number of
 * pieces; AlbumStrip uses it too, so that both agree. The card doesn't react to its button itself:
 * whoever creates it listens to LayButton.
 */
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Merge.Jigsaw;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Merge.Album;

/// <summary>A page in small. While the player works for it, its pieces turn up one by one.</summary>
public sealed class AlbumPageCard : Component
{
    private const float Width = 306;
    private const float Height = 352;
    private static readonly Vector2 Photo = new(276, 207);

    [Inject] private readonly LocalizationManager _localizationManager = null!;

    private RectTransform _photo = null!; // all of these are set by the template
    private SceneObject _question = null!;
    private SceneObject _tick = null!;
    private BarParts _bar = null!;
    private LocalizedLabelUI _verb = null!;

    public Button LayButton { get; private set; } = null!;

    internal static Template<AlbumPageCard> Template { get; } = new(nameof(AlbumPageCard), b =>
    {
        var card = b.New<AlbumPageCard>(nameof(AlbumPageCard)).Sized(Width, Height);
        b.Card(card, Width, Height).At(Align.MiddleCenter);
        var frame = b.New<RectMask>("Photo", card.Transform).Sized(Photo.X, Photo.Y).At(Align.UpperCenter, 0, -16);
        frame.CornerRadius = 10;
        b.New<Image>("Ground", frame.Transform).Filling().Color = TornPage.Ground;
        card._photo = b.Group(frame, "Pieces").Filling();
        card._question = b.Label(frame, TextStyle.On(Ink.OnWood, 96), "?", 120, 120).At(Align.MiddleCenter).Object;
        card._tick = b.Picture(card, Pictures.Ui("check-disc"), 66).CenteredAt(Align.UpperRight, -14, -16).Object;
        card._bar = b.Bar(card, 250, 46);
        card._bar.Track.CenteredAt(Align.LowerCenter, 0, 66);
        // Lies in the same spot as the bar. Show never turns on both: the button belongs to torn
        // and whole pages, the bar to found ones and those being worked for.
        var button = b.Button(card, ButtonColor.Green, "merge.album.mend", 240, 84).CenteredAt(Align.LowerCenter, 0, 66).Named("LayPage");
        (card.LayButton, card._verb) = (button, button.Face().Label.Object.Get<LocalizedLabelUI>()!);
        return card;
    });

    /// <summary>So many of its pieces have turned up. The first order brings the first, the last order the last.</summary>
    public static int CountPieces(QuestTaskModel work, int pieces)
    {
        // With 12 pieces and 5 orders, the orders bring the count to 1, 4, 7, 9 and 12. The third
        // gives 1 + 5.5, and MathF.Round takes 5.5 to the even 6. When a single order is wanted,
        // the first is also the last and returns every piece before all - 1 would divide by 0.
        var (done, all) = (work.Done, work.TaskInfo.Target);
        if (done <= 0) return 0;
        return done == all ? pieces : 1 + (int)MathF.Round((pieces - 1) * (done - 1f) / (all - 1));
    }

    /// <summary>
    /// Meant for a fresh card: it adds pictures without removing earlier ones, and never turns the
    /// button back from wood to green.
    /// </summary>
    public void Show(AlbumPage page)
    {
        var isToCome = page.State == AlbumPageState.ToCome;
        LayButton.Object.SetActive(page.State is AlbumPageState.Torn or AlbumPageState.Whole);
        _tick.SetActive(page.State == AlbumPageState.Whole);
        _question.SetActive(isToCome && page.Work == null);
        _bar.Track.Object.SetActive(page.State == AlbumPageState.Found || (isToCome && page.Work != null));
        if (page.State == AlbumPageState.Whole)
        {
            LayButton.Face().Color = ButtonColor.Wood;
            _verb.SetLocalizationTextKey("merge.album.again");
        }

        if (page.Work is { } work && isToCome)
        {
            var (share, orders) = QuestTally.Of(work);
            _bar.Label.Text = _localizationManager.GetLocalizedString("merge.album.orders", "amount", orders); // the photo has more pieces
            _bar.Show(share);
        }
        else if (page.State == AlbumPageState.Found)
        {
            _bar.Label.Text = _localizationManager.GetLocalizedString("merge.album.news");
            _bar.Show(1);
        }

        // A page that is to come and has no work yet keeps its question mark, and no puzzle
        // pictures are asked for.
        if (!isToCome || page.Work != null) ShowPhoto(new(JigsawTemplates.NameOf(page.Info.PopupPrefabName)), page);
    }

    private void ShowPhoto(TornPage torn, AlbumPage page)
    {
        if (page.State == AlbumPageState.Whole)
        {
            // Scaled to fill the height of the photo: a picture 414 high is halved to 207. The
            // frame masks what is too wide.
            AddPicture(torn.Whole, Photo.Y / torn.Whole.Size.Y, Vector2.Zero, 1);
            return;
        }

        // Goes in before the pieces, so that they lie on top of the faint cuts.
        AddPicture(torn.Cuts, Photo.Y / torn.Cuts.Size.Y, Vector2.Zero, 0.5f);
        // Work can't be null here, because Show leaves out pages to come that have none.
        var found = page.State != AlbumPageState.ToCome ? torn.Count : CountPieces(page.Work!, torn.Count);
        for (var i = 0; i < found; i++)
        {
            var sprite = torn.PieceAt(i);
            // The scale comes from the whole picture, not from the piece, so the pieces keep their
            // proportions to one another.
            var piece = AddPicture(sprite, Photo.Y / torn.Whole.Size.Y, torn.PlaceOf(i, Photo), 1);
            // The piece is placed and turned about the sprite's own pivot, not about its middle.
            piece.RectTransform.Pivot = sprite.Pivot;
            piece.Transform.LocalEulerAngles = new(0, 0, Chance.Looks.Next(-7, 8)); // they only lie there
        }
    }

    private Image AddPicture(Sprite sprite, float scale, Vector2 place, float alpha)
    {
        var picture = new SceneObject(sprite.Name, _photo).Add<Image>();
        (picture.Sprite, picture.TakesTouches, picture.Color) = (sprite, false, Color.White.WithAlpha(alpha));
        return picture.Sized(sprite.Size.X * scale, sprite.Size.Y * scale).CenteredAt(Align.MiddleCenter, place.X, place.Y);
    }
}
