/*
 * Checks which language a player ends up reading: the one chosen, the one of the device, or the
 * one whose texts can be had at the moment. Most cases start the framework several times on one
 * DeviceFolder, each run disposed before the next begins, so that what the folder keeps carries
 * over. LanguageServer publishes chosen bundles to a folder of its own and takes them out of the
 * game's content, so that they have to be downloaded. Choose and Marked work through the language
 * popup as a player would, while Hello reads the text that results.
 */
using BrindleCove.Backend;
using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Content.Bundles.Downloads;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Texts.Choice;
using BrindleCove.Support.Headless;
using BrindleCove.Support.Saves;

namespace BrindleCove.Framework.Tests.Ui;

public class LanguageChoiceTests
{
    /// <summary>
    /// Both languages have the same key, so the text that comes back tells which table was read.
    /// </summary>
    private static readonly Dictionary<string, Dictionary<string, string>> Tables = new()
    {
        ["en"] = new() { ["hello"] = "Hello!" },
        ["de"] = new() { ["hello"] = "Hallo!" },
    };

    /// <summary>A file may be damaged, or the server out of reach.</summary>
    [Theory]
    [InlineData("", "Hallo!")]
    [InlineData("en", "Hello!")] // they make the best of it
    public void A_language_that_cant_be_read_once_comes_back_at_the_next_start(string chosenMeanwhile, string read)
    {
        using var device = new DeviceFolder();
        Assert.Equal("Hallo!", Start(texts => texts.ChangeLanguage("de")));
        // German is remembered from the first start, but its table now holds "null", so this start
        // falls back to English.
        Assert.Equal("Hello!", Start(texts =>
        {
            // English is already shown here, yet choosing it replaces the remembered German. That
            // is why the last start reads "Hello!" in the second case and "Hallo!" in the first.
            if (chosenMeanwhile != "") texts.ChangeLanguage(chosenMeanwhile);
        }, content => content.Add("translation_de", new() { ["Translation-de"] = "null" })));
        Assert.Equal(read, Start(_ => { }));

        string Start(Action<LocalizationManager> act, Action<TestContent>? content = null)
        {
            using var framework = new StartedFramework(device.Path, Tables, content).UntilReady();
            var texts = framework.Get<LocalizationManager>();
            act(texts);
            // A change of language takes some frames to load its table, so the text is read after
            // them.
            framework.Game.Frames(30);
            return texts.GetLocalizedString("hello");
        }
    }

    [Fact]
    public void Who_chooses_a_language_reads_it_at_once_and_after_the_next_start()
    {
        using var device = new DeviceFolder();
        using (var framework = new StartedFramework(device.Path, Tables).UntilReady())
        {
            Assert.Equal("en", Marked(framework));
            Choose(framework, "de");
            Assert.Equal(("de", "Hallo!"), (Marked(framework), Hello(framework)));
        }

        using var next = new StartedFramework(device.Path, Tables).UntilReady();
        Assert.Equal(("de", "Hallo!"), (Marked(next), Hello(next)));
    }

    /// <summary>As after a new installation, with a save that comes from elsewhere.</summary>
    [Fact]
    public void Without_a_choice_on_this_device_its_language_counts_more_than_the_one_in_the_save()
    {
        using var device = new DeviceFolder();
        using (var framework = new StartedFramework(device.Path, Tables).UntilReady()) Assert.Equal("Hello!", Hello(framework));
        // The first start has left its English data in the folder. BecomeGerman removes just the
        // preference and turns the device German, so "Hallo!" shows that the device wins.
        using var next = new StartedFramework(device.Path, Tables, install: _ => BecomeGerman()).UntilReady();
        Assert.Equal("Hallo!", Hello(next));
    }

    [Fact]
    public void The_language_of_the_device_comes_with_the_first_connection_if_its_texts_lie_on_a_server()
    {
        using var device = new DeviceFolder();
        using var server = new LanguageServer(Tables, "translation_de");
        // Four starts on one device: English at first, then German but offline, so that the German
        // texts can't be had and English stands in. The third start is online and fetches them.
        // The fourth is offline again and still reads German, so the bundle has been kept on the
        // device.
        Assert.Equal("Hello!", Start(isOnline: true, () => { }));
        Assert.Equal("Hello!", Start(isOnline: false, BecomeGerman));
        Assert.Equal("Hallo!", Start(isOnline: true, SpeakGerman));
        Assert.Equal("Hallo!", Start(isOnline: false, SpeakGerman));

        string Start(bool isOnline, Action prepare)
        {
            using var framework = server.Start(device.Path, () =>
            {
                // This runs while the container is set up, so language and connection are in place
                // before the wait for the texts begins.
                prepare();
                ((OrderlyHttp)GameLoop.Current.Host.Http).IsOnline = isOnline;
            });
            // Waits for the texts themselves and leaves them up to 60 seconds, as two of the
            // starts have no connection.
            framework.Game.RunUntil(() => framework.Get<LocalizationManager>().IsReady(), maxSeconds: 60);
            return Hello(framework);
        }
    }

