/*
 * Switches a running game between English and Russian and checks that the shared font gains a line
 * height and a fallback with Russian, and loses both again with English. The game is restarted in
 * between, while the font is still changed, so the new run has to undo what the former one did.
 */
using BrindleCove.Framework.Ui.Quitting;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Framework.Tests.Ui;

/// <summary>Languages that the fonts of the program can't write.</summary>
public class FontTests
{
    [Fact]
    public void A_script_of_its_own_changes_the_fonts_only_while_it_is_spoken()
    {
        var texts = new Dictionary<string, Dictionary<string, string>> { ["en"] = [], ["ru"] = [] };
        using var framework = new StartedFramework(texts: texts, content: AddRussianFont).UntilReady();
        var font = Font.Get(Fonts.Black);
        var (lineHeight, fallbacks) = (font.LineHeight, font.Fallbacks.Count);
        void Speak(string language, float height)
        {
            framework.Get<LocalizationManager>().ChangeLanguage(language);
            // Changing the language takes effect over some frames, so the line height serves as
            // the sign that the font has changed.
            framework.Game.RunUntil(() => font.LineHeight == height);
        }

        Speak("ru", 120);
        Assert.Equal(fallbacks + 1, font.Fallbacks.Count);
        framework.Get<QuitHelper>().RestartGame("Test", "Test"); // the fonts outlive it
        framework.Game.Frames(2);
        framework.UntilReady();
        Speak("en", lineHeight);
        Assert.Equal(fallbacks, font.Fallbacks.Count);
    }

    private static void AddRussianFont(TestContent content)
    {
        // The row names the file and the copy puts it in the folder of the same bundle; both have
        // to agree on "font_russian" and "ru.ttf".
        content.AddRow("font_russian", new("Blogger-Sans-Bold-ru", BundleRowKind.Font) { File = "ru.ttf" });
        File.Copy(Path.Combine(AppContext.BaseDirectory, "Fonts", "Roboto-Black.ttf"),
            Path.Combine(content.Folder, "font_russian", "ru.ttf"));
    }
}
