using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Support.Saves;

namespace BrindleCove.Framework.Tests.Ui;

public class LanguageChoiceTests
{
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
        Assert.Equal("Hello!", Start(texts =>
        {
            if (chosenMeanwhile != "") texts.ChangeLanguage(chosenMeanwhile);
        }, content => content.Add("translation_de", new() { ["Translation-de"] = "null" })));
        Assert.Equal(read, Start(_ => { }));

        string Start(Action<LocalizationManager> act, Action<TestContent>? content = null)
        {
            using var framework = new StartedFramework(device.Path, Tables, content).UntilReady();
            var texts = framework.Get<LocalizationManager>();
            act(texts);
            framework.Game.Frames(30);
            return texts.GetLocalizedString("hello");
        }
    }
}
