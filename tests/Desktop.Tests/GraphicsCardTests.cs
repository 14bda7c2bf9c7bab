/*
 * Checks that a window's surface shows what it should: the same picture as the processor draws,
 * the right colours, and no more memory on the card than is allowed. OpenWindow starts SDL without
 * a screen and must come before GlSurface.Create or PixelSurface. Draw and NewLoop then run the
 * same scene on whichever surface they are given. The using declarations are disposed in reverse
 * order, so a loop ends before its card, and the card before its window. SDL's state belongs to
 * the whole process, so the class shares a collection with other SDL tests, which xUnit runs one
 * after another.
 */
using BrindleCove.Desktop;
using BrindleCove.Support;
using BrindleCove.Support.Headless;
using BrindleCove.Support.Pictures;
using SDL;
using SkiaSharp;

namespace BrindleCove.Tests.Desktop;

/// <summary>Pictures in tests are drawn by the processor. They speak for the game only if the graphics card draws the same.</summary>
[Collection(nameof(SDL3))]
public sealed class GraphicsCardTests
{
    /// <summary>
    /// Window, headless picture and capture share this size, so that two pictures can be compared
    /// pixel by pixel.
    /// </summary>
    private static readonly Vector2I Size = new(1024, 600);

    [LinuxFact]
    public void The_graphics_card_draws_what_the_processor_draws()
    {
        using var machine = new HeadlessHost(new HeadlessOptions { Picture = Size });
        using var byProcessor = Draw(machine, machine.Surface!);

        using var window = OpenWindow();
        using var card = GlSurface.Create(window)!;
        using var byCard = Draw(machine, card);

        // Two empty pictures would agree as well, so strong red, the colour of the towers, has to
        // be there first.
        Assert.Contains(byCard.Pixels, pixel => pixel.Red > 200 && pixel.Blue < 50);
        Assert.InRange(KnownPicture.ShareOff(byProcessor, byCard, Tolerance.Default.Step), 0, Tolerance.Default.Share);
    }

    /// <summary>Left to the garbage collector it would be freed on another thread, while this one draws.</summary>
    [LinuxFact]
    public void What_is_shown_no_more_leaves_the_graphics_card_at_once()
    {
        const int side = 2048;
        using var machine = new HeadlessHost(new HeadlessOptions { Picture = Size });
        using var window = OpenWindow();
        using var card = GlSurface.Create(window)!;
        using var loop = NewLoop(machine, card);
        new SceneObject("Camera").Add<Camera>();
        // The first round fills the caches with whatever stays for good, so that only growth from
        // later rounds is counted.
        ShowStill();
        var before = Used();
        for (var i = 0; i < 3; i++) ShowStill();
        // At four bytes a pixel one still takes 16 MiB, and the limit of 2048 * 2048 bytes is 4
        // MiB. Even one of the three left behind would exceed it.
        Assert.InRange(Used() - before, 0, side * side);

        void ShowStill()
        {
            using var still = new RenderTexture(side, side);
            still.Draw(card.Graphics, canvas => canvas.Clear(SKColors.Red));
            var canvas = new SceneObject("Canvas").Add<Canvas>();
            var image = new SceneObject("Still", canvas.Transform).Add<Image>();
            (image.Sprite, image.Material) = (Sprite.Of(still), Material.Get("Blur").Copy());
            (image.Rect().AnchorMin, image.Rect().AnchorMax) = (Vector2.Zero, Vector2.One);
            // One frame shows the still and the next runs after its canvas is destroyed. Only then
            // does the end of the method dispose the still.
            loop.RunFrame();
            canvas.Object.Destroy();
            loop.RunFrame();
        }

        long Used()
        {
            // The synchronous submit waits for the card, so that unfinished work holds nothing
            // back. The purge then drops what is merely cached, and the bytes left are those still
            // in use.
            card.Graphics!.Flush();
            card.Graphics.Submit(synchronous: true);
            card.Graphics.PurgeResources();
            card.Graphics.GetResourceCacheUsage(out _, out var bytes);
            return bytes;
        }
    }