    /// <summary>Both lie on a content server until somebody wants them.</summary>
    [Theory]
    [InlineData("", "Привет!")]
    [InlineData("font_russian", "Hello!")]
    [InlineData("translation_ru", "Hello!")]
    [InlineData("/", "Hello!")] // no connection
    public void A_language_with_a_script_of_its_own_is_chosen_once_all_of_it_has_come(string missing, string read)
    {
        var tables = new Dictionary<string, Dictionary<string, string>>
        {
            ["en"] = Tables["en"],
            ["ru"] = new() { ["hello"] = "Привет!" },
        };
        using var server = new LanguageServer(tables, "translation_ru", "font_russian");
        using var framework = server.Start().UntilReady();
        // Set after the start, so that it affects what the choice asks for. A request whose
        // address contains the missing part is answered as unreachable, and null lets it go on.
        // "/" cuts off whatever has a slash in its address.
        framework.Interceptor = request =>
            missing != "" && request.Url.Contains(missing, StringComparison.Ordinal) ? OrderlyHttp.Unreachable : null;
        if (missing == "/") framework.Game.Seconds(60);
        Choose(framework, "ru");
        framework.Game.Seconds(60);
        // If either the texts or the font is missing, the mark has to stay on English along with
        // the text, so the two can't disagree.
        Assert.Equal((read == "Hello!" ? "en" : "ru", read), (Marked(framework), Hello(framework)));
    }

    /// <summary>
    /// Makes a German device on which nobody has chosen yet. SpeakGerman alone leaves a remembered
    /// choice as it is.
    /// </summary>
    private static void BecomeGerman()
    {
        SpeakGerman();
        Preferences.Delete("Language");
    }

    private static void SpeakGerman()
    {
        // Works on the current game loop, so it can be called only when there is one, as in the
        // install step of a start.
        var window = (FakeWindow)GameLoop.Current.Host.Platform;
        window.Device = window.Device with { Language = "de" };
    }

    private static string Hello(StartedFramework framework) => framework.Get<LocalizationManager>().GetLocalizedString("hello");

    private static void Choose(StartedFramework framework, string language)
    {
        Open(framework);
        // The rows are found by the language code they show, such as "de". Single throws if no row
        // or more than one has it.
        framework.Game.Finger.Tap(UiPlaces.MiddleOf(Scenes.All<LanguageButton>().Single(row => row.Text.Text == language).Button));
        framework.Game.Seconds(1);
    }

    /// <summary>
    /// Opens the popup if need be and leaves it open, so Choose can follow without opening a second
    /// one.
    /// </summary>
    private static string Marked(StartedFramework framework)
    {
        Open(framework);
        return Scenes.All<LanguageButton>().Single(row => row.SelectedIcon.ActiveSelf).Text.Text;
    }

    private static void Open(StartedFramework framework)
    {
        // Choose and Marked both come through here, often one after the other, so an open popup is
        // used again.
        if (framework.Get<PopupManager>().IsOpen<LanguageSelectPopup>()) return;
        framework.Get<PopupManager>().Show<LanguageSelectPopup>();
        framework.Game.Seconds(1);
    }

    /// <summary>Has bundles that no game brings along. None is fetched before somebody needs it.</summary>
    private sealed class LanguageServer : IDisposable
    {
        /// <summary>
        /// The system adds a unique ending to the name, so servers of tests that run side by side
        /// don't share a folder.
        /// </summary>
        private readonly string _folder = Directory.CreateTempSubdirectory("cove-languages-").FullName;
        private readonly Dictionary<string, Dictionary<string, string>> _tables;
        private readonly string[] _bundles;

        public LanguageServer(Dictionary<string, Dictionary<string, string>> tables, params string[] bundles)
        {
            (_tables, _bundles) = (tables, bundles);
            using var content = new TestContent(tables);
            // The tables bring folders for their translations but none for a font. For
            // "font_russian" a small bundle is made up, so that there is something to publish and
            // to fetch.
            foreach (var font in bundles.Where(bundle => !Directory.Exists(Path.Combine(content.Folder, bundle))))
                content.Add(font, new() { ["about"] = "{}" });
            BundlePublisher.Publish(content.Folder, _folder, entry =>
            {
                // With a requirement that doesn't hold, these bundles aren't fetched ahead of
                // time. They wait on the server until the language is wanted.
                if (bundles.Contains(entry.Name))
                    entry.Requirement = entry.PrefetchRequirement = new((int)RequirementType.AlwaysFalse, 0, 0);
            });
        }

        public StartedFramework Start(string? device = null, Action? prepare = null) => new(
            device, _tables,
            content =>
            {
                // What the server offers must not lie in the game's own content too, or nothing
                // would be downloaded. Bundles without a folder there are passed over, since
                // deleting a missing folder throws.
                foreach (var text in _bundles.Select(bundle => Path.Combine(content.Folder, bundle)).Where(Directory.Exists))
                    Directory.Delete(text, recursive: true);
            },
            container =>
            {
                prepare?.Invoke();
                container.Bind<IRequirementController>().To<NothingHolds>().AsObject().Single();
            },
            backend: new BackendOptions { ContentFolder = _folder });

        /// <summary>
        /// The framework reads from this folder, so a test declares the server first. Using
        /// declarations are disposed in reverse order, which ends the framework before the folder
        /// goes.
        /// </summary>
        public void Dispose() => Directory.Delete(_folder, recursive: true);
    }

    /// <summary>
    /// Answers each requirement with no, whatever it asks for, so the outcome doesn't depend on the
    /// machine that runs the tests.
    /// </summary>
    private sealed class NothingHolds : IRequirementController
    {
        public bool IsReady() => true;
        public bool CheckRequirement(Requirement requirement) => false;
        public string ToString(Requirement requirement) => "";
    }
}
