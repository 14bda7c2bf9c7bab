/*
 * Draws the four numbered cards of the help window. MergePopupTemplates calls AddCard for each
 * index below Count; it lays a framed piece of board, lets Draw put a scene on it, and adds the
 * number and the text. Board pieces and icons get their sprites while the window is built, but
 * things of the board get a ThingPicture, which looks up its sprite when it starts.
 */
using BrindleCove.Game.Merge.Content;
using BrindleCove.Game.Merge.Hosting;
using BrindleCove.Game.Merge.Looks;

namespace BrindleCove.Game.Merge.Popup;

/// <summary>The pictures of the help: real things on real ground.</summary>
internal static class HelpPictures
{
    /// <summary>
    /// A further card needs more than a higher number: its own case in Draw, where the default
    /// would repeat the last scene, a text "merge.help.5", and a new middle in AddCard.
    /// </summary>
    public const int Count = 4;

    private const float Step = 350;
    private const float Cell = MergeTableScene.PixelsPerCell;
    private static readonly Color Light = Color.FromHex("#fde7b6"), Dark = Color.FromHex("#f5d798"), Rim = Color.FromHex("#a0623a");

    public static void AddCard(Builder b, Component window, int which)
    {
        // 1.5 is the middle of the indexes 0 to 3, so the cards stand at -525, -175, 175 and 525.
        // A step of 350 leaves 22 between cards that are 328 wide.
        var card = b.Card(window, 328, 524).CenteredAt(Align.MiddleCenter, (which - 1.5f) * Step, -14);
        var frame = b.New<RectMask>("Rim", card.Transform).Sized(296, 376).At(Align.UpperCenter, 0, -16);
        frame.CornerRadius = 26;
        b.New<Image>("Line", frame.Transform).Filling().Color = Rim;
        // Smaller than the frame by 8 each way, so 4 of the rim's colour stays visible on every
        // side. The corner radius shrinks by the same 4.
        var view = b.New<RectMask>("View", frame.Transform).Sized(288, 368).At(Align.MiddleCenter);
        view.CornerRadius = 22;
        for (var i = 0; i < 9; i++)
        {
            // Three cells to a row is an odd number, so even and odd indexes alone give a
            // chessboard, with light corners and a light middle.
            var isLight = i % 2 == 0;
            // One unit larger than the cell, so that neighbours overlap and no seam shows.
            var ground = b.Picture(view, MergeBoardLooks.Picture(isLight ? "board-center-light" : "board-center-dark"), Cell + 1);
            ground.CenteredAt(Align.MiddleCenter, ((i % 3) - 1) * Cell, ((i / 3) - 1) * Cell).Color = isLight ? Light : Dark;
        }

        // Has no size, so places in Draw are offsets from the middle of the view, with y growing
        // upwards.
        var scene = b.Group(view, "Scene").Sized(0, 0).CenteredAt(Align.MiddleCenter);
        Draw(b, scene, which);
        var star = b.Picture(card, Pictures.Ui("level-star"), 78).CenteredAt(Align.UpperLeft, 34, -26);
        b.Label(star, TextStyle.On(Ink.OnTeal, 32), $"{which + 1}", 60, 44).At(Align.MiddleCenter, 0, -2);
        b.Text(card, TextStyle.Body, $"merge.help.{which + 1}", 284, 96).CenteredAt(Align.LowerCenter, 0, 72);
    }

    private static void Draw(Builder b, RectTransform scene, int which)
    {
        switch (which)
        {
            case 0:
                b.Glow(scene, 170).CenteredAt(Align.MiddleCenter, 0, -20);
                Piece("thing-shadow", 0, -148, 60);
                Piece("trunk", 0, -62, 186);
                Thing("wool-1", -82, 78, 94, 14);
                Thing("post-1", 4, 122, 98, -8);
                Thing("tea-1", 88, 72, 94, -16);
                Put(Pictures.Ui("hand-tap"), 84, -128, 112);
                break;
            case 1:
                Thing("wool-2", -66, 92, 128);
                Thing("wool-2", 66, 92, 128);
                Put(Pictures.Icon("down"), 0, 6, 64);
                // Must come before the merged thing, which is drawn over it.
                Put(Pictures.Ui("sunburst"), 0, -98, 300);
                Thing("wool-3", 0, -98, 146, -5);
                Piece("spark", 82, -58, 32);
                Piece("spark", -84, -122, 24);
                break;
            case 2:
                Thing("boat-2", 46, 66, 112);
                Piece("net-1", 46, 66, 146);
                for (var i = 0; i < 4; i++) Piece("stud-now", -70 + (i * 8), -16 + (i * 20), 24);
                Piece("thing-shadow", -50, -142, 40);
                Thing("boat-2", -58, -84, 146, 7);
                Put(Pictures.Ui("hand-point"), 14, -148, 116);
                break;
            // Also takes any index that has no case of its own.
            default:
                Piece("crate-1", 0, 66, 160);
                // The crate and the card at the end of the bar carry the same number, which Number
                // writes as a fixed text.
                Number(0, 66, 58);
                Piece("spark", 92, 136, 36);
                Piece("spark", -96, 8, 26);
                var bar = b.Bar(scene, 188, 46);
                bar.Track.CenteredAt(Align.MiddleCenter, 2, -100);
                bar.Show(0.72f);
                Put(Pictures.Icon("merge-token"), -90, -98, 80);
                b.Card(scene, 60, 60).CenteredAt(Align.MiddleCenter, 98, -100).BorderScale = 0.42f;
                Number(98, -99, 40);
                break;
        }

        void Thing(string name, float x, float y, float size, float turn = 0)
        {
            // The sprite stays null until ThingPicture starts, as the atlas is injected there and
            // is out of reach of this static code.
            var thing = Put(null, x, y, size, turn);
            thing.Object.Add<ThingPicture>().TemplateName = name;
        }

        void Piece(string name, float x, float y, float size) => Put(MergeBoardLooks.Picture(name), x, y, size);
        void Number(float x, float y, float size) =>
            b.Label(scene, TextStyle.Number.Sized(size), "5", 80, 70).CenteredAt(Align.MiddleCenter, x, y);

        Image Put(Sprite? sprite, float x, float y, float size, float turn = 0)
        {
            var picture = b.Picture(scene, sprite, size).CenteredAt(Align.MiddleCenter, x, y);
            picture.Transform.LocalEulerAngles = new(0, 0, turn);
            return picture;
        }
    }
}

/// <summary>Shows a thing of the board in a window. Its picture comes with the table.</summary>
internal sealed class ThingPicture : Component
{
    [Inject] private readonly MergeAtlasManager _mergeAtlasManager = null!;

    public string TemplateName { get; set; } = ""; // set by the template

    /// <summary>
    /// Needs an Image on the same object and TemplateName set before the start; Thing sees to both.
    /// </summary>
    protected override void OnStart() => Object.Get<Image>()!.Sprite = _mergeAtlasManager.FindPicture(TemplateName);
}