    /// <summary>Else none of that would be kept, and each frame of a window that fades in would make its layers anew.</summary>
    [LinuxFact]
    public void Pictures_of_the_game_leave_room_for_what_a_frame_needs_in_passing()
    {
        using var machine = new HeadlessHost(new HeadlessOptions { Picture = Size });
        using var window = OpenWindow();
        using var card = GlSurface.Create(window)!;
        using var loop = NewLoop(machine, card);
        var page = Assets.Atlas("portraits")!.Get("iris")!.Texture;
        // The picture is not there at once, so frames must go on running until it is.
        Patience.Until(() =>
        {
            loop.RunFrame();
            return page.Image != null;
        }, "the picture is read");

        Assert.True(page.Image!.IsTextureBacked);
        card.Graphics!.GetResourceCacheUsage(out _, out var bytes);
        // The limit is one byte for each pixel of the page. A page counted in this cache at four
        // bytes a pixel would be four times over it.
        Assert.InRange(bytes, 0, page.Size.X * page.Size.Y);
    }

    /// <summary>A picture that is gone already would take the whole game along.</summary>
    [LinuxFact]
    public unsafe void A_card_that_gives_no_picture_of_the_new_size_says_so_in_each_frame()
    {
        using var window = OpenWindow();
        using var card = GlSurface.Create(window)!;
        // This Begin still has a working context. Once that is abandoned and the window has a new
        // size, both later calls must throw: the second shows that the first failure left nothing
        // behind that passes for a picture.
        card.Begin();
        card.Graphics!.AbandonContext();
        SDL3.SDL_SetWindowSize(window.Handle, Size.X + 100, Size.Y);
        window.LookAgain();
        for (var i = 0; i < 2; i++) Assert.Throws<InvalidOperationException>(card.Begin);
    }

    [LinuxFact]
    public unsafe void A_window_without_a_graphics_card_shows_the_same_colours()
    {
        using var window = OpenWindow(kind: 0);
        using var surface = new PixelSurface(window);
        surface.Begin().Clear(SKColors.Orange);
        surface.Present();
        byte red, green, blue, alpha;
        // The pixel is read from SDL's own window surface, so a mix-up of red and blue on the way
        // there would show: orange has 255 red and no blue.
        Assert.True(SDL3.SDL_ReadSurfacePixel(SDL3.SDL_GetWindowSurface(window.Handle), 5, 5, &red, &green, &blue, &alpha));
        Assert.Equal(SKColors.Orange, new SKColor(red, green, blue));
    }

    /// <summary>It takes a way of its own to the card, which counts colours and rows otherwise.</summary>
    [LinuxFact]
    public unsafe void The_title_stands_upright_at_its_place_and_in_its_colours()
    {
        using var title = new SKBitmap(new SKImageInfo(100, 100, SKColorType.Bgra8888, SKAlphaType.Premul));
        title.Erase(SKColors.Navy);
        title.Erase(SKColors.Orange, new SKRectI(0, 0, 100, 50));
        using var pixels = title.PeekPixels();
        using var window = OpenWindow();
        using var card = GlSurface.Create(window)!;
        card.Copy(pixels, new SKRectI(100, 200, 300, 400));
        // The picture is stretched to twice its size and covers rows 200 to 399, with its colours
        // meeting at 300. Rows 190 and 410 lie just outside and stay black, 210 is in the orange
        // upper half and 390 in the navy lower one.
        Assert.Equal([SKColors.Black, SKColors.Orange, SKColors.Navy, SKColors.Black], new[] { 190, 210, 390, 410 }.Select(ColorAt));

        SKColor ColorAt(int y)
        {
            // OpenGL counts rows from the bottom, hence the subtraction: in a window 600 pixels
            // high, row 190 is read as 409.
            const int rgba = 0x1908, bytes = 0x1401;
            var color = stackalloc byte[4];
            ((delegate* unmanaged<int, int, int, int, int, int, byte*, void>)GlSurface.Find("glReadPixels"))(
                200, window.PixelSize.Y - 1 - y, 1, 1, rgba, bytes, color);
            return new(color[0], color[1], color[2]);
        }
    }

