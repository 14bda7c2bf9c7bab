using System.Diagnostics;
using System.Text.Json;
using BrindleCove.Backend;
using BrindleCove.Desktop;
using BrindleCove.Support;
using SkiaSharp;

namespace BrindleCove.Tests.Desktop;

public sealed class StartTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("cove-start-").FullName;

    /// <summary>Shells end the name of a folder with a slash once it is there, and most systems don't care for capitals.</summary>
    [Fact]
    public async Task A_second_start_on_the_same_data_asks_the_first_one_forward()
    {
        using var first = RunningGame.Claim(StartOptions.Read(["--data", _folder]).DataFolder)!;
        first.ListenToLaterStarts();
        using (var elsewhere = RunningGame.Claim(Path.Combine(_folder, "other"))) Assert.NotNull(elsewhere);
        var otherwise = OperatingSystem.IsLinux() ? _folder : _folder.ToUpperInvariant();
        foreach (var folder in (string[])[_folder, _folder + "/", otherwise])
        {
            var second = Task.Run(() => RunningGame.Claim(StartOptions.Read(["--data", folder]).DataFolder));
            Patience.Until(first.TakeRequest, "the first one has heard of it");
            Assert.Null(await second);
            Assert.False(first.TakeRequest());
        }
    }

    /// <summary>They have clicked twice. The first game still saves, and shows no window any more.</summary>
    [Fact]
    public async Task Starts_while_the_game_still_ends_wait_for_that_and_one_of_them_plays()
    {
        var first = RunningGame.Claim(_folder)!;
        first.ListenToLaterStarts();
        Task<RunningGame?>[] starts = [.. Enumerable.Range(0, 2).Select(_ => Task.Run(() => RunningGame.Claim(_folder)))];
        await Task.Delay(500);
        Assert.All(starts, start => Assert.False(start.IsCompleted));
        first.Dispose();
        var next = await (await Task.WhenAny(starts));
        Assert.NotNull(next);
        next.ListenToLaterStarts();
        Patience.Until(next.TakeRequest, "the other one asks for its window");
        Assert.Single(await Task.WhenAll(starts), start => start == null);
        next.Dispose();
    }

    /// <summary>Whoever has broken off the unpacking of the game would look at its title for ever, or at an island without fog.</summary>
    [Theory]
    [InlineData("ui")]
    [InlineData("world")]
    public void A_game_that_is_only_half_there_says_so(string lost)
    {
        var content = ContentFolder.Find();
        InstalledFiles.Check(content);
        foreach (var bundle in Directory.GetDirectories(content).Select(path => Path.GetFileName(path)).Where(name => name != lost))
            File.WriteAllText(Path.Combine(Directory.CreateDirectory(Path.Combine(_folder, bundle)).FullName, "bundle.json"), "");

        Assert.EndsWith(lost, Assert.Throws<IOException>(() => InstalledFiles.Check(_folder)).Message, StringComparison.Ordinal);
    }

    /// <summary>
    /// A folder that can't be written to is no game that runs. A link to itself stands for it: even an administrator can't open that.
    /// </summary>
    [Fact]
    public void Only_a_running_game_is_taken_for_one()
    {
        if (OperatingSystem.IsWindows()) return; // only developers may make links there
        File.CreateSymbolicLink(Path.Combine(_folder, Files.LockFile), Files.LockFile);
        Assert.ThrowsAny<IOException>(() => RunningGame.Claim(_folder));
    }

    /// <summary>Another user may have left something at the place where later starts would ask.</summary>
    [Fact]
    public async Task A_game_that_no_later_start_can_ask_is_played_and_ends_all_the_same()
    {
        if (OperatingSystem.IsWindows()) return; // that place is no file there
        var taken = Directory.CreateDirectory(Path.Combine(Path.GetTempPath(), "CoreFxPipe_" + RunningGame.PipeName(_folder)));
        var game = RunningGame.Claim(_folder)!;
        game.ListenToLaterStarts();
        await Task.Delay(200); // it tries to listen on another thread
        game.Dispose();
        taken.Delete();
    }

    /// <summary>The program itself: without a desktop nobody is kept waiting by its message.</summary>
    [Fact]
    public async Task What_is_wrong_with_a_start_is_told_in_the_language_of_the_desktop()
    {
        if (!OperatingSystem.IsLinux()) return; // elsewhere there is always a desktop, and its language can't be chosen
        using var start = StartWithoutDesktop("exec dotnet \"$0\" --nonsense");
        Assert.StartsWith("So kann Brindle Cove nicht starten.", await start.StandardError.ReadToEndAsync(), StringComparison.Ordinal);
    }

    /// <summary>The terminal may have closed, or the disk that keeps the words may be full.</summary>
    [Theory]
    [InlineData("2>&-")]
    [InlineData("2>/dev/full")]
    public async Task A_start_that_can_tell_nobody_what_is_wrong_still_ends_as_it_should(string words)
    {
        if (!OperatingSystem.IsLinux()) return;
        using var start = StartWithoutDesktop($"exec dotnet \"$0\" --nonsense {words}");
        await start.WaitForExitAsync();
        Assert.Equal(1, start.ExitCode);
    }

    /// <summary>Such as a guest of the machine, or whoever keeps everything on a stick.</summary>
    [Fact]
    public async Task Who_has_no_home_can_play_with_a_folder_of_their_own()
    {
        if (!OperatingSystem.IsLinux()) return;
        using var start = StartWithoutDesktop(
            "HOME=/dev/null XDG_DATA_HOME= SDL_VIDEO_DRIVER=none exec dotnet \"$0\" --data \"$1\"", _folder);
        var said = await start.StandardError.ReadToEndAsync();
        Assert.StartsWith("Brindle Cove kann auf diesem Desktop kein Fenster öffnen.", said, StringComparison.Ordinal);
    }

    private static Process StartWithoutDesktop(string command, params string[] values)
    {
        var program = new ProcessStartInfo("sh", ["-c", command, typeof(GameHost).Assembly.Location, .. values])
        {
            RedirectStandardError = true,
        };
        foreach (var name in new[] { "DISPLAY", "WAYLAND_DISPLAY", "XDG_RUNTIME_DIR", "LC_ALL", "LC_MESSAGES" })
            program.Environment.Remove(name);
        program.Environment["LANG"] = "de_DE.UTF-8";
        return Process.Start(program)!;
    }

    [Theory]
    [InlineData(1280)]
    [InlineData(3840)]
    public void The_window_opens_with_a_picture(int width)
    {
        using var picture = TitleSurface.ReadPicture(ContentFolder.Find(), width);
        Assert.NotNull(picture);
    }

    /// <summary>Until then its frames are black or lack their pictures.</summary>
    [Theory]
    [InlineData(true, 1, 1)]
    [InlineData(false, 10, 600)]
    public void The_title_stays_until_the_loading_screen_can_be_seen_but_not_for_ever(bool canBeSeen, int least, int most)
    {
        using var game = TestLoop.Start();
        Scenes.Define(SceneNames.Preloader, _ => { });
        if (canBeSeen) Scenes.Load(SceneNames.Preloader);
        game.Frames(2);
        var (window, frames) = (new Window(), 0);
        var title = new TitleSurface(window, Task.FromResult<SKImage?>(null));
        for (; window.Shown == 0 && frames <= most; frames++) title.Present();
        Assert.InRange(frames, least, most);
        title.Present();
        Assert.Equal(2, window.Shown);
    }

    /// <summary>Most of those who made what is passed on with the game want their words to go along.</summary>
    [Fact]
    public void Every_library_of_the_game_has_its_licence_told()
    {
        using var parts = JsonDocument.Parse(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "BrindleCove.Desktop.deps.json")));
        var licences = File.ReadAllText(Path.Combine(ContentFolder.FindSources()!, "..", "licences.txt"));
        var packages = parts.RootElement.GetProperty("libraries").EnumerateObject()
            .Where(part => part.Value.GetProperty("type").GetString() == "package")
            .Select(part => part.Name.Split('/')[0]).ToList();
        Assert.NotEmpty(packages);
        Assert.All(packages, name => Assert.Contains(name, licences, StringComparison.Ordinal));
    }

    [Fact]
    public void The_window_comes_back_where_it_was()
    {
        var place = new WindowPlace(40, -20, 1600, 900, FullScreen: false, Maximized: true);
        place.Save(_folder);
        Assert.Equal(place, WindowPlace.Load(_folder));
    }

    /// <summary>Some desktops enlarge it before they say that it is maximised. From then on nobody notes where it is.</summary>
    [Fact]
    public void A_maximised_window_remembers_where_it_stood_before()
    {
        var (small, large, settled) = (new RectI(40, 60, 1280, 720), new RectI(0, 23, 1920, 1017), new SettledArea());
        settled.Note(small, 100);
        Assert.Null(settled.Area);
        settled.Note(small, 700);
        settled.Note(large, 710);
        settled.Note(large, 730);
        Assert.Equal(small, settled.Area);
    }

    [Theory]
    [InlineData("""{"Width":10,"Height":10}""", 1024, 600)] // smaller than it may be
    [InlineData("""{"Width":""", 1280, 720)] // half a file
    [InlineData("null", 1280, 720)]
    public void A_damaged_window_file_hinders_nobody(string file, int width, int height)
    {
        File.WriteAllText(Path.Combine(_folder, "window.json"), file);
        var place = WindowPlace.Load(_folder);
        Assert.Equal((width, height), (place.Width, place.Height));
    }

    [Theory]
    [InlineData("127.0.0.1:5070", "http://127.0.0.1:5070")]
    [InlineData("http://localhost:5070/", "http://localhost:5070")]
    [InlineData("http://example.org", null)] // it would be given the game's secrets
    [InlineData("5070", null)]
    public void Only_a_backend_on_this_machine_is_taken(string backend, string? address)
    {
        string[] args = ["--data", _folder, "--backend", backend];
        if (address == null) Assert.Throws<ArgumentException>(() => StartOptions.Read(args));
        else Assert.Equal(address, StartOptions.Read(args).Backend);
    }

    [Fact]
    public async Task Several_games_find_the_secrets_of_one_backend_and_draw_none()
    {
        var store = Path.Combine(_folder, "shared");
        await using var shared = LocalBackend.Start(new BackendOptions { StoreFolder = store });
        foreach (var player in (string[])["maren", "tobo"])
        {
            string[] args = ["--data", Path.Combine(_folder, player), "--backend", shared.Access.Address];
            using var backend = OwnBackend.For(StartOptions.Read([.. args, "--secrets", store]));
            Assert.Equal((shared.Access.Address, shared.Access.ClientSecret), (backend.Config.Endpoint, backend.Config.ClientSecret));
            var error = Assert.Throws<ArgumentException>(() =>
                OwnBackend.For(StartOptions.Read([.. args, "--secrets", Path.Combine(_folder, "nowhere")])));
            Assert.Contains("--secrets", error.Message, StringComparison.Ordinal);
        }
        Assert.Equal(["shared"], Directory.GetFileSystemEntries(_folder).Select(Path.GetFileName));
    }

    /// <summary>Something else lies where its store belongs, until the player has seen to it and chooses "Try again".</summary>
    [Fact]
    public void A_backend_that_can_not_start_keeps_nobody_from_playing_and_is_tried_again()
    {
        var data = Path.Combine(_folder, "data");
        File.WriteAllText(BackendOptions.FolderBeside(data), "");
        using var backend = OwnBackend.For(StartOptions.Read(["--data", data]));
        Assert.Equal("http://127.0.0.1:0", backend.Config.Endpoint);
        File.Delete(BackendOptions.FolderBeside(data));
        Assert.NotEqual("http://127.0.0.1:0", backend.Config.Endpoint);
        Assert.Equal(backend.Config.Endpoint, backend.Config.Endpoint);
    }

    /// <summary>Beside its data lie those of its own backend, from the time when it was played alone.</summary>
    [Fact]
    public void A_game_with_its_own_folder_looks_for_the_secrets_where_a_shared_backend_keeps_them()
    {
        string[] shared = ["--backend", "127.0.0.1:5070"];
        Assert.Equal(StartOptions.Read(shared).Secrets, StartOptions.Read([.. shared, "--data", _folder]).Secrets);
    }

    /// <summary>A script's variable that nobody has set mustn't lead to the player's own save.</summary>
    [Fact]
    public void A_data_folder_without_a_name_is_refused() =>
        Assert.Throws<ArgumentException>(() => StartOptions.Read(["--data", ""]));

    [Theory]
    [InlineData("--island", "Base", "--backend", "127.0.0.1:5070")] // another backend makes the players
    [InlineData("--island", "Nowhere")]
    [InlineData("--isle", "Base")]
    [InlineData("--island")]
    [InlineData("--island", "--no-logs")]
    [InlineData("Games/Cove")] // the folder has a space in its name
    [InlineData("-staff")]
    [InlineData("--no-logs", "Base")]
    [InlineData("--bundles", "nowhere")]
    [InlineData("--scenes", "--island", "Base")] // each of them opens something else
    [InlineData("--design", "Base", "--play-test", "Base")]
    public void Options_that_lead_nowhere_are_refused(params string[] options) =>
        Assert.Throws<ArgumentException>(() => StartOptions.Read(["--data", _folder, .. options], hasTools: true));

    [Fact]
    public void What_a_Mac_adds_to_the_first_start_hinders_nobody() =>
        Assert.Equal(_folder, StartOptions.Read(["-psn_0_1234567", "--data", _folder]).DataFolder);

    [Fact]
    public void Players_have_no_way_to_the_tools_of_the_makers()
    {
        foreach (var option in new[] { "--staff", "--design" })
            Assert.Throws<ArgumentException>(() => StartOptions.Read([option, "Base"], hasTools: false));
        Assert.DoesNotContain("staff", StartOptions.HelpWith(hasTools: false), StringComparison.OrdinalIgnoreCase);

        var (player, maker) = (StartOptions.Read([], hasTools: false), StartOptions.Read(["--staff"], hasTools: true));
        Assert.Equal((false, true), (player.IsStaff, maker.IsStaff));
        Assert.NotEqual(player.DataFolder, maker.DataFolder);

        var design = StartOptions.Read(["--design", "Base"], hasTools: true);
        Assert.Equal(("islands", "Base"), (StartOptions.Read(["--scenes"], hasTools: true) is var any ? any.Tool : "", any.Island));
        Assert.Equal("design", design.Tool);
        foreach (var tool in new[] { "people", "flight" })
            Assert.Equal((tool, null), (StartOptions.Read(["--" + tool], hasTools: true) is var desk ? desk.Tool : "", desk.Island));
        Assert.Equal("Base", design.Island);
        Assert.NotEqual(maker.DataFolder, design.DataFolder);
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    private sealed class Window : ISurface
    {
        public int Shown { get; private set; }
        public Vector2I Size => new(1280, 720);
        public GRContext? Graphics => null;
        public SKCanvas Begin() => throw new NotSupportedException();
        public void Present() => Shown++;
    }
}
