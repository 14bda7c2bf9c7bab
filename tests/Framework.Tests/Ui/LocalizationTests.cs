/*
 * Checks how LocalizationManager turns a key into text: it looks the key up, fills the
 * placeholders from the caller's pairs and the global replacements, and writes numbers in the
 * style of the language. It also follows a change of language, or of the texts themselves, through
 * to the labels on the screen. The constructor starts one framework per test and sets PlayerName
 * to "Maren" for it. NewLabel needs that framework running, as it puts its label on the main
 * canvas.
 */
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Framework.Tests.Ui;

/// <summary>Texts by key, their placeholders, and what happens when the language changes.</summary>
public sealed class LocalizationTests : IDisposable
{
    /// <summary>
    /// Several texts are edge cases: "odd" has empty and unclosed brackets, "loop" can lead back to
    /// itself, and "nothing" is just a placeholder that nobody fills. German has a single key, so
    /// that others are missing there.
    /// </summary>
    private static readonly Dictionary<string, Dictionary<string, string>> Tables = new()
    {
        ["en"] = new()
        {
            ["hello"] = "Hello [[PlayerName]]!",
            ["two"] = "[[a]] [[b]]",
            ["odd"] = "[one] [[]]x]] [[open",
            ["goods"] = "A basket of [[item]]",
            ["res.apple"] = "apples from [[where]]",
            ["loop"] = "[[x]]",
            ["nothing"] = "[[gone]]",
            ["default.name"] = "Keeper",
            ["days"] = "[[days]] days with [[who]]",
            ["days.one"] = "A day with [[who]]",
        },
        ["de"] = new() { ["hello"] = "Hallo [[PlayerName]]!" },
    };

    private readonly StartedFramework _framework;
    private readonly LocalizationManager _texts;
    /// <summary>
    /// Kept so that a test can write a new table into the content of the running game.
    /// </summary>
    private TestContent _content = null!; // set while the framework starts

    public LocalizationTests()
    {
        _framework = new StartedFramework(texts: Tables, content: content => _content = content).UntilReady();
        _texts = _framework.Get<LocalizationManager>();
        _texts.AddOrUpdateGlobalReplacement("PlayerName", "Maren");
    }

    public void Dispose()
    {
        // The errors are copied before the framework goes and checked after it, so a failing check
        // doesn't leave the game running.
        string[] errors = [.. _framework.Game.Errors];
        _framework.Dispose();
        Assert.Empty(errors);
    }

    /// <summary>
    /// The pairs alternate names and values, and those of the caller go before the global ones. In
    /// "goods" the value "res.apple" is itself a key, whose text is filled from the same pairs. A
    /// count of 1 picks "days.one", but 11 does not. A placeholder without a value becomes empty,
    /// and if the whole text ends up empty, as with "nothing", the key is shown.
    /// </summary>
    [Theory]
    [InlineData("hello", "", "Hello Maren!")]
    [InlineData("hello", "PlayerName,Tobo", "Hello Tobo!")]
    [InlineData("two", "a,1", "1 ")]
    [InlineData("odd", "", "[one] x]] [[open")]
    [InlineData("goods", "item,res.apple,where,the hill", "A basket of apples from the hill")]
    [InlineData("goods", "item,pears", "A basket of pears")]
    [InlineData("days", "days,1,who,Tobo", "A day with Tobo")]
    [InlineData("days", "days,11,who,1", "11 days with 1")]
    [InlineData("nothing", "", "nothing")]
    [InlineData("nowhere", "", "nowhere")]
    [InlineData("", "", "")]
    public void Placeholders_are_filled_from_the_caller_then_from_everywhere(string key, string pairs, string text) =>
        Assert.Equal(text, _texts.GetLocalizedString(key, pairs == "" ? null : pairs.Split(',')));