    private static DesktopWindow OpenWindow(SDL_WindowFlags kind = SDL_WindowFlags.SDL_WINDOW_OPENGL)
    {
        // SDL chooses its video driver when video starts, so the hint has to be set before
        // SDL_Init.
        SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_DRIVER, "offscreen"u8);
        Assert.True(SDL3.SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO), SDL3.SDL_GetError());
        GlSurface.Prepare();
        return DesktopWindow.Open(WindowPlace.Usual with { Width = Size.X, Height = Size.Y }, kind)!;
    }

    private static GameLoop NewLoop(HeadlessHost machine, ISurface surface) => new(machine.With(surface));

    /// <summary>
    /// Builds the whole scene anew in a loop of its own, so two calls differ only in the surface.
    /// The 40 leaves use each of the eight materials five times. The caller has to dispose the
    /// bitmap.
    /// </summary>
    private static SKBitmap Draw(HeadlessHost machine, ISurface surface)
    {
        using var loop = NewLoop(machine, surface);
        var camera = new SceneObject("Camera").Add<Camera>();
        string[] materials = ["Plain", "Gray", "Foggy", "ClearQueue", "Remove", "Glow", "Outline", "ProgressBar"];
        for (var i = 0; i < 40; i++) AddLeaf(i, materials[i % materials.Length]);
        AddTowers(camera);
        loop.RunFrame();

        // From the frame itself a window can't be read back, so the camera takes a picture of the same.
        using var still = camera.Capture(Size.X, Size.Y);
        // The fixed layout makes both pictures comparable, whatever order of colours their
        // surfaces use.
        var picture = new SKBitmap(Size.X, Size.Y, SKColorType.Rgba8888, SKAlphaType.Premul);
        Assert.True(still.Image!.ReadPixels(picture.Info, picture.GetPixels(), picture.RowBytes, 0, 0));
        return picture;
    }

    /// <summary>Tall pictures that reach over the upper edge, seen as on the map, where turning leaves rounding behind.</summary>
    private static void AddTowers(Camera camera)
    {
        var texture = new RenderTexture(64, 512);
        texture.Draw(null, canvas =>
        {
            using var paint = new SKPaint { Color = SKColors.Red };
            for (var y = 0; y < 512; y += 64) canvas.DrawRect(0, y, 64, 32, paint);
        });
        // This turns the view of the leaves too, as the frame is drawn only afterwards. The towers
        // get the same angles and so face the camera.
        camera.Transform.EulerAngles = new(30, 45, 0);
        for (var i = 0; i < 12; i++)
        {
            var tower = new SceneObject("Tower").Add<SpriteRenderer>();
            // The pivot is in the middle of the lower edge, so a tower rises from its position
            // instead of being centred on it.
            tower.Sprite = new("tower", texture, new Rect(0, 0, 64, 512), new Vector2(0.5f, 0));
            tower.Transform.EulerAngles = new(30, 45, 0);
            tower.Transform.Position = new(i - 5, 0, 6 - i);
        }
    }

    private static void AddLeaf(int number, string material)
    {
        var texture = new RenderTexture(64, 64);
        texture.Draw(null, canvas =>
        {
            using var paint = new SKPaint { IsAntialias = true, Color = SKColor.FromHsl(number * 9, 100, 50) };
            canvas.DrawOval(32, 32, 28, 18, paint);
        });
        var leaf = new SceneObject("Leaf").Add<SpriteRenderer>();
        leaf.Sprite = new("leaf", texture, new Rect(0, 0, 64, 64), new Vector2(0.5f), pixelsPerUnit: 40);
        leaf.Material = Material.Get(material);
        // Whole-number division gives the row, the remainder the column. Leaf 13 is in column 5 of
        // row 1, at x 2.5 and y -1.9, turned by 325 degrees.
        leaf.Transform.Position = new((number % 8 * 1.7f) - 6, (number / 8 * 1.6f) - 3.5f, 0);
        leaf.Transform.EulerAngles = new(0, 0, number * 25);
    }
}

/// <summary>Only there can a window be opened without a screen.</summary>
internal sealed class LinuxFactAttribute : FactAttribute
{
    public LinuxFactAttribute()
    {
        // xUnit skips a test whose Skip is set, so other systems report it as skipped and not as
        // passed.
        if (!OperatingSystem.IsLinux()) Skip = "Needs a window without a screen";
    }
}
