/*
 * Checks when the page images behind atlas sprites are read, kept and dropped, mostly by drawing
 * them on an Easel and reading colours back. The constructor writes a 16 by 16 page and its JSON
 * into a fresh temporary folder, which the Easel's loop uses as its content. Asking for a
 * texture's image only starts a read, so the tests ask, let frames pass and then look. ColorAt
 * draws a frame and fails on a logged error, so tests about unreadable pages run bare frames
 * instead.
 */
using System.Runtime.CompilerServices;
using System.Text.Json;
using BrindleCove.Engine.Graphics.Loading;
using SkiaSharp;

namespace BrindleCove.Tests.Engine.Graphics;

public sealed class AtlasTests : IDisposable
{
    private readonly string _content = Directory.CreateTempSubdirectory("cove-atlas-").FullName;
    private readonly string _folder;
    private readonly Easel _easel;

    public AtlasTests()
    {
        _folder = Path.Combine(_content, "trees");
        Directory.CreateDirectory(_folder);
        WriteAtlas();
        _easel = new(content: _content);
    }

    /// <summary>
    /// Pine is 8 by 4 pixels at 4 pixels to the unit, so 2 by 1 units, with its pivot in the middle
    /// of its foot. At the origin it covers y from 0 to 1, and (0, 0.5) is its centre.
    /// </summary>
    [Fact]
    public void A_sprite_appears_when_its_page_has_arrived()
    {
        var atlas = AtlasReader.Open(Path.Combine(_folder, "trees.json"));
        var sprite = atlas.Get("Pine")!;
        Assert.Equal((new Vector2(8, 4), new Vector2(0.5f, 0)), (sprite.Size, sprite.Pivot));
        Assert.Null(atlas.Get("Oak"));

        var square = _easel.Square("ff0000");
        square.Sprite = sprite;
        Assert.Equal("000000", _easel.ColorAt(0, 0.5f)); // asked for now, read in the next frame
        Assert.Equal("0000ff", _easel.ColorAt(0, 0.5f));
        Assert.True(sprite.IsReady);

        atlas.Dispose();
        Assert.Equal("000000", _easel.ColorAt(0, 0.5f));
    }

    [Fact]
    public void A_figure_knows_whether_its_pictures_have_arrived()
    {
        var figure = new SceneObject("Figure").Add<Rig>();
        Assert.False(figure.HasPictures);
        var shape = RigShape.Parse("""
            {"joints":[{"name":"body"}],"views":{"270":[{"joint":"body","slot":"body","sprite":"Pine"}]}}
            """);
        figure.Become(shape, AtlasReader.Open(Path.Combine(_folder, "trees.json")), []);
        Assert.False(figure.HasPictures);
        _easel.Loop.Frames(2);
        Assert.True(figure.HasPictures);
    }

    [Fact]
    public void A_page_that_arrives_after_its_atlas_has_gone_is_never_shown()
    {
        var atlas = AtlasReader.Open(Path.Combine(_folder, "trees.json"));
        _easel.Square("ff0000").Sprite = atlas.Get("Pine");
        _ = _easel.ColorAt(0, 0.5f); // asks for it
        // The atlas goes after its page was asked for and before it is taken in. ColorAt below
        // also makes sure that this logs no error.
        atlas.Dispose();
        _easel.Loop.Frames(2);
        Assert.Equal("000000", _easel.ColorAt(0, 0.5f));
    }

    /// <summary>
    /// The file is away for the first look and back for the second, yet the second must fail too: a
    /// failed read is remembered and not tried again at once, so only one error is logged. A
    /// restart or twenty seconds of Linger allows a new attempt.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_page_that_could_not_be_read_stops_nobody_and_is_read_after_a_restart_or_a_while(bool restarts)
    {
        var pine = AtlasReader.Open(Path.Combine(_folder, "trees.json")).Get("Pine")!;
        var (page, elsewhere) = (Path.Combine(_folder, "a.png"), Path.Combine(_folder, "b.png"));
        File.Move(page, elsewhere);
        Look();
        File.Move(elsewhere, page);
        Look();
        Assert.False(pine.IsReady);
        Assert.Equal(LogKind.Error, Assert.Single(_easel.Loop.Log).Kind);

        if (restarts) Contexts.DestroyAll();
        else _easel.Loop.Linger(20);
        Look();
        Assert.True(pine.IsReady);

        void Look()
        {
            _ = pine.Texture.Image;
            _easel.Loop.Frames(3);
        }
    }