    [Theory]
    [InlineData("en", "1,300 2.5")]
    [InlineData("de", "1.300 2,5")]
    public void Numbers_are_written_as_the_language_does(string language, string text)
    {
        _texts.ActiveLanguage = language;
        Assert.Equal(text, $"{_texts.GetLocalizedNumber(1300)} {_texts.GetLocalizedNumber(2.5, "0.#")}");
    }

    [Fact]
    public void A_value_that_leads_back_to_itself_ends()
    {
        // The value "loop" is a key whose text asks for x again, so the filling stops and leaves
        // the placeholder standing. The second value would double with each round if it were
        // filled again.
        Assert.Equal("[[x]]", _texts.GetLocalizedString("loop", "x", "loop"));
        Assert.Equal("[[x]][[x]]", _texts.GetLocalizedString("loop", "x", "[[x]][[x]]"));
    }

    [Fact]
    public void What_players_call_themselves_is_shown_as_typed()
    {
        _texts.AddOrUpdateGlobalReplacement("PlayerName", "[[PlayerName]][[secret]]<b>");
        // Brackets in a player's name stay as they are, even though the caller offers a value for
        // "secret", and "<" is replaced by "‹".
        Assert.Equal("Hello [[PlayerName]][[secret]]‹b>!", _texts.GetLocalizedString("hello", "secret", "1234"));
        // For other placeholders a value that is a key would be looked up, as "item" is in
        // "goods". A name is not.
        Assert.Equal("Hello res.apple!", _texts.GetLocalizedString("hello", "PlayerName", "res.apple"));

        // This key is the exception among names: it stands for the default name and is looked up.
        _texts.AddOrUpdateGlobalReplacement("PlayerName", "default.name");
        Assert.Equal("Hello Keeper!", _texts.GetLocalizedString("hello"));
    }

    [Fact]
    public void Another_language_is_announced_once_remembered_and_shown_by_every_label()
    {
        var changes = new List<string>();
        _framework.Project.Signals.Subscribe<LanguageChangedSignal>(signal => changes.Add(signal.ActiveLanguageCode));
        var label = NewLabel("hello");
        Assert.Equal("Hello Maren!", label.Text);

        // All three calls come before the next frame. The first one counts: neither the same
        // language again nor the way back to English changes the outcome, and there is one signal.
        _texts.ChangeLanguage("de");
        _texts.ChangeLanguage("de");
        _texts.ChangeLanguage("en");
        _framework.Game.Frames(30);
        Assert.Equal(("Hallo Maren!", "de"), (label.Text, Preferences.GetText("Language")));
        Assert.Equal(["de"], changes);

        // No key of another language stands in for a missing one.
        Assert.Equal("goods", _texts.GetLocalizedString("goods"));
        // A language without a table is answered from the English one, with the unfilled item left
        // empty.
        Assert.Equal("A basket of ", _texts.GetLocalizedStringInLanguage("xx", "goods"));
    }

    [Fact]
    public void Texts_that_somebody_has_just_written_take_the_place_of_those_shown()
    {
        var label = NewLabel("hello");
        _content.Add("translation_en", new()
        {
            ["Translation-en"] = """{"LanguageCode":"en","KeyValueList":[{"Key":"hello","Value":"Ahoy [[PlayerName]]!"},{"Key":"new","Value":"A new line"}]}""",
        });
        BundleStore.Renew("translation_en");
        // English is read again from the new file and reaches the label by itself. German has not
        // been loaded so far, and asking for it here must not load it, as the last check shows.
        foreach (var language in (string[])["en", "de"]) _texts.StartRoutine(_texts.ReadTextsAnew(language));
        _framework.Game.Frames(30);
        Assert.Equal(("Ahoy Maren!", "A new line"), (label.Text, _texts.GetLocalizedString("new")));
        Assert.False(_texts.IsTranslationLoadedForLanguage("de", includePartial: false));
    }

    [Fact]
    public void A_label_without_a_key_takes_its_own_text_for_one()
    {
        var label = NewLabel("");
        // NewLabel writes "hello" into the label, and with an empty key that text is looked up
        // instead.
        Assert.Equal("Hello Maren!", label.Text);
    }

    [Theory]
    [InlineData("de", "de")]
    [InlineData("de-AT", "de")]
    [InlineData("fr", "en")]
    public void A_first_start_speaks_the_language_of_the_device(string device, string spoken)
    {
        // "de-AT" has no table of its own and comes down to "de", while "fr" has none at all and
        // ends at "en". The remembered language has to go first, since it would count more than
        // the device.
        _framework.Game.Window.Device = _framework.Game.Window.Device with { Language = device };
        Preferences.Delete("Language");
        Assert.Equal(spoken, LocalizationManager.GetActiveLanguageCode());
    }

    [Fact]
    public void A_text_can_take_another_font()
    {
        var label = NewLabel("");
        var text = label.Object.Get<LocalizedLabelUI>()!;
        text.SetFont(Fonts.Hand);
        Assert.Equal((Fonts.Hand, Fonts.Hand), (text.GetFont(), label.Style.Font));
    }

    /// <summary>
    /// Text and key are set inside the template, so they are there when the label starts. The two
    /// frames let it start and fill in its text before a test reads it.
    /// </summary>
    private Label NewLabel(string key)
    {
        var label = new Template<LocalizedLabelUI>("Text", b =>
        {
            var made = b.New<Label>("Text");
            made.Text = "hello";
            var text = made.Object.Add<LocalizedLabelUI>();
            text.localizationKey = key;
            return text;
        }).Create(Scenes.Find("MainCanvas")!.Transform);
        _framework.Game.Frames(2);
        return label.TargetLabel!;
    }
}