    [Fact]
    public void A_page_that_is_being_read_when_the_game_restarts_arrives_all_the_same()
    {
        var pine = AtlasReader.Open(Path.Combine(_folder, "trees.json")).Get("Pine")!;
        _ = pine.Texture.Image; // asks for it, and never again
        // The restart falls between the request and its result. As nobody asks again, the page can
        // only get ready if the request outlives the restart.
        Contexts.DestroyAll();
        _easel.Loop.Frames(3);
        Assert.True(pine.IsReady);
    }

    [Fact]
    public void Whoever_holds_the_atlases_answers_every_waiting_renderer()
    {
        var (early, late) = (_easel.Square("ffffff", x: -2), _easel.Square("ffffff", x: 2));
        early.ShowLate("trees", "Pine");
        var waiting = new List<Action<SpriteAtlas?>>();
        LateAtlases.Requested += (name, answer) => waiting.Add(answer);
        late.ShowLate("trees", "Pine");
        Assert.Equal("000000 000000", $"{_easel.ColorAt(-2, 0.5f)} {_easel.ColorAt(2, 0.5f)}");

        var atlas = AtlasReader.Open(Path.Combine(_folder, "trees.json"));
        waiting.ForEach(answer => answer(atlas));
        _easel.Loop.Frames(2);
        Assert.Equal("0000ff 0000ff", $"{_easel.ColorAt(-2, 0.5f)} {_easel.ColorAt(2, 0.5f)}");
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_atlas_that_arrives_late_replaces_nothing_that_was_chosen_since(bool isLateToo)
    {
        var answers = new List<Action<SpriteAtlas?>>();
        LateAtlases.Requested += (_, answer) => answers.Add(answer);
        var square = _easel.Square("ffffff");
        square.ShowLate("slow", "Pine");
        if (isLateToo) square.ShowLate("quick", "Pine");
        else square.Sprite = Easel.Paint("00ff00");

        var chosen = isLateToo ? Answer(1) : square.Sprite;
        Answer(0);
        Assert.Same(chosen, square.Sprite);

        // Answers a request by its place in the order of asking: 0 is slow, 1 is quick. Each
        // answer brings a new sprite in the same green, so only a comparison by reference shows
        // which one the square has.
        Sprite? Answer(int request)
        {
            var sprite = Easel.Paint("00ff00");
            answers[request](new SpriteAtlas(new Dictionary<string, Sprite> { ["Pine"] = sprite }, []));
            return sprite;
        }
    }

    [Fact]
    public void Bundles_give_sprites_of_atlases_and_loose_pictures()
    {
        File.WriteAllText(Path.Combine(_folder, "bundle.json"), """
            {"rows":[{"name":"trees","kind":"atlas","file":"trees.json"},{"name":"Sky","kind":"sprite","file":"a.png","pivot":[0,1],"pixelsPerUnit":8}]}
            """);
        // Sky is the whole page at 8 pixels to the unit, so 2 by 2 units, hung by its top left
        // corner at (1, 2). The point (1.2, 1.8) falls on pixel (1.6, 1.6), which is red, and (2,
        // 0.8) on (8, 9.6), in the blue.
        var (pine, sky) = (_easel.Square("ffffff", x: -2), _easel.Square("ffffff", x: 1, y: 2));
        Assets.Load<Sprite>("Trees", "Pine", sprite => pine.Sprite = sprite); // bundles are found in any case
        Assets.Load<Sprite>("trees", "Sky", sprite => sky.Sprite = sprite);
        _easel.Loop.Frames(3);

        Assert.Equal("0000ff ff0000 0000ff", $"{_easel.ColorAt(-2, 0.5f)} {_easel.ColorAt(1.2f, 1.8f)} {_easel.ColorAt(2, 0.8f)}");
    }

    /// <summary>Half as wide as high, red above and blue below.</summary>
    [Fact]
    public void A_wheel_on_a_wall_turns_and_keeps_its_shape()
    {
        File.WriteAllText(Path.Combine(_folder, "mill.json"), """
            {"pages":["a.png"],"sprites":{
            "Wheel":{"page":0,"rect":[4,4,8,8],"pivot":[0.5,0.5],"border":[0,0,0,0],"pixelsPerUnit":4,"motion":"Wheel"},
            "Mill":{"page":0,"rect":[0,0,1,1],"pivot":[0.5,0.5],"border":[0,0,0,0],"pixelsPerUnit":4,"parts":[{"sprite":"Wheel","place":[0,0],"scale":1,"right":[0.5,0.25]}]}}}
            """);
        _easel.Square("000000").Sprite = AtlasReader.Open(Path.Combine(_folder, "mill.json")).Get("Mill");
        _easel.Loop.Frames(3);

        // The point 0.6 above the hub is inside the wheel at every angle and must show both
        // colours, never the black behind. The one 0.9 to the side must stay black: the corners of
        // the 2 by 2 square reach 1.41 from the hub, at half width only 0.71.
        var (seen, beside) = (new HashSet<string>(), new HashSet<string>());
        for (var seconds = 0; seconds < 14; seconds++)
        {
            seen.Add(_easel.ColorAt(0, 0.6f));
            beside.Add(_easel.ColorAt(0.9f, 0.2f));
            _easel.Loop.Seconds(1);
        }

        Assert.Contains("0000ff", seen);
        Assert.Contains("ff0000", seen);
        Assert.DoesNotContain("000000", seen);
        Assert.Equal(["000000"], beside);
    }

    [Fact]
    public void Some_pages_come_when_they_are_drawn_and_go_when_many_others_are_or_nobody_looks()
    {
        const int Pages = 60;
        // Page 0 is kept, so it is there before anybody draws it, while page 1 waits to be drawn.
        // All pages name the same file, yet each comes and goes on its own.
        var ground = LoadGround(Pages, kept: 1);
        Assert.Equal((true, false), (IsThere(0), IsThere(1)));

        var square = _easel.Square("ff0000");
        for (var page = 0; page < Pages; page++) Look(page);
        Assert.Equal((true, false, true), (IsThere(0), IsThere(1), IsThere(Pages - 1)));
        Look(1);

        // The square goes on showing page 1, so that page outlasts the forty seconds, while page
        // 59 is dropped because nobody looks at it. Looking again has to bring it back.
        _easel.Loop.Seconds(40);
        Assert.Equal((true, true, false), (IsThere(0), IsThere(1), IsThere(Pages - 1)));
        Look(Pages - 1);

        bool IsThere(int page) => ground.Get($"{page}")!.IsReady;

        void Look(int page)
        {
            square.Sprite = ground.Get($"{page}");
            _easel.ColorAt(0, 0.5f);
            Assert.Equal("0000ff", _easel.ColorAt(0, 0.5f));
        }
    }

    [Fact]
    public void An_atlas_that_lacks_a_page_shows_all_others()
    {
        // The pages are a.png and gone.png, so the sprites are named 0 and 1. Single checks that
        // five frames report the missing file only once.
        var ground = LoadGround(pages: 1, kept: 0, "gone.png");
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        foreach (var name in ground.Names) new SceneObject(name, canvas.Transform).Add<Image>().Sized(40, 40).Sprite = ground.Get(name);
        _easel.Loop.Frames(5);
        Assert.Equal((true, false), (ground.Get("0")!.IsReady, ground.Get("1")!.IsReady));
        Assert.Contains("gone.png", Assert.Single(_easel.Loop.Errors), StringComparison.Ordinal);
    }

    [Fact]
    public void A_page_stays_as_long_as_a_window_shows_it()
    {
        var sprite = LoadGround(pages: 1, kept: 0).Get("0")!;
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        canvas.ReferenceSize = new(100, 100);
        var image = new SceneObject("Picture", canvas.Transform).Add<Image>().Sized(40, 40);
        image.Sprite = sprite;
        _easel.Loop.Frames(3);
        // Forty seconds are enough to drop a page that nobody shows, as the second half proves
        // with the image switched off. Here only the canvas showing it keeps it.
        _easel.Loop.Seconds(40);
        Assert.Equal((true, "0000ff"), (sprite.IsReady, _easel.ColorAt()));

        image.Object.SetActive(false);
        _easel.Loop.Seconds(40);
        Assert.False(sprite.IsReady);
        image.Object.SetActive(true);
        _easel.Loop.Frames(3);
        Assert.Equal("0000ff", _easel.ColorAt());
    }

    /// <summary>While an island loads, most frames draw nothing, but the title stays on the screen.</summary>
    [Fact]
    public void A_page_on_the_screen_stays_while_many_others_are_read_in_a_hurry()
    {
        const int Pages = 60;
        var ground = LoadGround(Pages, kept: 0);
        var square = _easel.Square("ff0000");
        square.Sprite = ground.Get("0");
        // The page must have been drawn before the hurry starts, as being on the screen has to
        // count even when frames draw nothing. The other 59 are asked for through Image and never
        // shown.
        _easel.Loop.Frames(3);
        (App.IsInHurry, App.TargetFrameRate) = (true, 5);
        _easel.Loop.Frames(2);
        for (var page = 1; page < Pages; page++) _ = ground.Get($"{page}")!.Texture.Image;
        _easel.Loop.Frames(2);
        Assert.True(square.Sprite!.IsReady);
        (App.IsInHurry, App.TargetFrameRate) = (false, 60);
    }

    [Fact]
    public void The_ground_is_there_when_a_large_window_closes_after_a_while()
    {
        var square = _easel.Square("ff0000");
        square.Sprite = LoadGround(pages: 1, kept: 0).Get("0");
        _easel.Loop.Frames(3);
        // The mask hides the world but leaves the renderer active, unlike switching an object off.
        // The page must then last a whole minute undrawn, where an inactive image loses its page
        // within forty seconds.
        _easel.Camera.Mask = LayerMask.Only("UI");
        _easel.Loop.Seconds(60);
        Assert.True(square.Sprite!.IsReady);
    }

    [Fact]
    public void What_is_still_in_use_is_not_read_twice()
    {
        File.WriteAllText(Path.Combine(_folder, "bundle.json"), """{"rows":[{"name":"trees","kind":"atlas","file":"trees.json"}]}""");
        var atlas = Assets.Atlas("trees");
        BundleStore.Unload("trees", withObjects: false);
        SpriteAtlas? again = null;
        Assets.Load<SpriteAtlas>("trees", "trees", loaded => again = loaded);
        _easel.Loop.Frames(3);
        Assert.NotNull(atlas);
        Assert.Same(atlas, again);
    }

    /// <summary>Whether or not it was unloaded before, while somebody went on showing it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Unloaded_with_its_objects_a_bundle_keeps_no_picture(bool wasUnloadedBefore)
    {
        var square = _easel.Square("ff0000");
        square.Sprite = LoadGround(pages: 1).Get("0");
        _easel.Loop.Frames(3);
        Assert.Equal("0000ff", _easel.ColorAt(0, 0.5f));

        // After this first unload the square still shows the atlas. The second call must
        // nevertheless find it and take its picture away, so that the very next frame is black.
        if (wasUnloadedBefore) BundleStore.Unload("trees", withObjects: false);
        BundleStore.Unload("trees", withObjects: true);
        Assert.Equal("000000", _easel.ColorAt(0, 0.5f));
        square.Sprite = LoadGround(pages: 1).Get("0");
        _easel.Loop.Frames(3);
        Assert.Equal("0000ff", _easel.ColorAt(0, 0.5f));
    }

    /// <summary>Left to the garbage collector it would leave the graphics card on another thread, while this one draws.</summary>
    [Fact]
    public void The_picture_of_an_atlas_that_nobody_has_any_more_is_let_go_between_two_frames()
    {
        // Holding the picture here keeps its finalizer from running, so its handle can only become
        // 0 if somebody disposes it. The loop has to notice within twenty seconds that the atlas
        // itself was collected.
        var picture = ReadAndForget();
        GC.Collect();
        Assert.NotEqual(0, picture.Handle);
        _easel.Loop.Seconds(20);
        Assert.Equal(0, picture.Handle);
    }

    [Fact]
    public void A_curtain_can_wait_for_the_pictures_behind_it()
    {
        var square = _easel.Square("ff0000");
        square.Sprite = AtlasReader.Open(Path.Combine(_folder, "trees.json")).Get("Pine");
        var curtain = Routine.Start(PicturesInView.Wait());
        Assert.True(curtain.IsRunning);
        while (curtain.IsRunning) _easel.Loop.Frames(1);
        Assert.True(square.Sprite!.IsReady);
    }

    [Fact]
    public void Pictures_that_no_frame_draws_yet_can_be_waited_for()
    {
        var pine = AtlasReader.Open(Path.Combine(_folder, "trees.json")).Get("Pine")!;
        var wait = Routine.Start(PicturesInView.Wait(look: () => _ = pine.Texture.Image));
        while (wait.IsRunning) _easel.Loop.Frames(1);
        Assert.True(pine.IsReady);
    }

    [Fact]
    public void A_window_can_wait_for_its_pictures_before_it_is_shown()
    {
        var window = new SceneObject("Window", new SceneObject("Canvas").Add<Canvas>().Transform);
        var pine = AtlasReader.Open(Path.Combine(_folder, "trees.json")).Get("Pine")!;
        new SceneObject("Picture", window.Transform).Add<Image>().Sprite = pine;
        // The window is off before the wait starts, so WaitBelow has to reach pictures that no
        // frame draws. Checking pine too rules out a wait that ended only because its ten seconds
        // were over.
        window.SetActive(false);
        var wait = Routine.Start(PicturesInView.WaitBelow(window, mostSeconds: 10));
        Assert.True(wait.IsRunning);
        _easel.Loop.Frames(3);
        Assert.Equal((false, true), (wait.IsRunning, pine.IsReady));
    }

    public void Dispose()
    {
        _easel.Dispose();
        Directory.Delete(_content, recursive: true);
    }

    /// <summary>
    /// Not inlined, because the caller's frame could otherwise keep the atlas, sprite or texture
    /// alive through the collection. Only the image itself is handed back.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private SKImage ReadAndForget()
    {
        var page = AtlasReader.Open(Path.Combine(_folder, "trees.json")).Get("Pine")!.Texture;
        _easel.Loop.RunUntil(() => page.Image != null);
        return page.Image!;
    }

    /// <summary>
    /// Paints a red page with a blue stripe at x 4 to 11 and y 8 to 11, counted from the top,
    /// exactly the rect of Pine. A sprite cut from the wrong place would show red.
    /// </summary>
    private void WriteAtlas()
    {
        using var page = new SKBitmap(16, 16);
        page.Erase(SKColors.Red);
        using (var canvas = new SKCanvas(page)) canvas.DrawRect(4, 8, 8, 4, new SKPaint { Color = SKColors.Blue });
        using var png = page.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(Path.Combine(_folder, "a.png"), png.ToArray());
        File.WriteAllText(Path.Combine(_folder, "trees.json"), """
            {"pages":["a.png"],"sprites":{"Pine":{"page":0,"rect":[4,8,8,4],"pivot":[0.5,0],"border":[0,0,0,0],"pixelsPerUnit":4}}}
            """);
    }

    /// <summary>An atlas with a blue sprite on each page.</summary>
    private SpriteAtlas LoadGround(int pages, int? kept = null, params string[] missing)
    {
        // Sprites are named after the index of their page, and missing files come after the good
        // ones. Member names are lower case because they go into the JSON as they stand.
        File.WriteAllText(Path.Combine(_folder, "ground.json"), JsonSerializer.Serialize(new
        {
            kept,
            pages = Enumerable.Repeat("a.png", pages).Concat(missing),
            sprites = Enumerable.Range(0, pages + missing.Length).ToDictionary(page => $"{page}", page => new
            {
                page,
                rect = new[] { 4, 8, 8, 4 },
                pivot = new[] { 0.5f, 0 },
                border = new int[4],
                pixelsPerUnit = 4,
            }),
        }));
        File.WriteAllText(Path.Combine(_folder, "bundle.json"), """{"rows":[{"name":"ground","kind":"atlas","file":"ground.json"}]}""");
        SpriteAtlas ground = null!;
        // The bundle goes by the name of its folder, and ground is the row inside it. The variable
        // is set only when the callback runs, hence the frames before the return.
        Assets.Load<SpriteAtlas>("trees", "ground", atlas => ground = atlas!);
        _easel.Loop.Frames(3);
        return ground;
    }
}
